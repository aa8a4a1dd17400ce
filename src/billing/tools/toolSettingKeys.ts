import type { Id } from '@client/contract/session';
import type { BillType } from '../BillType';

/** Storage key of the switch that shows a bill's quantities on the colour and size page. */
export const getTakeSelectCountCacheKey = (userId: Id | undefined, billType: BillType | undefined): string =>
  `takeSelectCount-${userId}-${billType}`;

/** Storage key of the switch for the size-header layout. */
export const getSizeHeaderCacheKey = (userId: Id | undefined, billType: BillType | undefined): string =>
  `isSizeHeader-${userId}-${billType}`;

/** Storage key of the switch that gives returned goods the location where they were last shelved. */
export const getLastLocationCacheKey = (userId: Id | undefined): string => `fillLastShelfLocation${userId}`;
