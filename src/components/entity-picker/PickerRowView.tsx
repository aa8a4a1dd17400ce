/*
 * Draws one picker row, or one grid cell, as a pressable with an optional checkbox, a title, a
 * subtitle and extra content at the right. It holds no state: the checked mark comes from the row
 * and a press goes to the caller, who also supplies the outer style.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { formatPhone } from '@client/base/util/appUtils';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { PickerRow } from './pickerRow';

interface PickerRowViewProps {
  row: PickerRow;
  /**
   * 'customer' formats the phone number at the end of the title, 'unit' centres the title for a
   * grid cell, and without a type the title is shown as it is.
   */
  type?: 'customer' | 'unit';
  canMultiple?: boolean;
  onPress?(): void;
  style: StyleProp<ViewStyle>;
  /** Rendered at the right end. */
  children?: ReactNode;
}

/** A customer's title ends in "," and the phone number; the name may contain commas too. The number never wraps. */
const withFormattedPhone = (title: string) =>
  title.replace(/,(\d{7,})$/, (_, phone: string) => `, ${formatPhone(phone).replaceAll(' ', '\u00a0')}`);

export function PickerRowView({ row, type, canMultiple, onPress, style, children }: PickerRowViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Only a final comma followed by at least seven digits counts as a phone number. In
  // "Miller,Sons,5550123" just the last part is formatted, while "Miller,12345" stays unchanged.
  const title = type === 'customer' ? withFormattedPhone(row.title) : row.title;
  // An empty id marks the "none" row, which shows a translated word in place of its empty title.
  // Otherwise a prefix "A" and a title "B" give "A,B", and a missing prefix leaves no stray comma.
  // The pressed background appears only if there is a handler.
  return (
    <Pressable
      role={canMultiple ? 'checkbox' : 'button'}
      aria-checked={canMultiple ? Boolean(row.checked) : undefined}
      style={({ pressed }) => [style, pressed && onPress && styles.pressed]}
      onPress={onPress}
    >
      {canMultiple && <CheckBox checked={row.checked} style={styles.checkBox} />}
      <EText
        numberOfLines={2}
        style={[
          styles.title,
          type === 'unit' ? styles.inCell : styles.inRow,
          !row.id && styles.none,
          row.checked && styles.checked,
        ]}
      >
        {row.id ? [row.prefixTitle, title].filter(Boolean).join(',') : t('none')}
      </EText>
      {row.subTitle ? (
        <EText numberOfLines={1} style={styles.subTitle}>
          {row.subTitle}
        </EText>
      ) : null}
      {children}
    </Pressable>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    pressed: { backgroundColor: colors.primaryGroupBackgroundColor },
    checkBox: { marginRight: 10 },
    title: { fontSize: 15, color: colors.primaryInfoColor },
    inRow: { flex: 1, paddingVertical: 6 },
    inCell: { textAlign: 'center' },
    none: { color: colors.secondaryInfoColor },
    checked: { color: colors.navKeyInfoColor },
    subTitle: {
      maxWidth: '40%',
      marginHorizontal: 8,
      textAlign: 'right',
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
  });
