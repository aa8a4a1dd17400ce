/*
 * Draws the square tile behind a function's glyph, or a dashed outline when there is no glyph.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * Also sizes the folder tile and positions the marks on a cell, so a change here moves those too.
 */
export const FUNCTION_ICON_SIZE = 44;

/** The tinted tile of a function; without `source`, the outline of an empty slot. */
export function FunctionIcon({ source }: { source?: GlyphName }) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <View style={[styles.tile, source ? styles.filled : styles.empty]}>
      {source && <IconFont name={source} size={24} color={colors.navKeyInfoColor} />}
    </View>
  );
}

/**
 * The dashed border lies inside the fixed width and height, so filled and empty tiles take up
 * equal space and rows stay aligned.
 */
const getStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    tile: {
      width: FUNCTION_ICON_SIZE,
      height: FUNCTION_ICON_SIZE,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.radiusCard,
    },
    filled: { backgroundColor: colors.lightOrangeBackgColor },
    empty: { borderWidth: 1, borderStyle: 'dashed', borderColor: colors.tertiaryInfoColor },
  });
