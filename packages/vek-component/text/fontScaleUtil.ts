import { numberWithFontScale } from '@client/base/theme/fontScale';
import { GlobalData } from '../provider/GlobalData';
import { textLevelOf } from './textScale';

export const fontScaleUtil = {
  /** Scales a size by the user's font size, for style sheets and icons next to text. */
  withSettingsFont(size: number): number {
    const level = textLevelOf(GlobalData.provider);
    return level === null ? size : numberWithFontScale(level, size);
  },
};
