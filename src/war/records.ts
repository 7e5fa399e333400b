import type { BuildingCategory, BuildingId, PerBuilding, PerResource, ResourceId, StratumId } from '../content/records';

export type UnitCategory = 'infantry' | 'archer' | 'cavalry' | 'gunpowder' | 'siege';

export type UnitId =
  | 'militia'
  | 'slinger'
  | 'spearman'
  | 'archer'
  | 'chariot'
  | 'hoplite'
  | 'composite_archer'
  | 'light_cavalry'
  | 'battering_ram'
  | 'heavy_infantry'
  | 'crossbowman'
  | 'knight'
  | 'trebuchet'
  | 'pikeman'
  | 'arquebus'
  | 'cuirassier'
  | 'bombard'
  | 'musketeer'
  | 'rifleman'
  | 'dragoon'
  | 'cannon'
  | 'line_infantry'
  | 'gatling'
  | 'lancer'
  | 'artillery'
  | 'machine_gun_squad'
  | 'armored_car'
  | 'heavy_artillery'
  | 'tank'
  | 'fighter_plane'
  | 'rocket_artillery'
  | 'drone'
  | 'guided_missile'
  | 'cyber_unit';

export interface MilitaryUnitType {
  id: UnitId;
  name: string;
  desc: string;
  epoch: number;
  icon: string;
  category: UnitCategory;
  attack: number;
  defense: number;
  speed: number;
  range: number;
  /** Paid once a unit. */
  recruitCost: PerResource;
  /** A unit and day. */
  maintenanceCost: PerResource;
  /** Days. */
  trainingTime: number;
  /** Soldiers that one unit needs. */
  populationCost: number;
  abilities: readonly string[];
  /** Strength against enemy units of a category. */
  counters: Partial<Record<UnitCategory, number>>;
  weakAgainst: readonly UnitCategory[];
  /** How many eras after its own the unit can still be recruited. */
  obsoleteAfterEpochs: number;
}

/** Unit id to count. The ids come from saves too: what is no unit is passed over. */
export type Army = Record<string, number>;

// Corps and generals

export type FrontTask = 'assault' | 'guard' | 'raid' | 'reserve';

export interface Corps {
  id: string;
  name: string;
  units: Army;
  generalId: string | null;
  /** A front of the player's wars. */
  assignedFrontId: string | null;
  frontTask: FrontTask;
  /** Destroyed: no unit is left; the player may fill it up again. */
  status: 'idle' | 'deployed' | 'in_combat' | 'destroyed';
  /** 0 to 100. */
  morale: number;
  /** False: the corps gets no recruits for its losses. */
  autoReplenish?: boolean;
  /** Corps of computer nations. */
  isAI?: boolean;
  nationId?: string;
}

export type GeneralTraitId =
  'aggressive' | 'defensive' | 'swift' | 'inspiring' | 'cunning' | 'veteran' | 'logistics' | 'siege_master';

/** Fractions. */
export interface GeneralBonuses {
  attackBonus: number;
  defenseBonus: number;
  speedBonus: number;
  moraleBonus: number;
  supplyBonus: number;
  siegeBonus: number;
}

export interface GeneralTrait extends Partial<GeneralBonuses> {
  id: GeneralTraitId;
  name: string;
  desc: string;
}

export interface General {
  id: string;
  name: string;
  /** 1 to 7. */
  level: number;
  /** Toward the next level. */
  experience: number;
  traits: GeneralTraitId[];
  assignedCorpsId: string | null;
  /** The official he was made from; computer generals have none. */
  officialId?: string;
  /** Day of the last request to open a battle. */
  lastBattleProposalDay?: number;
  /** Days to wait on top of the usual pause, set by the player's answer. */
  proposalCooldownDays?: number;
  nationId?: string;
  isAI?: boolean;
}

/** Units in training, or waiting for men and a place. */
export interface MilitaryQueueEntry {
  unitId: string;
  count: number;
  status: 'waiting' | 'training';
  /** Days. */
  totalTime: number;
  remainingTime: number;
  /** Replaces losses: the corps that wait for the unit come first. */
  isAutoReplenish?: boolean;
  /** Sent by a vassal. */
  isFree?: boolean;
  corpsId?: string;
}

// What armies are worth against each other

/** How an army's categories bear on the enemy's. */
export interface CounterAnalysis {
  /** 1 or more. */
  multiplier: number;
  /** Pairs of an own category and an enemy one that it counters. */
  counterCount: number;
  /** By enemy category, 1 or more; absent: not countered. */
  counters: Partial<Record<UnitCategory, number>>;
}

// Engagements

export type FrontSide = 'attacker' | 'defender';
export type PerSide<T> = Record<FrontSide, T>;
export type EngagementTypeId = 'probe' | 'assault' | 'siege';
export type BattleStanceId = 'steady' | 'shock' | 'hold' | 'withdraw';

export interface EngagementType {
  name: string;
  /** Days, both ends included. */
  duration: { min: number; max: number };
  phaseTemplate: readonly string[];
  /** Shares of the troops, at the end of a phase and on every other day. */
  baseCasualtyRate: number;
  dailyCasualtyRate: number;
  lineImpact: number;
  warScoreImpact: number;
  moraleSwing: number;
  targetPhaseDays: number;
}

/** Every figure is a factor. */
export interface BattleStance {
  id: BattleStanceId;
  name: string;
  desc: string;
  attack: number;
  defense: number;
  casualtyTaken: number;
  casualtyInflict: number;
  line: number;
  morale: number;
  supply: number;
}

/** Troops by kind, and what they are worth. */
export interface ArmyProfile {
  /** Gunpowder troops count as ranged ones too. */
  totals: { infantry: number; cavalry: number; ranged: number; gunpowder: number; siege: number };
  /** Divided by the scale factor, as is `defense`. */
  attack: number;
  defense: number;
  totalUnits: number;
  /** Above 1 for more than 100,000 troops: it keeps the scores of huge armies within bounds. */
  scaleFactor: number;
}

/** How strong a side of an engagement fights. It is saved with the engagement and used for some days. */
export interface SideCombatState {
  profile: ArmyProfile;
  enemyProfile: ArmyProfile;
  plan: BattleStance;
  counterData: CounterAnalysis;
  counterMultiplier: number;
  supplyMod: { attack: number; defense: number; morale: number };
  zoneMod: { attack: number; defense: number; line: number };
  attackScore: number;
  defenseScore: number;
  morale: number;
  effectiveScore: number;
}

export interface SupplyInfo {
  /** 0 to 1. */
  ratio: number;
  state: SupplyWord;
  hasEnoughSupply: boolean;
}

export interface EngagementSide {
  corpsId: string | null;
  corpsName: string;
  corpsIds: string[];
  initialUnits: Army;
  currentUnits: Army;
  generalId: string | null;
  generalName: string | null;
  morale: number;
  totalCasualties: Army;
  plan: BattleStanceId;
  withdrawRequested: boolean;
  withdrawRequestedDay: number | null;
}

export interface EngagementPhase {
  index: number;
  label: string;
  /** Days. */
  duration: number;
}

export interface EngagementPhaseReport {
  phaseIndex: number;
  phase: string;
  endedDay: number;
  phaseDays: number;
  /** Positive: the attacker gains ground. */
  lineShift: number;
  warScoreDelta: number;
  attackerLosses: Army;
  defenderLosses: Army;
  attackerMorale: number;
  defenderMorale: number;
  counterSummary: string;
  outcomeSummary: string;
}

export interface EngagementLogEntry {
  round: number;
  phase: string;
  events: string[];
  attackerLosses?: Army;
  defenderLosses?: Army;
  isReinforcement?: boolean;
}

export interface EngagementResult {
  winner: FrontSide;
  reason: string;
  finalized: boolean;
  totalRounds: number;
  totalDays: number;
  finalMomentum: number;
  attackerSurvivors: Army;
  defenderSurvivors: Army;
  attackerCasualties: Army;
  defenderCasualties: Army;
  totalLineShift: number;
  totalWarScoreDelta: number;
}

/** A battle that lasts days. Every figure is seen from the attacker. */
export interface Engagement {
  id: string;
  frontId: string | null;
  engagementType: EngagementTypeId;
  engagementName: string;
  battleType: string;
  typeName: string;
  battlePlan: PerSide<BattleStanceId>;
  /** Days fought. */
  currentRound: number;
  totalDays: number;
  maxRounds: number;
  phaseSchedule: EngagementPhase[];
  phaseIndex: number;
  phase: string;
  phaseDayProgress: number;
  phaseDaysRemaining: number;
  startDay: number;
  epoch: number;
  status: 'active' | 'ended';
  attacker: EngagementSide;
  defender: EngagementSide;
  /** Above 50 the attacker has the upper hand. */
  momentum: number;
  phaseReports: EngagementPhaseReport[];
  roundLog: EngagementLogEntry[];
  totalLineShift: number;
  totalWarScoreDelta: number;
  lastResolvedPhaseDay: number;
  latestPhaseOutcome: EngagementPhaseReport | null;
  frontSnapshot: { linePosition: number; zoneName: string; zoneCategory: ZoneCategory };
  expectedDuration: { min: number; max: number };
  analysis: {
    currentStage: string;
    durationBand: string;
    counterSummary: string;
    outcomeSummary: string;
    nextResolutionIn?: number;
  };
  supplyConsumed: PerSide<PerResource>;
  result: EngagementResult | null;
  _cachedAttackerState?: SideCombatState;
  _cachedDefenderState?: SideCombatState;
}

// Fronts

export type FrontPostureId = 'offensive' | 'balanced' | 'attrition' | 'raid';
export type FrontPhase = 'contact' | 'pressure' | 'breakthrough' | 'collapse';
export type ZoneCategory = 'capital' | 'economic' | 'frontier';
/** A stretch of every front's line, from `start` up to but not including `end`. */
export interface FrontZone {
  id: number;
  name: string;
  start: number;
  end: number;
  ownerSide: FrontSide;
  category: ZoneCategory;
  /** The owner's buildings that stand here. */
  buildingCats: readonly BuildingCategory[];
}

export type SupplyWord = '充足' | '稳定' | '吃紧' | '断裂' | '未接战';

/** Goods that a side has for its troops. */
export interface SupplyStock {
  resources: PerResource;
  food: number;
  silver: number;
  materiel: number;
  /** The fuel of war of the era: wood, gunpowder or ammunition. */
  materielResource: ResourceId;
}

/** Goods that a side's troops use a day. */
export interface SupplyNeed extends SupplyStock {
  /** Before the multiplier. */
  baseResources?: PerResource;
  logisticsMultiplier: number;
  modifierBreakdown?: {
    frontDeploymentBase: number;
    postureSupplyMod: number;
    advanceSupplyPenalty: number;
    supplyLinePenalty: number;
    battleSupplyMod: number;
  };
}

export interface FrontSideState {
  deployedUnits: number;
  corpsCount: number;
  supplyNeed: SupplyNeed;
  supplyAvailable: SupplyStock;
  /** 0 to 1. */
  supplyRatio: number;
  supplyState: SupplyWord;
  /** 0 to 100. */
  entrenchment: number;
  raidPower: number;
  reservePower: number;
  advancePower: number;
  defensePower: number;
  economicPressure: number;
  civilianPressure: number;
}

export interface FrontSupplySummary {
  attacker: SupplyWord;
  defender: SupplyWord;
  player: SupplyWord;
  playerRatio: number;
  playerNeed: SupplyNeed;
}

export interface FrontEconomicDamage {
  supplyLineDamage: number;
  productionLoss: number;
  infrastructureLoss: number;
  civilianPressure: number;
}

/** Points of the war score; positive: the player's side is ahead. */
export interface WarScoreBreakdown {
  battle: number;
  advance: number;
  economic: number;
  homeland: number;
}

export interface FrontFactor {
  label: string;
  value: number;
  kind: 'positive' | 'negative' | 'neutral';
}

export interface ResourceNode {
  id: string;
  /** The building that it stands for. */
  type: string;
  resource: ResourceId;
  desc: string;
  amount: number;
  maxAmount: number;
  /** A nation's id. */
  owner: string;
  linkedBuildingId?: BuildingId;
  zoneId: number;
  plundered: boolean;
}

export interface FrontInfrastructure {
  id: string;
  type: string;
  name: string;
  desc: string;
  owner: string;
  linkedBuildingId?: BuildingId;
  zoneId: number;
  durability: number;
  maxDurability: number;
  effect: { supply?: number; defense?: number; income?: number };
  destroyed: boolean;
}

export interface FrontZoneState {
  resourceNodes: ResourceNode[];
  infrastructure: FrontInfrastructure[];
  /** The line has been in the zone. */
  reached: boolean;
  cleared: boolean;
}

export interface FrontControlLogEntry {
  day: number;
  phase: FrontPhase;
  delta: number;
  text: string;
  isCheckpoint?: boolean;
  checkpoint?: number;
  isWarEconomy?: boolean;
}

export interface FrontDailySummary {
  day: number;
  lineVelocity: number;
  phase: FrontPhase;
  contestedZone: string;
  supplyState: SupplyWord;
  pressure: number;
  factors: FrontFactor[];
}

/** What the country behind a front lost today. */
export interface WarEconomyDamage {
  destroyedBuildings: PerBuilding;
  /** Silver. */
  wealthLoss: number;
  milStrLoss: number;
  narrative: string;
  populationLossRate: number;
  victimId: string;
  zoneCategory: ZoneCategory;
  isSustainedOccupationDamage?: boolean;
}

/** One engagement that ended here; points as the player sees them. */
export interface FrontBattleReport {
  id: string;
  battleId: string;
  endedDay: number;
  expiresDay: number;
  engagementName: string;
  winner: FrontSide;
  isPlayerWinner: boolean;
  reason: string;
  durationDays: number;
  lineShift: number;
  warScoreDelta: number;
  /** Soldiers. */
  playerLosses: number;
  enemyLosses: number;
  summary: string;
}

/** How a computer nation means to fight on a front. */
export interface FrontPlan {
  side: FrontSide;
  posture: FrontPostureId;
  desiredCorps: number;
  shouldAttack: boolean;
  taskAssignments: Record<string, FrontTask>;
  frontlineCorpsOrder: string[];
  summary: {
    ownUnits: number;
    enemyUnits: number;
    supplyRatio: number;
    unitRatio: number;
    underCorePressure: boolean;
  };
  updatedDay?: number;
}

/** A general's request to open a battle. */
export interface BattleProposal {
  shouldPropose: boolean;
  engagementType: EngagementTypeId;
  /** 0 to 1. */
  confidence: number;
  reason: string;
  riskLevel: 'low' | 'medium' | 'high' | 'extreme';
  generalId?: string;
  corpsId?: string;
  frontId?: string;
  forceRatio?: number;
  supplyRatio?: number;
}

/** A front between the player and one nation. The line runs from 0, the attacker's rear, to 100, the defender's. */
export interface WarFront {
  id: string;
  warId: string;
  attackerId: string;
  defenderId: string;
  status: 'active' | 'collapsed';
  createdDay: number;
  startDay: number;
  linePosition: number;
  lineVelocity: number;
  phase: FrontPhase;
  controlLog: FrontControlLogEntry[];
  _lastAdvanceDay?: number;
  posture: FrontPostureId;
  aiPosture: FrontPostureId;
  postures: PerSide<FrontPostureId>;
  pressure: number;
  supplyState: FrontSupplySummary;
  sideState: PerSide<FrontSideState>;
  raidIntensity: number;
  entrenchment: PerSide<number>;
  contestedZone: string;
  lastResolvedFactors: FrontFactor[];
  frontDailySummary: FrontDailySummary[];
  warScoreBreakdown: WarScoreBreakdown;
  lastOccupationScoreDay: number;
  lastWarEconomyDamageDay: number;
  activeBattleId: string | null;
  activeBattleType: EngagementTypeId | null;
  lastBattleEndDay: number;
  _lastBattleDay: number;
  _battleCooldown: number;
  recentBattleReports: FrontBattleReport[];
  economicDamageBreakdown: FrontEconomicDamage;
  zones: Record<number, FrontZoneState>;
  /** All zones' records in one list, renewed from `zones` after every change. */
  resourceNodes: ResourceNode[];
  infrastructure: FrontInfrastructure[];
  /** By nation. */
  destroyedBuildings: Record<string, PerBuilding>;
  assignedCorps: PerSide<string[]>;
  frontlineCorpsOrder: PerSide<string[]>;
  /** By nation. */
  frontPlans: Record<string, FrontPlan>;
  sideResources: PerSide<PerResource>;
  frontPower: PerSide<number>;
  totalDamage: PerSide<number>;
  totalPlundered: PerSide<PerResource>;
  warScore?: number;
  frictionLog?: { text: string; day: number }[];
  warEconomyDamage?: WarEconomyDamage | null;
  epoch?: number;
  playerResources?: PerResource;
}

// Wars between computer nations

export type WarGoalId = 'tribute' | 'vassal' | 'annex_border' | 'preemptive' | 'revenge' | 'defense';

/** A nation's war with another, as the holder sees it; the other side holds the mirror. */
export interface ForeignWarRecord {
  isAtWar: boolean;
  warStartDay?: number;
  /** Positive: the holder is ahead. */
  warScore?: number;
  warGoal?: WarGoalId;
  peaceTreatyUntil?: number;
  pendingPeaceApproval?: boolean;
  followingAlliance?: boolean;
  allianceTarget?: string;
  followingSuzerain?: boolean;
  suzerainTarget?: string;
  linePosition?: number;
  lastCheckpointDay?: number;
  warScoreBreakdown?: { checkpoint: number; bonus: number; occupation: number };
  warEvents?: { day: number; text: string; score: number }[];
  /** By nation. */
  destroyedBuildings?: Record<string, PerBuilding>;
  foreignBuildingsDamaged?: Record<string, PerBuilding>;
  assignedCorpsIds?: string[];
  assignedEnemyCorpsIds?: string[];
  nationEffStr?: number;
  enemyEffStr?: number;
  warIntensity?: number;
  warDuration?: number;
  /** 0 to 1. */
  warFatigue?: number;
  endScoreThreshold?: number;
  _lastOccupationDay?: number;
  _lastAttritionDay?: number;
  _lastEndCheckDay?: number;
  _checkpointCrossCount?: Record<string, { count: number; lastDay: number }>;
  _scoreMomentum?: number;
}

export interface WarPreparation {
  targetId: string;
  warGoal: WarGoalId;
  startTick: number;
  readyTick: number;
}

export type MilitaryDoctrineId = 'line_breaker' | 'siege_attrition' | 'deep_raid' | 'balanced_command';

export interface MilitaryDoctrine {
  id: MilitaryDoctrineId;
  name: string;
  preferredPosture: FrontPostureId;
  preferredTasks: readonly FrontTask[];
  techTags: readonly string[];
}

/** How a computer nation builds and feeds its army. */
export interface AIMilitaryProfile {
  /** 20 to 100. */
  organization: number;
  doctrine: MilitaryDoctrineId;
  techLevel: number;
  techTags: string[];
  forcePool: { targetCorps: number; reserveRatio: number; readyUnits: number; activeCorps: number };
  corpsTemplates: unknown[];
  logistics: { throughput: number; flexibility: number; supplyDiscipline: number };
  frontPlans: Record<string, unknown>;
  /** Share of the output spent on the army. */
  budgetShare: number;
  stockpile: PerResource;
  fieldedPower?: number;
  _lastCorpsCreatedDay?: number;
}

// The player's strikes, and raids on the player

export type MilitaryActionId = 'raid' | 'assault' | 'siege' | 'naval_raid' | 'scorched_earth';

export interface ActionLoot {
  /** Share of the enemy's wealth that bounds the amount. */
  enemyPercent: number;
  /** The least amount. */
  baseMin: number;
}

/** A war action that the army outside corps fights at once. */
export interface MilitaryAction {
  id: MilitaryActionId;
  name: string;
  desc: string;
  difficulty: '易' | '中' | '难';
  /** Share of the enemy's army that meets the strike. */
  deploymentRatio: { min: number; max: number };
  cooldownDays: number;
  lootConfig: PerResource<ActionLoot>;
  /** Added to the soldiers' influence. */
  influence: { win: number; lose: number };
  winScore: number;
  loseScore: number;
  /** Silver destroyed for every soldier that the enemy loses. */
  wealthDamage: number;
}

/** A battle as the player reads of it; "our" is always the player. */
export interface BattleResult {
  id?: string;
  victory: boolean;
  actionType?: MilitaryActionId;
  actionName?: string;
  missionName: string;
  missionDesc: string;
  missionDifficulty?: string;
  nationName: string;
  ourPower: number;
  enemyPower: number;
  powerRatio: number;
  /** The player's share of all power, in percent. */
  score: number;
  losses: Army;
  enemyLosses: Army;
  attackerLosses?: Army;
  defenderLosses?: Army;
  attackerArmy: Army;
  defenderArmy: Army;
  isPlayerAttacker: boolean;
  resourcesGained: PerResource;
  attackerAllCavalry?: boolean;
  attackerTotalUnits?: number;
  isRaid?: boolean;
  foodLoss?: number;
  silverLoss?: number;
  woodLoss?: number;
  popLoss?: number;
  description: string;
}

export interface BattleNotification {
  id: string;
  result: BattleResult;
  /** Wall clock, in milliseconds. */
  timestamp: number;
}

// What the day's log lines carry to the loop, as JSON behind their mark

/** A raid on the player; he is the defender. */
export interface RaidEventPayload {
  nationName: string;
  /** The player beat the raiders off. */
  victory: boolean;
  attackerArmy: Army;
  defenderArmy: Army;
  attackerLosses: Army;
  defenderLosses: Army;
  foodLoss: number;
  silverLoss: number;
  /** Rebels burn nothing. */
  woodLoss?: number;
  popLoss: number;
  ourPower: number;
  enemyPower: number;
  /** Absent when nobody met the raiders of a nation. */
  battleReport?: string[];
  actionType: MilitaryActionId;
  actionName: string;
}

export interface RebelDemandPayload {
  nationId: string;
  nationName: string;
  rebellionStratum?: StratumId;
  coalitionStrata: StratumId[];
  warScore: number;
  /** How far the rebels are ahead. */
  warAdvantage: number;
  primaryDemandType: 'reform' | 'concession' | 'massacre';
  massacreAmount: number;
  reformAmount: number;
  subsidyTotalAmount: number;
  subsidyDailyAmount: number;
}

export interface SurrenderDemandPayload {
  nationId: string;
  nationName: string;
  warScore: number;
  demandType: 'tribute' | 'open_market' | 'territory';
  /** Silver, days or people. */
  demandAmount: number;
}

export interface MercyPeacePayload {
  nationId: string;
  nationName: string;
  warScore: number;
  warDuration: number;
  playerPopulation: number;
  playerWealth: number;
}

export interface WarDeclarationPayload {
  nationId: string;
  nationName: string;
  /** Absent: out of hostility. */
  reason?: 'wealth' | 'vassal_protection';
  vassalId?: string;
  vassalName?: string;
}

export interface AllyAttackedPayload {
  allyId: string;
  allyName: string;
  attackerId: string;
  attackerName: string;
  /** The ally is the one who attacks. */
  isOffensiveWar?: boolean;
  currentPlayerWars: number;
}
