import type { TextKey } from '@client/base/i18n/packs/TextKey';

/** What a custom property belongs to: its `parentid`. */
export const PropOwner = { goods: '1', customer: '2' } as const;

export type PropOwner = (typeof PropOwner)[keyof typeof PropOwner];

export const ownerTextOf = (owner: PropOwner): TextKey =>
  owner === PropOwner.customer ? 'customPropCustomer' : 'customPropGoods';
