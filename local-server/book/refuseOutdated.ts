import type { Id } from '@client/contract/session';
import { Refusal } from '../core/Refusal';
import type { Bill } from './Bill';
import type { Book } from './Book';
import { changeCounts } from './changeCounts';

/** `version` is the change count with which the client loaded the bill. */
export function refuseOutdated(book: Book, { id, billno }: Bill, version: Id | undefined) {
  if (String(version) === String(book.cached(changeCounts).get(id))) return;
  throw new Refusal([
    `单据${billno}已有新的入库，请刷新后重试`,
    `Goods of ${billno} have been received meanwhile. Reload and check what is left.`,
  ]);
}
