import { GoodsSearchLabel } from '@client/contract/selectMats';
import type { AccountSet } from '../../core/AccountSet';
import { nameOf } from '../../core/names';
import { containsText } from '../../core/selectRows';
import type { Style } from '../../seed/goods';
import { partners } from '../../seed/partners';

export function matchesText(
  set: AccountSet,
  row: Style & { price: string },
  text: string,
  label: GoodsSearchLabel,
): boolean {
  if (label === GoodsSearchLabel.price) return row.price !== '' && Number(row.price) === Number(text);
  const fields = {
    [GoodsSearchLabel.styleName]: [row.code, row.codepy, row.name],
    [GoodsSearchLabel.remark]: [row.rem],
    // A provider without a code of its own uses the shop's.
    [GoodsSearchLabel.providerCode]: [row.orgCode || row.code],
    [GoodsSearchLabel.provider]: [nameOf(set, partners, row.dwid)],
  };
  return fields[label].some((field) => containsText(field, text));
}

/** Both texts are ids joined by ",". */
export const sharesId = (held: string | undefined, sought: string) =>
  sought.split(',').some((id) => held?.split(',').includes(id));

type StyleTest = (row: Style, sought: string) => boolean;

const ID_PROPERTIES = /^(colorids|locationid|designer|fabric|theme|execstdid|customizeProps\..*)$/;

/** The filters of a query on properties that hold several ids or that a style may lack. */
export function propertyFilters(query: object): Record<string, StyleTest> {
  const filters: Record<string, StyleTest> = {
    sizeid: (row, ids) => sharesId(row.sizeids, ids),
    lining: (row, text) => containsText(row.lining ?? '', text),
  };
  for (const name of Object.keys(query).filter((key) => ID_PROPERTIES.test(key))) {
    filters[name] = (row, ids) => sharesId(row[name as 'designer'], ids);
  }
  return filters;
}
