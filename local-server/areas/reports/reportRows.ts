import type { TradeLine } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { firstPictureUrl } from '../../core/addresses';
import type { Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { units } from '../../seed/dictionaries';
import { styles } from '../../seed/goods';
import { partners } from '../../seed/partners';

/** The fields with which a row shows its style. */
export function styleFields({ set, origin }: Call, styleId: string) {
  const { code, name, fileid, unit } = set.table(styles).get(styleId);
  const styleUnitName = nameOf(set, units, unit);
  return { code, name, fileid, fileidSigned: firstPictureUrl(origin, fileid), styleUnitName };
}

export const customerName = (set: AccountSet, id: string) =>
  id ? nameOf(set, partners, id) : set.say(['未选客户', 'No customer']);

/** How many customers there are on these lines. */
export const countCustomers = (lines: readonly TradeLine[]) =>
  String(new Set(lines.flatMap(({ partnerId }) => partnerId || [])).size);

/** For `hiddenFields`: these fields need the right to see sales amounts. */
export const salesAmounts = <Field extends string>(fields: readonly Field[]) =>
  Object.fromEntries(fields.map((field) => [field, 'salesshowmoney'])) as Record<Field, 'salesshowmoney'>;
