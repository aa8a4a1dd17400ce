import type { Id } from '@client/contract/session';

/** The field of a received style with the sale price of a price type. */
export const priceFieldOf = (sid: Id) => `price${Number(sid)}` as const;

/** The field of a received style with the name of a price type. */
export const priceNameFieldOf = (sid: Id) => `priceName${Number(sid)}` as const;
