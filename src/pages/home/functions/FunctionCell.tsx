import { unbrokenSize } from '@client/base/theme/fitText';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode, Ref } from 'react';
import { type DimensionValue, Pressable, type PressableProps, StyleSheet, type View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

const USUAL_IN_ROW = 4;
const LEAST_WIDTH = 120;
/** The page edges and the card's padding. */
const ROW_INSET = 40;
const CELL_PADDING = 2;
const SMALLEST = 11;

export interface CellLayout {
  width: DimensionValue;
  fontSize: number;
}

/**
 * Four cells per row on a phone and more on a pad, with one font size at which no name breaks inside a word. On a small
 * phone long words get three cells per row.
 */
export function useCellLayout(
  names: string[],
  options: { columns?: number; width?: number } = {},
): CellLayout & { fits: boolean } {
  const { fonts, fontScaleFactor } = useTheme();
  const window = useWindowDimensions();
  const { width = window.width } = options;
  const sizeIn = (count: number) => {
    const room = (width - ROW_INSET) / count - 2 * CELL_PADDING;
    return unbrokenSize(names, room, [fonts.sizeAssist, SMALLEST], fontScaleFactor);
  };
  const usual = Math.max(USUAL_IN_ROW, Math.floor(width / LEAST_WIDTH));
  const columns = options.columns ?? (sizeIn(usual) ? usual : usual - 1);
  const fontSize = sizeIn(columns);
  return { width: `${100 / columns}%`, fontSize: fontSize ?? SMALLEST, fits: fontSize !== undefined };
}

interface FunctionCellProps extends CellLayout, Omit<PressableProps, 'style'> {
  name: string;
  /** The icon. */
  children: ReactNode;
  ref?: Ref<View>;
}

/** A button with an icon above a name. */
export function FunctionCell({ name, width, fontSize, children, ...props }: FunctionCellProps) {
  const styles = useStyles(getStyles);
  return (
    <Pressable
      role="button"
      {...props}
      style={({ pressed }) => [styles.cell, { width }, pressed && styles.pressed]}
    >
      {children}
      <EText disableScale numberOfLines={3} style={[styles.name, { fontSize }]}>
        {name}
      </EText>
    </Pressable>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    cell: { alignItems: 'center', gap: 6, paddingVertical: 10, paddingHorizontal: CELL_PADDING },
    pressed: { opacity: 0.6 },
    name: { textAlign: 'center', color: colors.primaryInfoColor },
  });
