/*
 * Lets the player edit a vassal's terms in a local draft and hands that draft to useAutoApply,
 * whose callback sends it as an adjust_vassal_policy action. Each card, slider and control measure
 * changes the draft through one merging function. The draft is also laid over the real nation to
 * form a planned vassal, from which the tribute forecast and the costs of the measures are
 * computed, so the figures follow a choice before the game state does. Resetting replaces the
 * whole draft with the usual policy, which then takes the same path as a change made by hand.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import type { GameState } from '../../state/game-state';
import { GOVERNANCE_POLICY_DEFINITIONS } from '../../world/diplomacy/config';
import { getNationGdp } from '../../world/economy/metrics';
import type { ControlMeasureId, Nation } from '../../world/records';
import { calculateControlMeasureCost, calculateEnhancedTribute } from '../../world/vassals/daily';
import { calculateGovernorEffects } from '../../world/vassals/governors';
import { Button } from '../kit/Button';
import { ChoiceCard } from '../kit/ChoiceCard';
import { formatRate, formatSilver } from '../kit/format';
import { IconLabel } from '../kit/IconLabel';
import { SectionBox } from '../kit/SectionBox';
import { Slider } from '../kit/Slider';
import { classNames, TONES } from '../kit/styles';
import { ControlMeasureCard } from './ControlMeasureCard';
import { useAutoApply } from './use-auto-apply';
import { getUsualPolicy, getUsualTribute, readWorkingPolicy, type WorkingPolicy } from './vassal-policy';
import { CONTROL_MEASURES, describePolicySatisfaction, POLICY_FAMILIES } from './vassal-policy-options';

interface VassalPolicyTabProps {
  nation: Nation;
  game: GameState;
}

/** The terms under which a vassal lives. They are laid down once the player has stopped changing them. */
export function VassalPolicyTab({ nation, game }: VassalPolicyTabProps) {
  const { handleDiplomaticAction } = useGameActions();
  // Read from the nation on the first render only. Later renders keep the draft, so a game update
  // that passes in a new nation object does not overwrite choices still being made.
  const [policy, setPolicy] = useState(() => readWorkingPolicy(nation));
  // Set through the tribute slider's onHold and passed to useAutoApply beside the draft; the other
  // controls leave it alone.
  const [isHeld, setIsHeld] = useState(false);
  useAutoApply(policy, isHeld, (terms) => handleDiplomaticAction(nation.id, 'adjust_vassal_policy', { policy: terms }));
  // Builds on the latest draft, so two changes in a row do not undo each other. The merge is
  // shallow: a caller that touches controlMeasures has to pass the complete record, as the measure
  // cards below do by spreading the old one first.
  const change = (changes: Partial<WorkingPolicy>) => setPolicy((before) => ({ ...before, ...changes }));

  const { controlMeasures } = policy;
  // The vassal as it would live under these terms.
  const planned: Nation = { ...nation, tributeRate: policy.tributeRate, vassalPolicy: policy };
  // Priced from the planned vassal and the draft, so a newly picked governance policy changes the
  // prices at once.
  const costs = getMeasureCosts(planned, game, policy);
  // Costs hold a price for inactive measures too, because their cards show it; the total skips
  // those. With prices of 10 and 20 and just the second measure active, it is 20.
  const total = CONTROL_MEASURES.reduce((sum, { id }) => sum + (controlMeasures[id].active ? costs[id] : 0), 0);
  return (
    <div className="flex flex-col gap-3">
      {POLICY_FAMILIES.map(({ field, title, note, options }) => (
        <SectionBox key={field} title={title} icon="ScrollText" aside={note && `（${note}）`}>
          <div className="grid gap-2 sm:grid-cols-3">
            {options.map(({ id, title: name, desc, effects, tone }) => {
              // Direct rule can be picked only while a governor is active in the draft. Switching
              // the governor on further down therefore unlocks this card on the next render,
              // without waiting for the terms to be applied.
              const lacksGovernor = id === 'direct_rule' && !controlMeasures.governor.active;
              return (
                <ChoiceCard
                  key={id}
                  isChosen={policy[field] === id}
                  disabled={lacksGovernor}
                  title={lacksGovernor ? '需要派遣总督' : undefined}
                  onToggle={() => change({ [field]: id })}
                  className={lacksGovernor ? 'opacity-50' : undefined}
                >
                  <span className="block text-left text-xs">
                    <span className="block text-sm font-semibold text-white">{name}</span>
                    <span className="block text-caption">{desc}</span>
                    <span className={classNames('block', TONES[tone])}>{effects}</span>
                    <span className="block text-info">{describePolicySatisfaction(field, id)}</span>
                  </span>
                </ChoiceCard>
              );
            })}
          </div>
        </SectionBox>
      ))}
      <Tribute nation={planned} onChange={(tributeRate) => change({ tributeRate })} onHold={setIsHeld} />
      <SectionBox
        title={`控制手段${total > 0 ? ` (每日成本: ${formatSilver(total)})` : ''}`}
        icon="Shield"
        aside="成本基于附庸GDP动态计算"
      >
        <div className="flex flex-col gap-2">
          {CONTROL_MEASURES.map((card) => (
            <ControlMeasureCard
              key={card.id}
              {...card}
              vassal={planned}
              game={game}
              cost={costs[card.id]}
              state={controlMeasures[card.id]}
              onChange={(changes) =>
                change({
                  controlMeasures: { ...controlMeasures, [card.id]: { ...controlMeasures[card.id], ...changes } },
                })
              }
            />
          ))}
        </div>
      </SectionBox>
      <footer className="glass-solid sticky -bottom-4 z-10 -mx-4 -mb-4 flex items-center justify-between gap-2 border-t border-gold/20 px-4 py-2 text-xs text-caption">
        政策将自动生效
        <Button size="sm" variant="secondary" onClick={() => setPolicy(getUsualPolicy(nation))}>
          重置为默认
        </Button>
      </footer>
    </div>
  );
}

/**
 * The nation here is the planned one, so its tributeRate is the draft's. onChange reports a
 * fraction such as 0.12, not a percentage.
 */
interface TributeProps {
  nation: Nation;
  onChange(rate: number): void;
  onHold(isHeld: boolean): void;
}

/**
 * The slider works in whole percents while the policy stores a fraction, so the value is
 * multiplied by 100 on the way in and divided by 100 on the way out.
 */
function Tribute({ nation, onChange, onHold }: TributeProps) {
  // The usual rate sets the scale. If it is 0.1, the slider runs from 5 to 15 percent, half to one
  // and a half times the usual, and the warning starts at 12.
  const usual = getUsualTribute(nation);
  // Only a missing rate falls back to the usual one; a rate of 0 stays 0.
  const rate = nation.tributeRate ?? usual;
  const percent = Math.round(rate * 100);
  // Both sides are rounded to whole percents, so floating-point remainders cannot shift the point
  // at which the warning appears.
  const isHigh = percent >= Math.round(usual * 120);
  return (
    <SectionBox title="朝贡率调整" icon="Coins">
      <Slider
        label="朝贡率"
        value={percent}
        min={Math.floor(usual * 50)}
        max={Math.floor(usual * 150)}
        shown={<span className={isHigh ? 'text-warn' : undefined}>{formatRate(rate)}</span>}
        onChange={(next) => onChange(next / 100)}
        onHold={onHold}
      />
      <p className="text-caption">{`预计日收入：${formatNumberShortCN(calculateEnhancedTribute(nation).silver)}`}</p>
      {isHigh && (
        <IconLabel icon="AlertTriangle" className="text-warn">
          过高的朝贡率会增加独立倾向
        </IconLabel>
      )}
    </SectionBox>
  );
}

/** Silver a day, whether the measure is on or not. */
function getMeasureCosts(vassal: Nation, game: GameState, policy: WorkingPolicy): Record<ControlMeasureId, number> {
  const gdp = getNationGdp(vassal, 1000);
  // Governance scales the price of each measure alike. A policy without a definition or without a
  // modifier leaves the prices unchanged.
  const factor = GOVERNANCE_POLICY_DEFINITIONS[policy.governance]?.controlCostMod ?? 1;
  // Object.fromEntries loses the key type, hence the cast on return. It holds as long as
  // CONTROL_MEASURES lists each measure id.
  const costs = Object.fromEntries(
    CONTROL_MEASURES.map(({ id }) => [id, calculateControlMeasureCost(id, gdp) * factor]),
  );
  // An appointed official replaces the general governor price with his own: a dailyCost of 50 at a
  // factor of 1.2 gives 60. If no official matches the id, the price from the table above stands.
  // This has to come after the table is built, or it would be overwritten.
  const governor = game.officials.find(({ id }) => id === policy.controlMeasures.governor.officialId);
  if (governor) costs.governor = calculateGovernorEffects(governor, { ...vassal, gdp }).dailyCost * factor;
  return costs as Record<ControlMeasureId, number>;
}
