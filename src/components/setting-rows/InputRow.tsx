/*
 * Lays out a labelled text input as the children of a `SettingRow`, so the input takes the place
 * of the arrow. The label also serves as the accessibility name and fills in the placeholder.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import type { TextInputProps } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { SettingRow } from './SettingRow';
import { settingScreenStyles } from './settingScreenStyles';

/** A label with a text input. */
export function InputRow({ label, ...input }: TextInputProps & { label: string }) {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const { colors } = useTheme();
  // The caller's props are spread last, so a `placeholder` or `style` passed in replaces the
  // default here instead of merging with it.
  return (
    <SettingRow label={label}>
      <ETextInput
        aria-label={label}
        placeholder={t('inputOne', { name: label })}
        placeholderTextColor={colors.placeholderColor}
        style={[styles.input, { textAlign: 'right' }]}
        {...input}
      />
    </SettingRow>
  );
}
