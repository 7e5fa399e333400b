import { byStem, fileStem, findPicture } from './picture-files';

export const BACKGROUND_IMAGES = byStem(
  import.meta.glob<string>('../../assets/images/backgrounds/*.webp', {
    eager: true,
    import: 'default',
    query: '?url&no-inline',
  }),
);

/** The enlightenment has a picture outside the numbering, so later eras use the number below their own. */
const EPOCH_BACKGROUND_FILES: readonly string[] = [
  'bg_era_0_stone.webp',
  'bg_era_1_bronze.webp',
  'bg_era_2_classical.webp',
  'bg_era_3_feudal.webp',
  'bg_era_4_exploration.webp',
  'bg_enlightenment.webp',
  'bg_era_5_steam.webp',
  'bg_era_6_electric.webp',
  'bg_era_7_atomic.webp',
  'bg_era_8_information.webp',
];

export const getBackgroundImage = (stem: string): string | undefined => findPicture(BACKGROUND_IMAGES, stem);

export function getEpochBackground(epoch: number): string | undefined {
  return getBackgroundImage(fileStem(EPOCH_BACKGROUND_FILES[epoch] ?? 'bg_era_0_stone.webp'));
}
