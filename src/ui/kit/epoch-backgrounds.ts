import { byStem, findPicture } from './picture-files';

const BACKGROUND_IMAGES = byStem(
  import.meta.glob<string>('../../assets/images/backgrounds/*.webp', {
    eager: true,
    import: 'default',
    query: '?url&no-inline',
  }),
);

/** The enlightenment has a picture outside the numbering, so later eras use the number below their own. */
const EPOCH_BACKGROUNDS = [
  'bg_era_0_stone',
  'bg_era_1_bronze',
  'bg_era_2_classical',
  'bg_era_3_feudal',
  'bg_era_4_exploration',
  'bg_enlightenment',
  'bg_era_5_steam',
  'bg_era_6_electric',
  'bg_era_7_atomic',
  'bg_era_8_information',
];

export const getEpochBackground = (epoch: number): string | undefined =>
  findPicture(BACKGROUND_IMAGES, EPOCH_BACKGROUNDS[epoch] ?? 'bg_era_0_stone');
