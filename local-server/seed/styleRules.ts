import { defineTable } from '../core/AccountSet';
import { styles } from './goods';
import { partners } from './partners';

const PACK_UNIT = '5';

/** `num` pieces make one of the unit. */
interface Packing {
  unitId: string;
  num: string;
}

/** The larger units of a style, by style id. */
export const packingUnits = defineTable<Packing & { id: string; further?: Packing[] }>(
  'packingUnits',
  (set) =>
    set
      .table(styles)
      .all()
      .filter((_, index) => index % 20 === 5)
      .map(({ id }) => ({ id, unitId: PACK_UNIT, num: '12' })),
);

/** Styles that area control reserves for one customer, by style id. */
export const reservedStyles = defineTable('reservedStyles', (set) => {
  const [, customer] = set.table(partners).all();
  return customer ? [{ id: '10006', dwid: customer.id }] : [];
});
