/*
 * Saves a price type through the shared named-record save, offering the next `sid` as a default,
 * and pushes the base data change only after the save has gone through.
 */
import type { PriceType } from '@client/contract/session';
import type { Call } from '../../core/answer';
import { pushBaseDataChange } from '../../core/pushRoleChange';
import { priceTypes } from '../../seed/dictionaries';
import { saveNamed } from './saveNamed';

const LAST_STANDARD_SID = 9;

/** The in-use flag arrives as `parenttypeid`. Without an `id`, adds an extra price type. */
export function savePriceType(call: Call, { id, parenttypeid, ...fields }: Partial<PriceType>) {
  // Extra types start at 10 even when no higher `sid` is stored; once 12 is stored, the next is
  // 13.
  const sids = call.set
    .table(priceTypes)
    .all()
    .map(({ sid }) => Number(sid));
  const saved = saveNamed(call, priceTypes, {
    id,
    fields: { ...fields, delflag: parenttypeid },
    defaults: { sid: String(Math.max(LAST_STANDARD_SID, ...sids) + 1), accode: '' },
  });
  pushBaseDataChange(call);
  return saved;
}
