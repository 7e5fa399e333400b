/*
 * Lets the player adjust one vassal's policies, tribute rate and control measures. Policies and
 * measures are sent as soon as they are picked, while the tribute rate is first held in Tribute
 * and sent by its button. Both paths end in one change function, which raises the same action with
 * just the altered fields. Apart from the tribute draft, the current values are read from the
 * nation prop, not from local copies. An active governor measure is what opens the direct_rule
 * option.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import type { GameState } from '../../state/game-state';
import { GOVERNANCE_POLICY_DEFINITIONS, VASSAL_TYPE_CONFIGS } from '../../world/diplomacy/config';
import { getNationGdp } from '../../world/economy/metrics';
import type { ControlMeasure, GovernorMandate, Nation, VassalPolicy } from '../../world/records';
import { calculateControlMeasureCost, calculateEnhancedTribute } from '../../world/vassals/daily';
import { calculateGovernorEffects, GOVERNOR_MANDATES } from '../../world/vassals/governors';
import { isMeasureActive } from '../../world/vassals/independence';
import { getVassalPolicy } from '../../world/vassals/policies';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { ChoiceCard } from '../kit/ChoiceCard';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { SectionBox } from '../kit/SectionBox';
import { Segments } from '../kit/Segments';
import { Select } from '../kit/Select';
import { Slider } from '../kit/Slider';
import { Switch } from '../kit/Switch';
import { classNames, TONES } from '../kit/styles';
import { CONTROL_MEASURES, describePolicySatisfaction, POLICY_FAMILIES } from './vassal-policy-options';

interface VassalPoliciesProps {
  nation: Nation;
  game: GameState;
}

/** The terms under which a vassal lives. Each choice holds at once. */
export function VassalPolicies({ nation, game }: VassalPoliciesProps) {
  const { handleDiplomaticAction } = useGameActions();
  const policy = getVassalPolicy(nation);
  // Carries just the touched fields, and for control measures just the touched measure, so it
  // counts on the action to leave the others as they are.
  const change = (changes: VassalPolicy & { tributeRate?: number }) =>
    handleDiplomaticAction(nation.id, 'adjust_vassal_policy', { policy: changes });
  // Direct rule needs an active governor: without one its card is disabled and its title tells
  // why.
  const governs = isMeasureActive(policy.controlMeasures?.governor);
  return (
    <div className="flex flex-col gap-3">
      {POLICY_FAMILIES.map(({ field, title, note, options }) => (
        <SectionBox
          key={field}
          title={title}
          icon="ScrollText"
          aside={<span className="text-xs text-caption">{note}</span>}
        >
          <div className="grid gap-2 sm:grid-cols-3">
            {options.map(({ id, title: name, desc, effects, tone }) => (
              <ChoiceCard
                key={id}
                isChosen={policy[field] === id}
                disabled={id === 'direct_rule' && !governs}
                title={id === 'direct_rule' && !governs ? '需要派遣总督' : undefined}
                onToggle={() => change({ [field]: id })}
              >
                <span className="block text-left text-xs">
                  <span className="block text-sm font-semibold text-white">{name}</span>
                  <span className="block text-caption">{desc}</span>
                  <span className={classNames('block', TONES[tone])}>{effects}</span>
                  <span className="block text-info">{describePolicySatisfaction(field, id)}</span>
                </span>
              </ChoiceCard>
            ))}
          </div>
        </SectionBox>
      ))}
      <Tribute key={nation.tributeRate} nation={nation} onChange={(tributeRate) => change({ tributeRate })} />
      <SectionBox
        title="控制手段"
        icon="Shield"
        aside={<span className="text-xs text-caption">成本基于附庸GDP动态计算</span>}
      >
        <div className="flex flex-col gap-2">
          {CONTROL_MEASURES.map((measure) => (
            <Measure
              key={measure.id}
              {...measure}
              nation={nation}
              game={game}
              state={policy.controlMeasures?.[measure.id]}
              onChange={(state) => change({ controlMeasures: { [measure.id]: state } })}
            />
          ))}
        </div>
      </SectionBox>
    </div>
  );
}

/**
 * For vassal types whose config sets no rate.
 */
const USUAL_TRIBUTE = 0.1;

/** The rate is laid down once the player has settled on it. */
function Tribute({ nation, onChange }: { nation: Nation; onChange(rate: number): void }) {
  // The base for the slider's range and the warning; a vassal without a type counts as a
  // protectorate. With a usual rate of 0.1 the slider runs from 5 to 15 percent, and 13 percent
  // brings up the warning, being over 1.2 times the usual.
  const usual = VASSAL_TYPE_CONFIGS[nation.vassalType ?? 'protectorate'].tributeRate ?? USUAL_TRIBUTE;
  // `??` keeps a stored rate of 0, which isn't the same as no rate.
  const stored = nation.tributeRate ?? usual;
  // Takes stored at mount only; the parent keys Tribute by nation.tributeRate, so a newly stored
  // rate remounts it and resets the draft. Until the slider moves, the exact rate is kept: 0.125
  // puts the slider at 13, yet the button stays locked because rate still equals stored.
  const [rate, setRate] = useState(stored);
  // Computed on a copy of the nation with the draft rate, which previews the income before
  // anything is sent.
  const { silver } = calculateEnhancedTribute({ ...nation, tributeRate: rate });
  return (
    <SectionBox title="朝贡率调整" icon="Coins">
      <Slider
        label="朝贡率"
        value={Math.round(rate * 100)}
        min={Math.floor(usual * 50)}
        max={Math.floor(usual * 150)}
        shown={formatRate(rate)}
        onChange={(percent) => setRate(percent / 100)}
      />
      <div className="flex items-center justify-between gap-2 text-xs text-caption">
        <span>
          {`预计日收入：${formatNumberShortCN(silver)}`}
          {rate >= usual * 1.2 && <span className="block text-warn">过高的朝贡率会增加独立倾向</span>}
        </span>
        <Button size="sm" disabled={rate === stored} onClick={() => onChange(rate)}>
          应用
        </Button>
      </div>
    </SectionBox>
  );
}

type MeasureProps = VassalPoliciesProps &
  (typeof CONTROL_MEASURES)[number] & {
    state: ControlMeasure | undefined;
    onChange(state: ControlMeasure): void;
  };

function Measure({ id, title, icon, desc, effects, rules, nation, game, state, onChange }: MeasureProps) {
  const isActive = isMeasureActive(state);
  // A state that isn't an object carries neither official nor mandate, so it reads as nobody
  // appointed and 'pacify'.
  const { officialId = null, mandate = 'pacify' } = typeof state === 'object' ? state : {};
  // Undefined for the other measures, with nobody appointed, and when the official isn't among
  // game.officials. The mandate buttons are then hidden.
  const governor = id === 'governor' ? game.officials.find((one) => one.id === officialId) : undefined;
  // Governance scales the price shown: a cost of 200 with a controlCostMod of 0.5 reads as 100. No
  // modifier counts as 1.
  const share = GOVERNANCE_POLICY_DEFINITIONS[getVassalPolicy(nation).governance].controlCostMod ?? 1;
  // With a governor the price follows from that official and the nation, otherwise from the
  // measure and the GDP.
  const cost = governor
    ? calculateGovernorEffects(governor, nation).dailyCost
    : calculateControlMeasureCost(id, getNationGdp(nation, 1000));
  // Choosing an official is what switches the governor on, and the empty option, passed as null,
  // switches it off. The task defaults to the current mandate, so a change of official keeps it.
  const appoint = (chosen: string | null, task: GovernorMandate = mandate) =>
    onChange({ active: chosen !== null, officialId: chosen, mandate: task });
  // The governor has no switch of its own. The other measures do, and send a null official and
  // 'pacify' to fill the same shape of state.
  return (
    <Card variant="flat" padding="sm" className={classNames('text-xs', isActive && 'border-gold/50!')}>
      <div className="flex items-center gap-2 text-sm font-semibold text-white">
        <Icon name={icon} size={16} className="text-gold" />
        {title}
        {isActive && <Badge variant="success">✓ 已启用</Badge>}
        <span className="ml-auto text-xs font-normal text-gold">{`${formatNumberShortCN(cost * share)} 银币/天`}</span>
      </div>
      <p className="text-caption">{desc}</p>
      <p className="text-parchment">{effects}</p>
      <p className="text-caption">{rules}</p>
      {id === 'governor' ? (
        <div className="mt-2 flex flex-col gap-2">
          <Select
            label="指派官员"
            value={officialId ?? ''}
            options={[
              { id: '', label: game.officials.length > 0 ? '-- 选择官员 --' : '没有可用官员，请先招募官员' },
              ...game.officials.map((official) => ({ id: official.id, label: official.name })),
            ]}
            onChange={(chosen) => appoint(chosen || null)}
          />
          {governor && (
            <Segments
              label="施政纲领"
              value={mandate}
              options={Object.values(GOVERNOR_MANDATES).map((task) => ({
                id: task.id,
                label: task.name,
                title: task.desc,
              }))}
              onChange={(task) => appoint(officialId, task)}
            />
          )}
        </div>
      ) : (
        <Switch
          label={isActive ? '停止' : '启用'}
          checked={isActive}
          onChange={(active) => onChange({ active, officialId: null, mandate: 'pacify' })}
        />
      )}
    </Card>
  );
}
