/*
 * Names a font level for display, looking the texts up on each call so that they follow the
 * current language.
 */
import { i18n } from '@client/base/i18n/i18n';
import { FontScaleLevel } from '@client/base/theme/fontScale';

export function convertFontScaleToName(level: FontScaleLevel): string | undefined {
  return {
    [FontScaleLevel.Standard]: i18n.t('_setting.fontScaleStandard'),
    [FontScaleLevel.Big]: i18n.t('_setting.fontScaleBig'),
    [FontScaleLevel.Huge]: i18n.t('_setting.fontScaleHuge'),
  }[level];
}
