/*
 * Draws a mark and a label as one pressable radio option. It knows nothing of its sibling choices,
 * so the host has to pass `checked` to one of them at a time and move it on `onPress`.
 */
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface ChoiceMarkProps {
  label: string;
  checked: boolean;
  /** Fills a list row, with the mark at its right edge. */
  isRow?: boolean;
  onPress(): void;
}

/** One of several choices that exclude each other. */
export function ChoiceMark({ label, checked, isRow, onPress }: ChoiceMarkProps) {
  const styles = useStyles(getStyles);
  return (
    <Pressable
      role="radio"
      aria-checked={checked}
      style={[styles.choice, isRow && styles.row]}
      onPress={onPress}
    >
      <CheckBox checked={checked} />
      <EText style={styles.label}>{label}</EText>
    </Pressable>
  );
}

/**
 * The mark is the first child, so `row-reverse` is what brings it to the right edge. `row` follows
 * `choice` in the style array, and its height and direction therefore win.
 */
const getStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    choice: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    row: {
      minHeight: list.listHeightMd,
      flexDirection: 'row-reverse',
      justifyContent: 'space-between',
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    label: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
