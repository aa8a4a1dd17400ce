/*
 * Shows the counting state of a style as a small tag, with a translated text. Green stands for
 * checked and orange for unchecked, both taken from the theme.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useTheme } from '@client/base/theme/theme';
import type { StyleProp, ViewStyle } from 'react-native';
import { Tag } from '../controls/Tag';

interface CheckTagProps {
  /** "check": all lines of the style are counted. */
  checkStatus: 'check' | 'uncheck';
  style?: StyleProp<ViewStyle>;
}

export function CheckTag({ checkStatus, style }: CheckTagProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Any value other than "check" is shown as unchecked.
  const isChecked = checkStatus === 'check';
  return (
    <Tag
      size="small"
      title={isChecked ? t('checkedStatus') : t('unchecked')}
      color={isChecked ? colors.greenColor : colors.orangeColor}
      style={style}
    />
  );
}
