/*
 * Turns the list of possible actions towards a nation into buttons. `listNationActions` decides
 * which appear and how they look, while this component supplies what a press does.
 */
import { useGameActions } from '../../actions/use-game-actions';
import { DiplomaticActionButton } from './DiplomaticActionButton';
import { listNationActions, type NationActionId } from './nation-actions';
import type { NationViewProps } from './nation-view';

export function NationActions({ nation, game, onOpen }: NationViewProps) {
  const { handleDiplomaticAction } = useGameActions();
  // Gift, insult and peace act at once, while the other three only open a dialog. The `Record`
  // type makes the compiler demand a handler for each action id.
  const take: Record<NationActionId, () => void> = {
    gift: () => handleDiplomaticAction(nation.id, 'gift'),
    negotiate: () => onOpen('negotiation'),
    insult: () => handleDiplomaticAction(nation.id, 'insult'),
    provoke: () => onOpen('provoke'),
    peace: () => handleDiplomaticAction(nation.id, 'peace'),
    war: () => onOpen('war'),
  };
  return (
    <div className="grid gap-2 @md:grid-cols-2 @3xl:grid-cols-3">
      {listNationActions(game, nation).map(({ id, ...action }) => (
        <DiplomaticActionButton key={id} {...action} onClick={take[id]} />
      ))}
    </div>
  );
}
