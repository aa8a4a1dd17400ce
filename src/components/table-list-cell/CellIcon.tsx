/*
 * Draws a cell's icon at a given size, as a glyph or as a picture depending on the kind of source.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { type ColorValue, Image, type ImageSourcePropType } from 'react-native';

/** An image, or the name of one of the client's icons. */
export type CellIconSource = ImageSourcePropType | GlyphName;

interface CellIconProps {
  source: CellIconSource;
  size: number;
  color?: ColorValue;
}

export function CellIcon({ source, size, color }: CellIconProps) {
  // Image sources are objects, arrays or numbers, so a string can only be a glyph name. `color`
  // has no effect on images.
  if (typeof source === 'string') return <IconFont name={source} size={size} color={color as string} />;
  return <Image source={source} style={{ width: size, height: size }} />;
}
