import { numberOf } from '@client/base/math/numberOf';
import type { Id } from '@client/contract/session';
import type { ScanSpu } from './ScanSpu';

/** The field of a received style with the sale price of a price type. */
export const priceFieldOf = (sid: Id) => `price${Number(sid)}` as const;

/** The field of a received style with the name of a price type. */
export const priceNameFieldOf = (sid: Id) => `priceName${Number(sid)}` as const;

const isPriceField = (field: string): field is ReturnType<typeof priceFieldOf> => /^price\d+$/.test(field);

const isSamePrice = (price = '', other = '') => !price === !other && numberOf(price) === numberOf(other);

/** Takes over fields that the user has seen. Of the sale prices, those that he has changed stay from now on. */
export function withEnteredPrices(spu: ScanSpu, fields: Partial<ScanSpu>): ScanSpu {
  const changed = Object.keys(fields)
    .filter(isPriceField)
    .filter((field) => !isSamePrice(spu[field], fields[field]));
  return {
    ...spu,
    ...fields,
    typedSalePrices: [...new Set([...(spu.typedSalePrices ?? []), ...changed])],
  };
}
