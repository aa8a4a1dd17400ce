/*
 * Answers a share preview by marking the bill as shared in the account set's book, under the
 * author of the call, and sends back nothing.
 */
import { OpType } from '@client/contract/billHistory';
import { documentOps } from '@client/contract/documents';
import { bookOf } from '../book/bookOf';
import { authorOf } from '../book/journal';
import { markShared } from '../book/outputs';
import { answer } from '../core/answer';

export const documentAnswers = [
  answer(documentOps.sharePreview, ({ pk }, call) => {
    const book = bookOf(call.set);
    markShared(book, book.get(pk), authorOf(call), OpType.sharePreview);
    return {};
  }),
];
