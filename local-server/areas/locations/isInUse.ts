import type { Book } from '../../book/Book';
import { bookOf } from '../../book/bookOf';
import { locationStockOf } from '../../book/stock';
import type { AccountSet } from '../../core/AccountSet';
import type { Location } from '../../seed/locations';

const filledLocations = (book: Book) =>
  new Set(locationStockOf(book).flatMap(({ locationId, num }) => (num === '0' ? [] : locationId)));

/** Voiding a bill can bring goods back to a location that has been disabled since. They must be found there. */
export const isInUse = (set: AccountSet, { id, delFlag }: Location): boolean =>
  delFlag === '0' || bookOf(set).cached(filledLocations).has(id);
