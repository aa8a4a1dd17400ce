/*
 * Draws a titled text input as a cell of a form, in one of two layouts chosen by multiline: the
 * title beside the field, or above a taller one. The parent owns the value and gets each typed
 * text through onChangeText. RangeInputCell builds its row of two fields from the same style
 * factory.
 */
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface InputCellProps {
  title: string;
  placeholder?: string;
  value: string;
  onChangeText(text: string): void;
  /** The title stands above a field of several lines. */
  multiline?: boolean;
  /** False hides the line under the cell. */
  showSeparate?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * The rest gathers value, placeholder and onChangeText. A prop that is added to the interface and
 * not taken out here goes straight to the input.
 */
export function InputCell({ title, multiline, showSeparate = true, style, ...input }: InputCellProps) {
  const styles = useKitStyles(getCellStyles);
  return (
    <View style={[multiline ? styles.tall : styles.row, showSeparate && styles.line, style]}>
      <EText style={styles.title}>{title}</EText>
      <ETextInput
        {...input}
        aria-label={title}
        multiline={multiline}
        style={multiline ? styles.text : styles.input}
      />
    </View>
  );
}

/**
 * The styles row, line and title serve both this cell and RangeInputCell, so a change to them
 * shows in both. subTitle, bounds and bound are used by the range cell alone. The minWidth of 0
 * lets the field shrink beside a long title.
 */
export const getCellStyles = ({ colors, fonts, space }: KitTheme) =>
  StyleSheet.create({
    row: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      marginHorizontal: space.hSpacingSm,
    },
    tall: { gap: 4, paddingTop: 12, paddingBottom: 14, marginHorizontal: space.hSpacingSm },
    line: { borderBottomWidth: StyleSheet.hairlineWidth, borderColor: colors.divideLineColor },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    subTitle: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    input: {
      flex: 1,
      minWidth: 0,
      minHeight: 44,
      textAlign: 'right',
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
    },
    text: {
      height: 88,
      textAlignVertical: 'top',
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
    },
    bounds: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 8 },
    bound: {
      minWidth: 72,
      maxWidth: 110,
      minHeight: 44,
      textAlign: 'center',
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
    },
  });
