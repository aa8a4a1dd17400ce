/*
 * Turns the style groups of a bill into what the label page takes: one row per line, and above
 * them the style's ids, code, name and a count. Quantities leave here in base units.
 */
import { sumField } from '@client/base/math/sumField';
import type { LabelSection } from '@/core/print/openBillLabels';
import { baseQuantity } from '../money/lineAmount';
import { type BillLine, type StyleGroup } from './billLine';

/** The lines in pieces, since each piece gets a label. */
export const labelLines = (lines: readonly BillLine[]): LabelSection['data'] =>
  lines.map((line) => ({
    colorId: line.mat_propdres_colorid,
    colorName: line.show_mat_propdres_colorid,
    sizeId: line.mat_propdres_sizeid,
    sizeName: line.show_mat_propdres_sizeid,
    num: baseQuantity(line),
  }));

/** A bill's goods as the label page takes them. */
export const labelSections = (groups: readonly StyleGroup[]): LabelSection[] =>
  groups.map((group) => {
    // The count is summed from these converted rows and not from the group's own quantity, so it
    // equals the number of labels.
    const data = labelLines(group.details);
    return {
      overData: {
        styleId: group.mat_propdres_styleid,
        styleCode: group.show_mat_propdres_styleid,
        styleName: group.mat_propdres_style_name,
        fileId: group.mat_propdres_style_fileid,
        count: sumField(data, 'num'),
      },
      data,
    };
  });
