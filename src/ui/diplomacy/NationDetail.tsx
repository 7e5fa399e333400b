/*
 * Draws the detail pane for one foreign nation: a summary card, a row of tabs and the view of the
 * chosen tab. The chosen tab id is the only state held here, and a table pairs each id with the
 * component to show. Every view receives the same props, so nation and game flow down unchanged.
 * The overview and trade views are put together here from smaller sections, while the other two
 * are imported whole.
 */
import { type ComponentType, useState } from 'react';
import { getEffectiveRelation, getRelationLabel } from '../../world/diplomacy/relations';
import { Badge } from '../kit/Badge';
import { Card } from '../kit/Card';
import { Disclosure } from '../kit/Disclosure';
import { Icon, type IconProps } from '../kit/Icon';
import { LabelValueRow } from '../kit/LabelValueRow';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { classNames, TONES } from '../kit/styles';
import { Tabs } from '../kit/Tabs';
import { estimateArmy } from './fogged-military';
import { MerchantAssignmentControl } from './MerchantAssignmentControl';
import { NationActions } from './NationActions';
import { NationBuildingsSection } from './NationBuildingsSection';
import { NationFlag, paintNation } from './NationFlag';
import { NationForeignInvestments, NationOverseasInvestments } from './NationInvestments';
import { NationOrganizationsSection } from './NationOrganizationsSection';
import { NationOverviewSection } from './NationOverviewSection';
import { NationPriceTable } from './NationPriceTable';
import { NationTradeSection } from './NationTradeSection';
import { NationTreatiesSection } from './NationTreatiesSection';
import { NationWarsSection } from './NationWarsSection';
import { describeNationFigures, listNationAssets } from './nation-figures';
import { HOSTILE_UP_TO } from './nation-list';
import type { NationViewProps } from './nation-view';
import { VassalTab } from './VassalTab';

/**
 * One entry serves both the tab strip and the lookup of the view, so a tab's name and its content
 * stay together. View has to manage with plain NationViewProps, as nothing specific to a tab is
 * passed to it.
 */
interface DetailTab {
  id: string;
  label: string;
  icon: IconProps['name'];
  View: ComponentType<NationViewProps>;
}

/**
 * Overview and Trade are function declarations further down, and hoisting makes them usable here
 * while the module is still loading. As const arrow functions they would make this table throw on
 * load.
 */
const DETAIL_TABS: readonly DetailTab[] = [
  { id: 'overview', label: '国家概览', icon: 'BookOpen', View: Overview },
  { id: 'actions', label: '外交行动', icon: 'Handshake', View: NationActions },
  { id: 'trade', label: '贸易与投资', icon: 'Ship', View: Trade },
  { id: 'vassal', label: '附庸管理', icon: 'Crown', View: VassalTab },
];

/** One foreign nation. Choosing another one keeps the tab. */
export function NationDetail(props: NationViewProps) {
  // Starts on an id that DETAIL_TABS contains. The state sits above the keyed view, so remounting
  // that view does not reset it.
  const [tabId, setTabId] = useState('overview');
  // An id without an entry in the table falls back to Overview, so there is always a component to
  // render.
  const View = DETAIL_TABS.find(({ id }) => id === tabId)?.View ?? Overview;
  return (
    <div className="flex flex-col gap-3">
      <Header {...props} />
      <Tabs
        tabs={DETAIL_TABS}
        activeTab={tabId}
        onChange={setTabId}
        // On a phone four names fill the row.
        className="@max-lg:gap-0 @max-lg:[&_svg]:hidden @max-lg:[&>button]:px-0.5"
      />
      {/* What was asked or begun for one nation must not carry over to the next. */}
      <View key={props.nation.id} {...props} />
    </div>
  );
}

/**
 * Stands outside the keyed view, so a change of nation updates this card in place instead of
 * mounting a new one. Its figures are derived from the props on each render.
 */
function Header({ nation, game }: NationViewProps) {
  // The badge and the posture tile both read this effective relation, not the raw nation.relation,
  // so they speak of the same number.
  const relation = getEffectiveRelation(nation.relation, nation);
  const { population, output, treasury, worth } = describeNationFigures(nation);
  const military = estimateArmy(nation, game);
  // Tested from the top: 50 and above smiles, then anything up to and including HOSTILE_UP_TO
  // frowns, and the rest is neutral. The comparison takes the unrounded relation, while the badge
  // prints it rounded. "as const" keeps icon name and variant as literal types instead of widening
  // them to string.
  const [face, variant] =
    relation >= 50
      ? (['Smile', 'success'] as const)
      : relation <= HOSTILE_UP_TO
        ? (['Frown', 'danger'] as const)
        : (['Meh', 'default'] as const);
  // The posture tile has bounds of its own, both exclusive: above 60 is friendly, below 40 is
  // wary, and 40 to 60 is neutral. A relation of 55 therefore gets the smiling badge together with
  // a neutral posture.
  return (
    <Card variant="epic" padding="sm" className="flex flex-col gap-3">
      <div className="flex flex-wrap items-center gap-2">
        <span
          {...paintNation(
            nation.color,
            'flex size-11 shrink-0 items-center justify-center rounded-lg border border-current/55 bg-current/18',
          )}
        >
          <NationFlag nation={nation} size={24} />
        </span>
        <h2 className="mr-1 font-display text-lg font-bold text-gold-bright">{nation.name}</h2>
        <Badge variant={variant} icon={<Icon name={face} size={14} />}>
          {`${getRelationLabel(relation)} (${Math.round(relation)})`}
        </Badge>
        {nation.type && <Badge>{nation.type}</Badge>}
        {nation.isAtWar && (
          <Badge variant="danger" className="animate-pulse">
            战争状态
          </Badge>
        )}
      </div>
      <div className="grid grid-cols-2 gap-2 @md:grid-cols-3 @5xl:grid-cols-6">
        <StatTile icon="Users" {...population} />
        <StatTile icon="Factory" {...output} />
        <StatTile icon="Landmark" {...treasury} />
        <StatTile icon="Coins" {...worth} />
        {/* A range: two figures share the room of one. */}
        <StatTile
          icon="Swords"
          label="军力评估"
          value={military.label}
          valueClass={classNames('text-sm/7!', TONES[military.tone])}
        />
        <StatTile icon="Crown" label="外交姿态" value={relation > 60 ? '友善' : relation < 40 ? '提防' : '中立'} />
      </div>
      <Disclosure title="📊 资产明细">
        <div className="flex flex-col gap-1 text-xs">
          {listNationAssets(nation).map(({ label, value }) => (
            <LabelValueRow key={label} label={label} value={value} />
          ))}
        </div>
      </Disclosure>
    </Card>
  );
}

/**
 * A missing or empty description leaves out the quote block. The organizations section takes the
 * bare list, so it is unwrapped from game here.
 */
function Overview({ nation, game }: NationViewProps) {
  return (
    <div className="flex flex-col gap-3">
      {nation.desc && (
        <blockquote className="flex gap-2 px-1 text-sm text-parchment-dim">
          <Icon name="Quote" size={16} className="mt-0.5 shrink-0 text-gold/60" />
          {`“${nation.desc}”`}
        </blockquote>
      )}
      <NationTradeSection nation={nation} game={game} />
      <NationBuildingsSection nation={nation} game={game} />
      <NationOverviewSection nation={nation} game={game} />
      <NationWarsSection nation={nation} game={game} />
      <NationOrganizationsSection nation={nation} organizations={game.diplomacyOrganizations.organizations} />
      <NationTreatiesSection nation={nation} game={game} />
    </div>
  );
}

/**
 * Shows investments in both directions, then merchants and prices. Managing investments does not
 * happen in this tab: the button asks for the 'investments' view through onOpen.
 */
function Trade({ nation, game, onOpen }: NationViewProps) {
  return (
    <div className="flex flex-col gap-3">
      <NationOverseasInvestments nation={nation} game={game} onManage={() => onOpen('investments')} />
      <NationForeignInvestments nation={nation} game={game} />
      <MerchantAssignmentControl nation={nation} />
      <SectionBox title="详细市场行情" icon="Ship" aside={`本地价格 vs ${nation.name}价格`}>
        <NationPriceTable nation={nation} game={game} />
      </SectionBox>
    </div>
  );
}
