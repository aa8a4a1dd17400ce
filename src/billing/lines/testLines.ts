/*
 * Builds a bill line for tests from defaults, with its ids and shown texts derived from one short
 * SKU string.
 */
import type { BillLine } from './billLine';

/** For tests: one piece of style 1, colour 1, size 1 at 10, unless `fields` says otherwise. */
export function testLine(fields: Partial<BillLine> & { sku?: string } = {}): BillLine {
  const { sku = '1_1_1', ...rest } = fields;
  // Parts that the text lacks become 1: "2" gives style 2, colour 1, size 1.
  const [style = '1', color = '1', size = '1'] = sku.split('_');
  const price = rest.price ?? 10;
  return {
    mat_propdres_styleid: style,
    mat_propdres_colorid: color,
    mat_propdres_sizeid: size,
    show_mat_propdres_styleid: `A${style}`,
    mat_propdres_style_name: `Style${style}`,
    show_mat_propdres_colorid: `C${color}`,
    show_mat_propdres_sizeid: `S${size}`,
    num: 1,
    price,
    discount: 1,
    realprice: price,
    ...rest,
  };
}
