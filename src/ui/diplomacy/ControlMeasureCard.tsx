/*
 * Draws the card of one control measure for a vassal: whether it is on, its daily cost, its
 * effects and rules, and extra parts for the garrison and the governor. It keeps no state of its
 * own; it shows the working measure that it is given and passes partial changes to `onChange`, so
 * the caller's draft decides what the next render shows. Pressing the card toggles a measure,
 * except for the governor, who is switched on and off by the choice of an official. Garrison
 * figures and the governor's preview are derived here from the vassal under the drafted terms.
 */
import type { Official, OfficialStat } from '../../government/records';
import { isDebugEnabled } from '../../platform/debug';
import { toFiniteNumber } from '../../platform/numbers';
import type { GameState } from '../../state/game-state';
import { GOVERNANCE_POLICY_DEFINITIONS, INDEPENDENCE_CONFIG } from '../../world/diplomacy/config';
import { getNationGdp } from '../../world/economy/metrics';
import type { Nation } from '../../world/records';
import { checkGarrisonEffectiveness } from '../../world/vassals/daily';
import { calculateGovernorEffects, GOVERNOR_CONFIG, GOVERNOR_MANDATES } from '../../world/vassals/governors';
import { getVassalPolicy } from '../../world/vassals/policies';
import { Badge } from '../kit/Badge';
import { Card } from '../kit/Card';
import { ChoiceCard } from '../kit/ChoiceCard';
import { formatSilver } from '../kit/format';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { Select } from '../kit/Select';
import { classNames } from '../kit/styles';
import { describeStats, readStat } from '../politics/official-stats';
import { getGarrisonForce, type WorkingMeasure } from './vassal-policy';
import type { CONTROL_MEASURES } from './vassal-policy-options';

/**
 * Joins one entry of the measures table with its draft state, so `id` has the table's own type and
 * can index the configuration in CostDebug.
 */
type ControlMeasureCardProps = (typeof CONTROL_MEASURES)[number] & {
  /** As it would be under the terms that the player is working on. */
  vassal: Nation;
  game: GameState;
  /** Silver a day. */
  cost: number;
  state: WorkingMeasure;
  /**
   * Carries just the fields that change, so the receiver has to merge them into the working
   * measure. The toggle sends `active` alone; taken as a whole state, that would drop the official
   * and the mandate.
   */
  onChange(changes: Partial<WorkingMeasure>): void;
};

/** One means to keep a vassal in line. */
export function ControlMeasureCard(props: ControlMeasureCardProps) {
  const { id, title, icon, desc, tone, effects, rules, vassal, game, cost, state, onChange } = props;
  const { active } = state;
  // The governor's card holds a select and choice cards. The other cards have a button stretched
  // over their whole area, which would cover those controls, so this one gets a plain heading
  // instead.
  const isGovernor = id === 'governor';
  // One reading, with 0.5 as the fallback, feeds both the commitment line and the garrison check,
  // so the two can't disagree about the vassal's strength.
  const strength = toFiniteNumber(vassal.militaryStrength, 0.5);
  // Shared by the plain heading and the toggle button, so both kinds of card show the same title,
  // badge and cost.
  const head = (
    <>
      <Icon name={icon} size={18} className="shrink-0 text-gold" />
      <span className="text-sm font-semibold text-white">{title}</span>
      <Badge variant={active ? 'success' : 'default'}>{active ? '✓ 已启用' : '未启用'}</Badge>
      <span className="ml-auto text-gold">{`${formatSilver(cost)}/天`}</span>
    </>
  );
  return (
    <Card
      variant="flat"
      padding="sm"
      className={classNames('relative flex flex-col gap-1 text-xs', active && 'border-gold/50!')}
    >
      {isGovernor ? (
        <div className="flex flex-wrap items-center gap-2">{head}</div>
      ) : (
        <button
          type="button"
          aria-pressed={active}
          onClick={() => onChange({ active: !active })}
          className="flex min-h-10 cursor-pointer flex-wrap items-center gap-2 text-left after:absolute after:inset-0"
        >
          {head}
          <Icon
            name={active ? 'ToggleRight' : 'ToggleLeft'}
            size={24}
            className={active ? 'text-gold' : 'text-caption'}
          />
        </button>
      )}
      <p className="text-caption">{desc}</p>
      <p className={tone}>{effects}</p>
      {isDebugEnabled('vassalCost') && <CostDebug {...props} />}
      {id === 'garrison' && <p className="text-parchment">{describeCommitment(strength)}</p>}
      {rules.map((rule) => (
        <IconLabel key={rule} icon="Info" size={12} className="text-caption">
          {rule}
        </IconLabel>
      ))}
      {!active && !isGovernor && <p className="text-2xs text-caption">点击此处启用</p>}
      {isGovernor && <Governor officials={game.officials} vassal={vassal} state={state} onChange={onChange} />}
      {id === 'garrison' && active && <GarrisonCheck force={getGarrisonForce(game)} strength={strength} />}
    </Card>
  );
}

/**
 * Shows the product next to its two factors so the player can follow the sum. The product is taken
 * from the unrounded strength, so it may differ slightly from what the displayed strength would
 * give.
 */
function describeCommitment(strength: number): string {
  const { militaryCommitmentFactor: factor } = INDEPENDENCE_CONFIG.controlMeasures.garrison;
  return `占用军力：${(strength * factor).toFixed(1)}（附庸军力 ${strength.toFixed(1)} × ${factor}）`;
}

/**
 * Shown just while the garrison is active. The verdict and the required strength come from the
 * same check, so the figures in brackets explain the verdict. The 20% in the warning is fixed text
 * and doesn't follow the configuration.
 */
function GarrisonCheck({ force, strength }: { force: number; strength: number }) {
  const { isEffective, requiredStrength } = checkGarrisonEffectiveness(force, strength);
  const figures = `(需${requiredStrength.toFixed(1)}, 有${force.toFixed(1)})`;
  return isEffective ? (
    <p className="text-gain">{`✓ 军力充足 ${figures}`}</p>
  ) : (
    <p className="text-loss">{`✗ 军力不足 ${figures} - 仅20%效果`}</p>
  );
}

/**
 * Lists the inputs of the daily cost, not the result, which the card's heading already shows. The
 * governance factor is looked up through the policy of the drafted vassal, so it changes with the
 * terms being edited.
 */
function CostDebug({ id, vassal }: ControlMeasureCardProps) {
  const { baseCost, wealthScalingFactor } = INDEPENDENCE_CONFIG.controlMeasures[id];
  const factor = GOVERNANCE_POLICY_DEFINITIONS[getVassalPolicy(vassal).governance].controlCostMod;
  const parts = [
    `GDP=${Math.round(getNationGdp(vassal, 1000))}`,
    `base=${baseCost}`,
    `scale=${wealthScalingFactor}`,
    `govMod=${factor}`,
  ];
  if (id === 'governor') parts.push(`prestigeCost/pt=${GOVERNOR_CONFIG.dailyCost.perPrestige}`);
  return <p className="text-2xs text-caption">{parts.join(' | ')}</p>;
}

interface GovernorProps extends Pick<ControlMeasureCardProps, 'vassal' | 'state' | 'onChange'> {
  officials: readonly Official[];
}

/** Which official governs the vassal, and to what end. */
function Governor({ officials, vassal, state: { officialId, mandate }, onChange }: GovernorProps) {
  // Stays undefined both when nobody is chosen and when the chosen id is no longer among the
  // officials; either way there is no preview.
  const governor = officials.find(({ id }) => id === officialId);
  const options = officials.map((official) => ({
    id: official.id,
    label: `${official.name} (${describeStats(official)})`,
  }));
  // Keeps a stored id selectable after its official has gone. Without this entry the select would
  // hold a value that none of its options has.
  if (officialId && !governor) options.push({ id: officialId, label: '未知官员' });
  // A disabled row that explains an empty list. With no officials but a stored id, the select
  // offers the empty choice, this row and the unknown official. Picking the empty choice turns the
  // id '' into null and sets `active` to false in the same change.
  const nobody = { id: 'nobody', label: '没有可用的官员', disabled: true };
  return (
    <div className="mt-1 flex flex-col gap-2">
      <section>
        <h4 className="mb-1 text-caption">指派官员:</h4>
        <Select
          label="指派官员"
          value={officialId ?? ''}
          options={[
            { id: '', label: officialId ? '-- 取消选择 --' : '-- 选择官员 --' },
            ...(officials.length > 0 ? options : [nobody, ...options]),
          ]}
          onChange={(id) => onChange({ officialId: id || null, active: id !== '' })}
        />
      </section>
      {officials.length === 0 && <p className="text-warn">没有可用官员，请先招募官员</p>}
      {officialId && (
        <section>
          <h4 className="mb-1 text-caption">施政纲领</h4>
          <div className="grid grid-cols-2 gap-1.5">
            {Object.values(GOVERNOR_MANDATES).map(({ id, name, desc }) => (
              <ChoiceCard key={id} isChosen={id === mandate} onToggle={() => onChange({ mandate: id })}>
                <span className="block font-semibold text-white">{name}</span>
                <span className="block text-caption">{desc}</span>
              </ChoiceCard>
            ))}
          </div>
        </section>
      )}
      {governor && <GovernorPreview governor={governor} vassal={vassal} />}
    </div>
  );
}

function GovernorPreview({ governor, vassal }: { governor: Official; vassal: Nation }) {
  // Worked out for the official as he is now, whatever mandate is chosen: the mandate isn't passed
  // in, so changing it leaves these badges as they are unless the vassal itself changes.
  const effects = calculateGovernorEffects(governor, vassal);
  // The modifier is a multiplier around 1, shown as a signed percentage: 1.15 gives +15% and 0.9
  // gives -10%. Exactly 1 gives +0% and counts as a success.
  const tribute = Math.round((effects.tributeModifier - 1) * 100);
  const read = (stat: OfficialStat): number => Math.round(readStat(governor, stat));
  return (
    <div className="rounded-md bg-ink/45 p-2">
      <p className="mb-1.5 text-parchment">
        <b>{governor.name}</b>
        {` (威望:${read('prestige')} 行政:${read('administrative')} 军事:${read('military')})`}
      </p>
      <p className="flex flex-wrap gap-1">
        <Badge variant={tribute >= 0 ? 'success' : 'danger'}>{`朝贡${tribute >= 0 ? '+' : ''}${tribute}%`}</Badge>
        <Badge variant="info">{`稳定+${Math.round(effects.stabilityBonus * 100)}%`}</Badge>
        <Badge variant="success">{`独立倾向-${(effects.independenceReduction * 100).toFixed(1)}%`}</Badge>
        {effects.corruptionRate > 0 && (
          <Badge variant="warning">{`腐败风险${(effects.corruptionRate * 100).toFixed(0)}%`}</Badge>
        )}
      </p>
    </div>
  );
}
