/*
 * Shows the current era with its bonuses and, as long as another one follows, what it takes to get
 * there. One reading of the game feeds the quote, the permission and the lists, so the badges, the
 * price and the button describe the same moment. The press itself goes to the upgradeEpoch action.
 * The panel is tinted with the theme of the era ahead and falls back to the current one at the end
 * of the line.
 */
import { canEnterNextEpoch, quoteEpoch } from '../../actions/research';
import { useGameActions } from '../../actions/use-game-actions';
import { type EpochTheme, getEpochTheme } from '../../app/epoch-themes';
import { EPOCHS } from '../../content/epochs';
import { formatNumberShortCN } from '../../content/format-number';
import type { ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import type { Purchase } from '../../runtime/purchases';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { formatSilver } from '../kit/format';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Notice } from '../kit/Notice';
import { listEpochBonuses, listEpochRequirements, listEpochShortages } from './epoch-facts';
import { useKnowledge } from './use-knowledge';

/**
 * Mixing with transparent lowers the opacity and keeps the hue: 30 percent of a colour gives that
 * colour at an opacity of 0.3. It works for whatever notation CSS accepts, so the theme colours
 * needn't be hex.
 */
const fade = (color: string, percent: number): string => `color-mix(in srgb, ${color} ${percent}%, transparent)`;

/** In the colours of the era to come. */
const tint = ({ secondaryColor, primaryColor, borderColor, glowColor }: EpochTheme) => ({
  backgroundImage: `linear-gradient(to bottom right, ${fade(secondaryColor, 30)}, ${fade(primaryColor, 10)})`,
  borderColor,
  boxShadow: `0 0 16px ${fade(glowColor, 40)}`,
});

/**
 * Uses the same colours as the panel but far denser, 90 and 75 percent against 30 and 10, so the
 * button stands out from the background behind it. It is applied just while the upgrade is
 * possible; otherwise the button keeps its own disabled look.
 */
const tintButton = ({ secondaryColor, primaryColor, borderColor, textColor }: EpochTheme) => ({
  backgroundImage: `linear-gradient(to right, ${fade(secondaryColor, 90)}, ${fade(primaryColor, 75)})`,
  borderColor,
  color: textColor,
});

/** The era in which the country lives, and the way into the next one. */
export function EpochPanel() {
  const game = useKnowledge();
  const { upgradeEpoch } = useGameActions();
  const current = EPOCHS[game.epoch];
  // Undefined once the last era is reached. That hides the name of the next era in the header and
  // leads to the closing message instead of the requirements.
  const next = EPOCHS[game.epoch + 1];
  // May come back empty, so the upgrade part asks for both a next era and a price. The quote holds
  // the goods in cost and the money in silver, which are shown apart.
  const price = quoteEpoch(game);
  // This alone enables the button. The badges for requirements and costs explain the answer to the
  // player but have no say in it, so a new condition has to be added both to the check and to the
  // list.
  const canUpgrade = canEnterNextEpoch(game);
  // The nullish fallback keeps an id of 0 valid, where a plain or would skip it.
  const theme = getEpochTheme(next?.id ?? game.epoch);
  return (
    <section className="flex flex-col gap-3 rounded-xl border bg-ink/60 p-4 text-xs" style={tint(theme)}>
      <header className="flex items-start justify-between gap-3">
        <div>
          <h2 className="font-display text-lg font-semibold text-gold-bright">
            {`当前时代：${current?.name ?? '未知时代'}`}
          </h2>
          <p className="text-sm text-parchment-dim">{current?.bonuses.desc}</p>
        </div>
        {next && (
          <p className="shrink-0 text-right text-caption">
            下一时代
            <b className="block font-display text-sm text-parchment">{next.name}</b>
          </p>
        )}
      </header>
      <Block title="当前时代加成：">
        <div className="grid grid-cols-2 gap-x-6 gap-y-1 text-caption sm:grid-cols-3">
          {listEpochBonuses(game.epoch).map(({ label, text }) => (
            <span key={label}>
              {`${label}: `}
              <b className="text-gain">{text}</b>
            </span>
          ))}
        </div>
      </Block>
      {next && price ? (
        <>
          <Block title="升级要求：">
            <div className="flex flex-wrap gap-1.5">
              {listEpochRequirements(game).map(({ text, isMet }) => (
                <Badge key={text} variant={isMet ? 'success' : 'danger'}>
                  {text}
                </Badge>
              ))}
            </div>
          </Block>
          <Block title="升级成本：">
            <EpochCost price={price} stocks={game.resources} />
          </Block>
          <Button
            size="lg"
            disabled={!canUpgrade}
            onClick={upgradeEpoch}
            style={canUpgrade ? tintButton(theme) : undefined}
            icon={canUpgrade && <Icon name="ArrowUp" size={18} />}
          >
            {canUpgrade ? `升级到 ${next.name}` : '条件不足'}
          </Button>
          {/* They come and go with the harvest: above the button they would push it from under the pointer. */}
          {listEpochShortages(game, price.cost).map(({ name, days }) => (
            <Notice key={name} tone="warn">{`付清后，库存的${name}只够 ${days} 天。`}</Notice>
          ))}
        </>
      ) : (
        <p className="py-2 text-center text-base font-semibold text-gold-bright">🎉 你已达到最高时代！</p>
      )}
    </section>
  );
}

/**
 * Compares each amount with the stock but takes nothing; the stocks are the game's resources, and
 * silver is looked up among them too.
 */
function EpochCost({ price, stocks }: { price: Purchase; stocks: Partial<Record<ResourceId, number>> }) {
  return (
    <>
      <div className="flex flex-wrap gap-1.5">
        {(Object.entries(price.cost) as [ResourceId, number][]).map(([id, amount]) => {
          // The cast above is needed because Object.entries widens keys to string, which could not
          // index RESOURCES.
          const { name, icon } = RESOURCES[id];
          // A good the country has never held has no entry and counts as 0. Having exactly the
          // amount is enough: 200 in stock against 200 needed is green, 199 is red.
          const stock = stocks[id] ?? 0;
          return (
            <Badge
              key={id}
              variant={stock >= amount ? 'success' : 'danger'}
              icon={<Icon name={icon} size={12} />}
              title={`库存 ${formatNumberShortCN(stock)}`}
            >
              {`${name}: ${formatNumberShortCN(amount)}`}
            </Badge>
          );
        })}
      </div>
      <LabelValueRow
        label={
          <IconLabel icon="Coins" color="text-gold">
            银币成本
            <span className="text-caption">（含按市价采购上述货物）</span>
          </IconLabel>
        }
        value={formatSilver(price.silver)}
        valueClass={(stocks.silver ?? 0) >= price.silver ? 'text-white' : 'text-loss'}
      />
    </>
  );
}

/**
 * Gives the sections of the panel one heading style and spacing, so they needn't repeat it.
 */
function Block({ title, children }: { title: string; children: React.ReactNode }) {
  return (
    <div className="flex flex-col gap-1.5">
      <h3 className="font-semibold text-parchment">{title}</h3>
      {children}
    </div>
  );
}
