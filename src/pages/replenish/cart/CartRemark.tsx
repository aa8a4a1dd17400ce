/*
 * Shows a label and a text input for one provider's remark. The input is controlled: its text
 * comes from `value`, and each edit goes out through `onChange`, so the remark doesn't depend on
 * this row staying mounted.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface CartRemarkProps {
  value: string;
  /**
   * Gets the whole new text, not the difference. The cart page stores it as `rem` of the section.
   */
  onChange(text: string): void;
}

/** The remark on the order of one provider. */
export function CartRemark({ value, onChange }: CartRemarkProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={styles.row}>
      <EText style={styles.label}>{t('note')}</EText>
      <ETextInput
        value={value}
        placeholder={t('addCartNote')}
        accessibilityLabel={t('note')}
        style={styles.input}
        onChangeText={onChange}
      />
    </View>
  );
}

/**
 * With `flex: 1` and `minWidth: 0`, the input takes just the room that the label leaves.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    label: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    input: { flex: 1, minWidth: 0, minHeight: 44, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
