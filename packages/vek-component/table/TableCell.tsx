/*
 * Lays out the content of one table cell, for body and header alike. Plain text gets the table's
 * font, colour and a limit of two lines, which the caller's text props can override. Other content
 * is rendered as it is, so `textStyle` and the text props have no effect on it.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextProps, View, type ViewStyle } from 'react-native';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import { type Align, CELL_PADDING } from './tableLayout';

export interface TableCellProps extends Pick<TextProps, 'numberOfLines' | 'ellipsizeMode'> {
  align?: Align;
  style?: StyleProp<ViewStyle>;
  textStyle?: TextProps['style'];
  /** A string or a number is set in the table's text style. */
  children?: ReactNode;
}

/**
 * Places the content as a block. Text also needs `textAlign`, which aligns the lines inside that
 * block when it wraps.
 */
const ITEMS = { left: 'flex-start', center: 'center', right: 'flex-end' } as const;

/** Fills its place in a row, and aligns its content. */
export function TableCell({ align = 'left', style, textStyle, children, ...text }: TableCellProps) {
  const styles = useKitStyles(getStyles);
  // 0 counts as text here, so it is shown like other figures.
  const isText = typeof children === 'string' || typeof children === 'number';
  return (
    <View style={[styles.cell, { alignItems: ITEMS[align] }, style]}>
      {isText ? (
        <EText numberOfLines={2} {...text} style={[styles.text, { textAlign: align }, textStyle]}>
          {children}
        </EText>
      ) : (
        children
      )}
    </View>
  );
}

const getStyles = ({ colors, fonts }: KitTheme) =>
  StyleSheet.create({
    cell: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: CELL_PADDING },
    text: {
      maxWidth: '100%',
      fontSize: fonts.sizeAssist,
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
  });
