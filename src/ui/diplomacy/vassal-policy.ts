import { toFiniteNumber } from '../../platform/numbers';
import type { GameState } from '../../state/game-state';
import { getCorpsUnitCount } from '../../war/corps';
import { INDEPENDENCE_CONFIG, VASSAL_TYPE_CONFIGS } from '../../world/diplomacy/config';
import type { ControlMeasure, ControlMeasureId, GovernorMandate, Nation } from '../../world/records';
import { isMeasureActive } from '../../world/vassals/independence';
import { type CompleteVassalPolicy, getVassalPolicy } from '../../world/vassals/policies';
import { CONTROL_MEASURES } from './vassal-policy-options';

export interface WorkingMeasure {
  active: boolean;
  officialId: string | null;
  mandate: GovernorMandate;
}

/** The terms of a vassal while the player thinks about them. */
export interface WorkingPolicy extends Omit<CompleteVassalPolicy, 'controlMeasures'> {
  /** A fraction. */
  tributeRate: number;
  controlMeasures: Record<ControlMeasureId, WorkingMeasure>;
}

const USUAL_TRIBUTE = 0.1;

/** The tribute that the vassal's kind pays unless told otherwise. */
export const getUsualTribute = ({ vassalType }: Nation): number =>
  VASSAL_TYPE_CONFIGS[vassalType ?? 'protectorate']?.tributeRate ?? USUAL_TRIBUTE;

const USUAL_TERMS = {
  diplomaticControl: 'guided',
  labor: 'standard',
  investmentPolicy: 'autonomous',
  governance: 'puppet_govt',
  military: 'call_to_arms',
  tradePolicy: 'preferential',
} as const;

function readMeasure(stored: ControlMeasure | undefined): WorkingMeasure {
  const { officialId = null, mandate = 'pacify' } = typeof stored === 'object' ? stored : {};
  return { active: isMeasureActive(stored), officialId, mandate };
}

const readMeasures = (stored: Partial<Record<ControlMeasureId, ControlMeasure>> = {}) =>
  Object.fromEntries(
    CONTROL_MEASURES.map(({ id }) => [id, readMeasure(stored[id])]),
  ) as WorkingPolicy['controlMeasures'];

/** Terms of which the vassal's record says nothing are read as the game reads them: a look must change nothing. */
export function readWorkingPolicy(nation: Nation): WorkingPolicy {
  const { controlMeasures, ...terms } = getVassalPolicy(nation);
  return {
    ...terms,
    tributeRate: nation.tributeRate ?? getUsualTribute(nation),
    controlMeasures: readMeasures(controlMeasures),
  };
}

/** The terms on which a vassal begins. */
export const getUsualPolicy = (nation: Nation): WorkingPolicy => ({
  ...USUAL_TERMS,
  tributeRate: getUsualTribute(nation),
  controlMeasures: readMeasures(),
});

/** Hundreds of the player's soldiers who aren't bound by a garrison yet. */
export function getGarrisonForce({ army, militaryCorps, nations }: GameState): number {
  const pool = Object.values(army).reduce((sum, count) => sum + toFiniteNumber(count), 0);
  const soldiers = militaryCorps.reduce((sum, corps) => sum + (corps.isAI ? 0 : getCorpsUnitCount(corps)), pool);
  const { militaryCommitmentFactor } = INDEPENDENCE_CONFIG.controlMeasures.garrison;
  const bound = nations
    .filter(
      ({ vassalOf, vassalPolicy }) => vassalOf === 'player' && isMeasureActive(vassalPolicy?.controlMeasures?.garrison),
    )
    .reduce((sum, { militaryStrength }) => sum + toFiniteNumber(militaryStrength, 0.5) * militaryCommitmentFactor, 0);
  return Math.max(0.1, Math.max(0.5, soldiers / 100) - bound);
}
