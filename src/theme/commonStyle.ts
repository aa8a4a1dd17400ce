import { palettes } from '@client/base/theme/palettes';

const { orangeColor, greenColor } = palettes.default;

/** Colours that stay the same in every mode. */
export const CommonStyle = {
  /** Verification tags: some of the bill is verified, all of it is. */
  tag_color: { partial: orangeColor, finish: greenColor },
};
