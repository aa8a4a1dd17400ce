import type { AccountSet } from '../core/AccountSet';
import { postSampleBills } from '../seed/bills/postSampleBills';
import { shops } from '../seed/organisation';
import { Book } from './Book';
import { postedAmounts } from './roundedTotal';
import { stockShopOf } from './stockShopOf';

const books = new WeakMap<AccountSet, Book>();

const newBook = (set: AccountSet) =>
  new Book(
    {
      stockShopOf: (shopId) => stockShopOf(set, shopId),
      isWarehouse: (shopId) => set.table(shops).find(shopId)?.isWarehouse === '1',
    },
    (kind, content) => postedAmounts(set, kind, content),
  );

/** The book of an account set. The sample bills are posted on first use. */
export function bookOf(set: AccountSet): Book {
  let book = books.get(set);
  if (!book) {
    book = newBook(set);
    postSampleBills(book, set);
    books.set(set, book);
  }
  return book;
}

/** Deletes all bills, and with them all stock and balances. */
export function emptyBookOf(set: AccountSet): void {
  books.set(set, newBook(set));
}
