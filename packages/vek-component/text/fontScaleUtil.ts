import { numberWithFontScale } from '@client/base/theme/fontScale';
import { GlobalData } from '../provider/GlobalData';
import { textLevelOf } from './textScale';

export const fontScaleUtil = {
  /** The size at the user's font size, for style sheets and small pictures that stand beside texts. */
  withSettingsFont(size: number): number {
    const level = textLevelOf(GlobalData.provider);
    return level === null ? size : numberWithFontScale(level, size);
  },
};
