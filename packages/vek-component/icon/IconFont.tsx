import { memo, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import type { SvgProps } from 'react-native-svg';
import { type Drawing, GlyphSvg, parseGlyph } from './GlyphSvg';
import { type GlyphColor, recolour } from './recolour';
import { type GlyphName, SVG_DATA, type SvgGlyph, UNKNOWN_GLYPH } from './svgData';

export interface IconFontProps extends Pick<SvgProps, 'opacity' | 'style' | 'testID'> {
  /** One of the kit's glyphs. An unknown name renders a placeholder. */
  name: GlyphName | (string & {});
  size: number;
  color?: GlyphColor;
  onGetSvgColors?: (colors: SvgGlyph['colors']) => void;
}

const GRID = 24;
const STROKE = 1.6;
/** In a browser an SVG in a row gives way to a long text beside it. */
const { unshrinkable } = StyleSheet.create({ unshrinkable: { flexShrink: 0 } });

/** Lists repeat the same few icons in every row, so each is parsed once per colour. */
const drawings = new Map<string, Drawing>();

function drawingOf(glyph: SvgGlyph, key: string, color: GlyphColor | undefined): Drawing {
  const known = drawings.get(key);
  if (known !== undefined) return known;
  const drawing = parseGlyph(recolour(glyph, color));
  drawings.set(key, drawing);
  return drawing;
}

export const IconFont = memo(function IconFont({
  name,
  size,
  color,
  onGetSvgColors,
  style,
  ...rest
}: IconFontProps) {
  const glyph = SVG_DATA[name] ?? UNKNOWN_GLYPH;
  const key = `${name} ${JSON.stringify(color)}`;

  useEffect(() => {
    onGetSvgColors?.(glyph.colors);
  }, [key]);

  // Keeps the stroke width constant when the icon is scaled up.
  const strokeWidth = size > GRID ? (STROKE * GRID) / size : STROKE;
  return (
    <GlyphSvg
      drawing={drawingOf(glyph, key, color)}
      size={size}
      strokeWidth={strokeWidth}
      style={[unshrinkable, style]}
      {...rest}
    />
  );
});
