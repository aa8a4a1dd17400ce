import type { SvgGlyph } from './svgData';

/** One colour for the whole drawing, or colours by slot. */
export type GlyphColor =
  string | readonly (string | undefined)[] | Readonly<Record<number, string | undefined>>;

/** Returns the SVG with its colour slots replaced. Unknown slots are ignored. */
export function recolour({ node, colors }: SvgGlyph, color: GlyphColor | undefined): string {
  if (!color) return node;
  const slots = typeof color === 'string' ? colors.map(() => color) : color;
  return Object.entries(slots).reduce((text, [slot, wanted]) => {
    const own = colors[Number(slot)]?.color;
    return own && wanted ? text.replaceAll(own, wanted) : text;
  }, node);
}
