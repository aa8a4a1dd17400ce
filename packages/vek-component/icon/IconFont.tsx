import { memo, useEffect } from 'react';
import { type JsxAST, parse, SvgAst, type SvgProps } from 'react-native-svg';
import { type GlyphColor, recolour } from './recolour';
import { type GlyphName, SVG_DATA, type SvgGlyph, UNKNOWN_GLYPH } from './svgData';

export interface IconFontProps extends Omit<SvgProps, 'color'> {
  /** One of the kit's glyphs. An unknown name renders a placeholder. */
  name: GlyphName | (string & {});
  size: number;
  color?: GlyphColor;
  onGetSvgColors?: (colors: SvgGlyph['colors']) => void;
}

const GRID = 24;
const STROKE = 1.6;
/** In a browser an SVG in a row gives way to a long text beside it. */
const UNSHRINKABLE = { flexShrink: 0 };

/** Lists repeat the same few icons in every row, so each is parsed once per colour. */
const drawings = new Map<string, JsxAST | null>();

function drawingOf(glyph: SvgGlyph, key: string, color: GlyphColor | undefined): JsxAST | null {
  const known = drawings.get(key);
  if (known !== undefined) return known;
  const drawing = parse(recolour(glyph, color));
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
    <SvgAst
      ast={drawingOf(glyph, key, color)}
      override={{ width: size, height: size, strokeWidth, ...rest, style: [UNSHRINKABLE, style] }}
    />
  );
});
