import type { SvgGlyph } from './svgData';

/** One colour for the whole drawing, or colours by slot. */
export type GlyphColor =
  string | readonly (string | undefined)[] | Readonly<Record<number, string | undefined>>;

/** The drawing with its slots in other colours; a slot that it doesn't have changes nothing. */
export function recolour({ node, colors }: SvgGlyph, color: GlyphColor | undefined): string {
  if (!color) return node;
  const slots = typeof color === 'string' ? colors.map(() => color) : color;
  return Object.entries(slots).reduce((text, [slot, wanted]) => {
    const own = colors[Number(slot)]?.color;
    return own && wanted ? text.replaceAll(own, wanted) : text;
  }, node);
}
