import { StyleSheet, type ViewStyle } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';

const TINT = 0.14;

function channels(color: string): number[] | undefined {
  const hex = /^#(?:[0-9a-f]{3}|[0-9a-f]{6})$/i.test(color) ? color.slice(1) : undefined;
  const full = hex?.length === 3 ? hex.replace(/./g, '$&$&') : hex;
  return full?.match(/../g)?.map((pair) => Number.parseInt(pair, 16));
}

function buildSplitStyles({ colors }: Theme) {
  const rgb = channels(colors.primaryThemeColor);
  const overWhite = rgb?.map((channel) => Math.round(255 * (1 - TINT) + channel * TINT));
  return StyleSheet.create({
    splitSelectedRow: { backgroundColor: rgb ? `rgba(${rgb},${TINT})` : colors.lightOrangeBackgColor },
    splitSelectedSwipeContent: {
      backgroundColor: overWhite ? `rgb(${overWhite})` : colors.lightOrangeBackgColor,
    },
    splitRow: { flex: 1, flexDirection: 'row' },
    splitRight: { flex: 1 },
    splitDivider: { width: 1, backgroundColor: colors.divideLineColor },
  });
}

const cache = new Map<string, ReturnType<typeof buildSplitStyles>>();

export function getSplitStyles(theme: Theme): ReturnType<typeof buildSplitStyles> {
  const { primaryThemeColor, lightOrangeBackgColor, divideLineColor } = theme.colors;
  const key = [primaryThemeColor, lightOrangeBackgColor, divideLineColor].join('|');
  const styles = cache.get(key) ?? buildSplitStyles(theme);
  cache.set(key, styles);
  return styles;
}

/** The tint of the row whose detail is shown beside the list. */
export function useSplitRowStyle(selected: boolean): ViewStyle | null {
  const theme = useTheme();
  return selected ? getSplitStyles(theme).splitSelectedRow : null;
}
