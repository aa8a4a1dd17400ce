/*
 * Draws a labelled check box and a bar that holds one with room for further controls. Neither
 * keeps the checked state: a press reports the opposite of the `checked` prop, and the mark moves
 * once the owner passes the new value back.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import type { PropsWithChildren } from 'react';
import { Pressable, type Role, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface CheckProps {
  checked: boolean;
  /**
   * Receives the wanted state: with `checked` false, a press passes true.
   */
  onChange(checked: boolean): void;
}

/** A check box with its label. `name` replaces the label for screen readers. */
export function LabelledCheck({
  label,
  name,
  role = 'checkbox',
  checked,
  onChange,
}: CheckProps & { label: string; name?: string; role?: Role }) {
  const styles = useStyles(getStyles);
  // The whole row takes the press, so the role and the checked state sit here and not on the box,
  // which gets no handler.
  return (
    <Pressable
      role={role}
      aria-checked={checked}
      aria-label={name}
      style={styles.check}
      onPress={() => onChange(!checked)}
    >
      <CheckBox checked={checked} />
      <EText style={styles.label}>{label}</EText>
    </Pressable>
  );
}

/** The bar above a dictionary that also lists its disabled entries. Children stand at its right edge. */
export function ShowDisabledRow({ children, ...check }: PropsWithChildren<CheckProps>) {
  const { t } = useTranslation();
  return (
    <View style={useStyles(getStyles).bar}>
      <LabelledCheck role="switch" label={t('_dictionary.showDisabled')} {...check} />
      {children}
    </View>
  );
}

/**
 * `flexShrink` on the check and on its label lets a long translation give way to the children at
 * the right edge.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    bar: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      gap: 12,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    check: { minHeight: 44, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
    label: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
