/*
 * Turns the differences between counted and wanted quantities into texts for the questions that
 * both check pages ask before saving.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { CountedForm, LineCounter } from '@/billing/counting/LineCounter';

const MOST_NAMED = 8;

/** Names the lines whose count differs from the quantity to reach, one text each. */
export function nameDifferences({ skus, counter }: Pick<CountedForm, 'skus'> & { counter: LineCounter }) {
  const { t } = i18n;
  const differing = skus.filter((line) => !counter.isAllChecked([line]));
  const named = differing.slice(0, MOST_NAMED).map((line) => {
    const { counted: checked, planned: picked } = counter.countsOf(line);
    return t('checkGoods.lineDiffers', {
      styleCode: line.show_mat_propdres_styleid,
      color: line.show_mat_propdres_colorid,
      size: line.show_mat_propdres_sizeid,
      checked,
      picked,
    });
  });
  // The last text gets the number of all differing lines, not of those left out: with 10 of them,
  // 8 are named and n is 10.
  const isCut = differing.length > MOST_NAMED;
  return isCut ? [...named, t('wms_picking_unfilled_more', { n: differing.length })] : named;
}
