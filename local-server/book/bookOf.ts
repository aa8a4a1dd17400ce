import type { AccountSet } from '../core/AccountSet';
import { postSampleBills } from '../seed/bills/postSampleBills';
import { Book } from './Book';

const books = new WeakMap<AccountSet, Book>();

/** The book of an account set. The sample bills are posted on first use. */
export function bookOf(set: AccountSet): Book {
  let book = books.get(set);
  if (!book) {
    book = new Book();
    postSampleBills(book, set);
    books.set(set, book);
  }
  return book;
}

/** Deletes all bills, and with them all stock and balances. */
export function emptyBookOf(set: AccountSet): void {
  books.set(set, new Book());
}
