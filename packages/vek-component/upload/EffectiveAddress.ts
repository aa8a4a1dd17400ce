/*
 * Reduces a field of joined URLs to a single one that answers a HEAD request within the time
 * limit. Items are handled in batches, and all share the remembered index, so one item's finding
 * speeds up the next.
 */
import { createAbortSignal } from '@client/base/request/abortSignal';
import { DOC_URL_SEP } from '@client/contract/documents';

const SIDE_BY_SIDE = 9;
const TIMEOUT = 5000;

async function answers(url: string): Promise<boolean> {
  const { signal, cancelTimer } = createAbortSignal(TIMEOUT);
  try {
    return (await fetch(url, { method: 'HEAD', signal })).ok;
  } catch {
    return false;
  } finally {
    cancelTimer();
  }
}

/** Chooses among servers that hold the same image, starting with the one that last responded. */
export class EffectiveAddress {
  /** Index, among an image's URLs, of the server that last responded. */
  private remembered = 0;

  async choose<Item extends object>(items: Item[], field: keyof Item): Promise<Item[]> {
    for (let start = 0; start < items.length; start += SIDE_BY_SIDE) {
      await Promise.all(items.slice(start, start + SIDE_BY_SIDE).map((item) => this.chooseOne(item, field)));
    }
    return items;
  }

  private async chooseOne<Item extends object>(item: Item, field: keyof Item) {
    const addresses = String(item[field] ?? '').split(DOC_URL_SEP);
    if (addresses.length < 2) return;
    // An item may have fewer URLs than the remembered index needs; it then starts at 0. With index
    // 2 and three URLs, the order is 2, 0, 1.
    const first = this.remembered < addresses.length ? this.remembered : 0;
    const others = addresses.map((_, index) => index).filter((index) => index !== first);
    for (const index of [first, ...others]) {
      // If no URL answers, the loop ends without a write and the field keeps its joined text.
      if (!(await answers(addresses[index]!))) continue;
      item[field] = addresses[index] as Item[keyof Item];
      if (index !== first) this.remembered = index;
      return;
    }
  }
}
