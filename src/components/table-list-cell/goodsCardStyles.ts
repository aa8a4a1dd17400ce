/*
 * Holds the theme's sizes for a goods card and adapts them to the pane that the card stands in. A
 * card asks for the scale first and scales the styles only if there is one.
 */
import { StyleSheet, type TextStyle } from 'react-native';
import { usePaneMetrics } from '@/components/split-view/paneMetrics';
import type { Theme } from '@/theme/useTheme';

/**
 * Plain objects, because the numbers are read again: for scaling, and for the room beside the
 * picture.
 */
export const getGoodsCardStyles = ({ colors, fonts, radius }: Theme) => ({
  picture: {
    width: 84,
    height: 84,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.borderColor,
    borderRadius: radius.radiusXs,
  },
  caption: { height: 22 },
  captionText: { fontSize: fonts.sizeSsm },
  title: { fontSize: fonts.font15 },
  content: { marginTop: 4 },
  label: { fontSize: fonts.font13 },
  value: { fontSize: fonts.font13 },
  important: { fontSize: fonts.font15, color: colors.dangerColor },
});

export type GoodsCardStyles = ReturnType<typeof getGoodsCardStyles>;

/** The scale of the enclosing pane; undefined outside a pane. */
export function usePaneCardScale(): number | undefined {
  const { inPane, scale } = usePaneMetrics();
  return inPane ? scale : undefined;
}

/** The sizes of a goods card on the scale of its pane. */
export function scalePaneCardStyles(
  styles: GoodsCardStyles,
  scale: number,
  captionStyle?: TextStyle,
): GoodsCardStyles {
  // Copies the style and multiplies only the named sizes, so border, radius and colours stay. At
  // 1.25 a width of 84 becomes 105.
  const scaled = <Style extends object>(style: Style, ...sizes: (keyof Style)[]): Style => ({
    ...style,
    ...Object.fromEntries(sizes.map((size) => [size, Number(style[size]) * scale])),
  });
  return {
    picture: scaled(styles.picture, 'width', 'height'),
    caption: scaled(styles.caption, 'height'),
    captionText: { ...scaled(styles.captionText, 'fontSize'), ...captionStyle },
    title: scaled(styles.title, 'fontSize'),
    content: scaled(styles.content, 'marginTop'),
    label: scaled(styles.label, 'fontSize'),
    value: scaled(styles.value, 'fontSize'),
    important: scaled(styles.important, 'fontSize'),
  };
}
