/*
 * Shows one technology, chosen by the id that the open sheet carries, with its effect, the
 * buildings it unlocks and either a note that it is done or its price and a button. The quote
 * decides whether the button works and which reason stands above it. Pressing it hands the id to
 * the research action and closes the sheet.
 */
import { quoteTech } from '../../actions/research';
import { useGameActions } from '../../actions/use-game-actions';
import { BUILDINGS_BY_TECH } from '../../content/tech-unlocks';
import { getTech } from '../../content/techs';
import { useGameState } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { EmptyState } from '../kit/EmptyState';
import { Icon } from '../kit/Icon';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { useScreen, useSheet } from '../screen/screen-state';
import { PurchaseCost } from './PurchaseCost';

/** One technology in full, and the way to it. */
export function TechDetailSheet() {
  const { data: id } = useSheet('tech');
  const game = useGameState();
  const { researchTech } = useGameActions();
  const { closeSheet } = useScreen();

  // The id may match no technology, and then a notice takes the place of the sheet. This return
  // has to stay below the hooks, which React needs to run in the same order on each draw.
  const tech = getTech(id);
  if (!tech) return <EmptyState icon="AlertCircle" title="未找到该知识信息" />;

  const isResearched = game.techsUnlocked.includes(id);
  // Asked for on each draw, so price and button follow the state. The answer is shown only while
  // the technology isn't researched; a refusal can still carry a quote, and then price and reason
  // appear together.
  const answer = quoteTech(id, game);
  // A technology that unlocks no building gives an empty list, which hides the section.
  const buildings = BUILDINGS_BY_TECH.get(id) ?? [];
  // The sheet closes without looking at what the action returns. The disabled button is what keeps
  // a refused quote from getting here.
  const research = () => {
    researchTech(id);
    closeSheet();
  };
  return (
    <div className="flex flex-col gap-3">
      <header className="flex gap-3">
        <span className="flex size-12 shrink-0 items-center justify-center rounded-xl border border-gold/30 bg-ink/45">
          <Icon
            name={isResearched ? 'Check' : 'Lightbulb'}
            size={26}
            className={isResearched ? 'text-gain' : 'text-gold'}
          />
        </span>
        <div className="min-w-0">
          <h3 className="flex flex-wrap items-center gap-2 font-display text-lg font-semibold text-parchment">
            {tech.name}
            {isResearched && <Badge variant="success">已研究</Badge>}
          </h3>
          <p className="text-sm leading-relaxed text-era-muted">{tech.desc}</p>
        </div>
      </header>
      {tech.effect && (
        <SectionBox title="特殊效果" icon="Sparkles">
          {tech.effect}
        </SectionBox>
      )}
      {buildings.length > 0 && (
        <SectionBox title="解锁建筑" icon="Hammer">
          <div className="flex flex-wrap gap-1.5">
            {buildings.map((name) => (
              <Badge key={name} variant="info">
                {name}
              </Badge>
            ))}
          </div>
        </SectionBox>
      )}
      {isResearched ? (
        <Notice tone="gain" title="该知识已研究完成">
          知识效果已永久生效
        </Notice>
      ) : (
        <>
          {answer.quote && (
            <SectionBox title="研究成本" icon="Coins">
              <PurchaseCost price={answer.quote} />
            </SectionBox>
          )}
          {!answer.ok && <p className="text-center text-xs text-warn">{answer.reason}</p>}
          <Button size="lg" icon={<Icon name="Lightbulb" size={18} />} disabled={!answer.ok} onClick={research}>
            研究知识
          </Button>
        </>
      )}
    </div>
  );
}
