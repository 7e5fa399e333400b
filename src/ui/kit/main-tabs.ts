import type { IconName } from './icon-map';

export interface MainTab {
  label: string;
  icon: IconName;
  /** The two stops of a gradient; its direction is up to the place that draws it. */
  color: string;
  glow: string;
  text: string;
  border: string;
}

/** The main views, in the order of the tab bar. */
export const MAIN_TABS = {
  build: {
    label: '建设',
    icon: 'Hammer',
    color: 'from-amber-500 to-yellow-400',
    glow: 'shadow-amber-500/40',
    text: 'text-amber-300',
    border: 'border-amber-400/50',
  },
  military: {
    label: '军事',
    icon: 'Swords',
    color: 'from-red-500 to-rose-400',
    glow: 'shadow-red-500/40',
    text: 'text-red-300',
    border: 'border-red-400/50',
  },
  tech: {
    label: '知识',
    icon: 'Cpu',
    color: 'from-cyan-500 to-blue-400',
    glow: 'shadow-cyan-500/40',
    text: 'text-cyan-300',
    border: 'border-cyan-400/50',
  },
  politics: {
    label: '行政',
    icon: 'Gavel',
    color: 'from-purple-500 to-violet-400',
    glow: 'shadow-purple-500/40',
    text: 'text-purple-300',
    border: 'border-purple-400/50',
  },
  diplo: {
    label: '外交',
    icon: 'Globe',
    color: 'from-emerald-500 to-green-400',
    glow: 'shadow-emerald-500/40',
    text: 'text-emerald-300',
    border: 'border-emerald-400/50',
  },
} as const satisfies Record<string, MainTab>;

export type MainTabId = keyof typeof MAIN_TABS;
