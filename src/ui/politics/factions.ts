import type { Spectrum } from '../../government/records';

interface Faction {
  label: string;
  icon: string;
  text: string;
  /** Around a card. */
  border: string;
  chip: string;
  /** The policy that the faction opens while it dominates the cabinet. */
  policy: string;
}

/** The three sides on which officials stand, as the player sees them. */
export const FACTIONS: Readonly<Record<Spectrum, Faction>> = {
  left: {
    label: '左派',
    icon: 'Users',
    text: 'text-red-300',
    border: 'border-red-400/40!',
    chip: 'border-red-400/40! bg-red-400/15! text-red-300!',
    policy: '计划经济',
  },
  center: {
    label: '建制派',
    icon: 'Scale',
    text: 'text-blue-300',
    border: 'border-blue-400/40!',
    chip: 'border-blue-400/40! bg-blue-400/15! text-blue-300!',
    policy: '改良法令',
  },
  right: {
    label: '右派',
    icon: 'TrendingUp',
    text: 'text-amber-300',
    border: 'border-amber-400/40!',
    chip: 'border-amber-400/40! bg-amber-400/15! text-amber-300!',
    policy: '自由市场',
  },
};
