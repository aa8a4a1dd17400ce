import { defineTable } from '../core/AccountSet';
import { styles } from './goods';
import { partners } from './partners';

const PACK_UNIT = '5';

/** The larger unit of a style, by style id: `num` pieces make one of it. */
export const packingUnits = defineTable('packingUnits', (set) =>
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
