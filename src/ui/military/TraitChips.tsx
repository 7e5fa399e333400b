import { getGeneralTraitRecords } from '../../war/generals';
import { Badge } from '../kit/Badge';

/** What a general is good at. */
export const TraitChips = ({ traits }: { traits: readonly string[] }) =>
  getGeneralTraitRecords(traits).map(({ id, name, desc }) => (
    <Badge key={id} variant="primary" className="font-normal!">
      <b>{name}</b>
      {desc}
    </Badge>
  ));
