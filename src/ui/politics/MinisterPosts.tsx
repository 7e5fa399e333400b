/*
 * Draws a card for each ministerial post, where the player appoints, replaces or dismisses its
 * head. It keeps no state of its own: the select and buttons call game actions, and the outcome
 * comes back through the props. Officials are prepared once for all cards, and the set of those
 * already in office keeps one person from being picked for a second post.
 */
import { useGameActions } from '../../actions/use-game-actions';
import { AUTO_EXPANSION_MINISTER_ROLES, MINISTER_ROLES, MINISTER_TITLES } from '../../government/officials/ministers';
import type { MinisterAssignments, MinisterPost, Official } from '../../government/records';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { Select } from '../kit/Select';
import { Switch } from '../kit/Switch';
import { describeMinisterBonus, describePost } from './minister-posts';
import { describeStats } from './official-stats';

interface MinisterPostsProps {
  officials: readonly Official[];
  assignments: Partial<MinisterAssignments>;
  /**
   * A post without an entry counts as switched on, so only an explicit false turns the switch off.
   */
  autoExpansion: Partial<Record<MinisterPost, boolean>>;
}

/**
 * The cast widens the element type, since includes on a list of narrower roles would not accept
 * just any post. It changes nothing at run time.
 */
const hasBuilders = (post: MinisterPost): boolean => (AUTO_EXPANSION_MINISTER_ROLES as MinisterPost[]).includes(post);

/** Who heads which department, and what that brings. */
export function MinisterPosts({ officials, assignments, autoExpansion }: MinisterPostsProps) {
  const { assignMinister, clearMinisterRole, toggleMinisterAutoExpansion } = useGameActions();
  // The stats text is worked out once per official, because it is used in the options of every
  // post and again below the select for the one in office.
  const people = officials.map((official) => ({ official, id: official.id, stats: describeStats(official) }));
  // A vacant post may add an empty value to the set, which does no harm, as the set is only asked
  // about ids of officials.
  const busy = new Set(Object.values(assignments));
  return (
    <div className="grid grid-cols-[repeat(auto-fill,minmax(13rem,1fr))] gap-2">
      {MINISTER_ROLES.map((post) => {
        // Undefined both when the post is vacant and when the assigned id is not among the
        // officials. In either case the card shows the post as open, with its description in place
        // of the bonus.
        const minister = people.find(({ id }) => id === assignments[post]);
        const title = MINISTER_TITLES[post];
        // Someone who heads one post is disabled in the select of every other, but stays
        // selectable in that of their own, so the current value is never a disabled option. The
        // entry with the empty id stands for nobody, and picking it clears the post just as the
        // button does. The switch for automatic expansion needs both a minister in office and a
        // post that has builders.
        return (
          <Card key={post} variant="flat" padding="sm" className="flex flex-col gap-2">
            <div className="flex min-h-8 items-center justify-between gap-2">
              <h4 className="font-display text-sm font-semibold text-parchment">{title}</h4>
              {minister && (
                <Button size="xs" variant="ghost" onClick={() => clearMinisterRole(post)}>
                  撤换
                </Button>
              )}
            </div>
            <Select
              label={title}
              value={minister?.id ?? ''}
              options={[
                { id: '', label: '未任命' },
                ...people.map(({ id, official, stats }) => ({
                  id,
                  label: `${official.name} (${stats})`,
                  disabled: id !== minister?.id && busy.has(id),
                })),
              ]}
              onChange={(id) => (id ? assignMinister(post, id) : clearMinisterRole(post))}
            />
            {!minister && <p className="text-xs text-caption">{describePost(post)}</p>}
            {minister && (
              <p className="flex flex-wrap gap-x-3 text-xs text-gain">
                {/* A narrow field cuts off what stands behind the name. */}
                <span className="text-caption">{minister.stats}</span>
                {describeMinisterBonus(post, minister.official)}
              </p>
            )}
            {minister && hasBuilders(post) && (
              <Switch
                label="允许自动扩建"
                checked={autoExpansion[post] ?? true}
                onChange={(isOn) => toggleMinisterAutoExpansion(post, isOn)}
              />
            )}
          </Card>
        );
      })}
    </div>
  );
}
