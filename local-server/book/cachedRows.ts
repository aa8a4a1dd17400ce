import type { AccountSet } from '../core/AccountSet';
import { bookOf } from './bookOf';

interface Cached {
  recordChanges: number;
  rows: readonly unknown[];
}

/** `Book.cached` drops it when a bill changes. */
const newCache = () => new Map<unknown, Cached>();

/** The rows of `compute`, kept until a bill or a record changes. They must depend on nothing else, and not be changed. */
export function cachedRows<Row>(set: AccountSet, compute: (set: AccountSet) => Row[]): readonly Row[] {
  const cache = bookOf(set).cached(newCache);
  let cached = cache.get(compute);
  if (cached?.recordChanges !== set.recordChanges) {
    cached = { recordChanges: set.recordChanges, rows: compute(set) };
    cache.set(compute, cached);
  }
  return cached.rows as readonly Row[];
}
