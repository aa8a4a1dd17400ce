/*
 * Checks the history of sales against a real book, from posted, edited and terminated bills to the
 * events that historyOf derives from its journal. The cases cover held bills, corrected deliveries
 * and reserved pieces. Expected values are picked from the last head entry or the first line, so
 * the order of a head's entries matters to them.
 */
import { OpType } from '@client/contract/billHistory';
import { bookOf } from '../../book/bookOf';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { setAsideKind } from '../../book/kinds/setAside';
import { pricedLine } from '../../book/lines';
import { movedLines } from '../../book/movedLines';
import { followingLine, terminate } from '../../book/progress';
import { AccountSet } from '../../core/AccountSet';
import { accountSets } from '../../seed/accounts';
import { logisticsCompanies } from '../../seed/logistics';
import { historyOf } from './historyOf';

const by = { operatorId: '101' };
const SKU = { styleId: '10001', colorId: '1', sizeId: '1' };
/**
 * A set of its own for each test keeps bills and journal entries from one test out of the next.
 */
const openBook = () => {
  const set = new AccountSet(accountSets[0]!);
  return { set, book: bookOf(set) };
};

test('a held bill has received nothing, and another pay way or logistics company is a change', () => {
  const { set, book } = openBook();
  const paidBy = (way: 'finpay_cash' | 'finpay_card') => [{ way, accountId: '', amount: '50' }];
  const lines = [pricedLine(SKU, { num: '5', price: '10', cost: '6' })];
  // The payment is there from the start but counts only once the bill is no longer held.
  const held = { shopId: '1', lines, payments: paidBy('finpay_cash'), isPending: true };
  const { id } = book.post(saleKind, held, by);
  book.edit(id, { isPending: false }, by);
  book.edit(id, { payments: paidBy('finpay_card') }, by);
  const [company] = set.table(logisticsCompanies).all();
  book.edit(id, { extra: { logis_dwid: company!.id } }, by);
  // The first event is the creation; the three edits follow in the order in which they were made.
  const [, ...edits] = historyOf(set, book.get(id));
  // Each edit must give exactly one head entry. Completing the bill changes the paid text from
  // '0', although the payments were not touched.
  expect(edits.map(({ main }) => main?.map(({ oldVal, newVal }) => [oldVal, newVal]))).toEqual([
    [['0', '现金 50']],
    [['现金 50', '银行卡 50']],
    [['', company!.name]],
  ]);
});

test('the history of a bill has the corrections of its deliveries', () => {
  const { set, book } = openBook();
  const line = pricedLine(SKU, { num: '5', price: '10', cost: '6' });
  const sale = book.post(saleKind, { shopId: '1', lines: [line], deliversLater: true }, by);
  const sent = (num: string) => [followingLine(sale, sale.lines[0]!, num)];
  const { id } = book.post(saleDeliveryKind, { shopId: '1', sourceId: sale.id, lines: sent('3') }, by);
  // A new note leaves the delivered quantity at 3, so the sale's history must not mention this
  // edit.
  book.edit(id, { remark: 'By bus' }, by);
  book.edit(id, { lines: sent('2') }, by);
  // Of 5 pieces 2 are delivered after the correction, so 3 are still owed and terminating them
  // brings the owed quantity to 0.
  terminate(book, sale, sale.lines[0]!, '3', by);
  const [, ...events] = historyOf(set, sale);
  expect(
    events.map(({ opType, main, lines }) => [opType, main?.at(-1) ?? lines?.[0]?.colorSizeDets?.[0]]),
  ).toEqual([
    [OpType.deliverSale, expect.objectContaining({ newVal: '3' })],
    [OpType.deliverSale, expect.objectContaining({ oldVal: '3', newVal: '2' })],
    [OpType.owedChange, expect.objectContaining({ oldVal: '3', newVal: '0' })],
  ]);
});

test('reserved pieces are neither a delivery in the history nor a movement of their unique code', () => {
  const { set, book } = openBook();
  const line = pricedLine(SKU, { num: '5', price: '10', cost: '6' });
  const sale = book.post(saleKind, { shopId: '1', lines: [line], deliversLater: true }, by);
  // Both kinds follow the same line with the same unique code, so only the kind of bill can make
  // the difference in the results.
  const follow = (kind: typeof saleKind, num: string) =>
    book.post(
      kind,
      {
        shopId: '1',
        sourceId: sale.id,
        lines: [{ ...followingLine(sale, sale.lines[0]!, num), uniCodes: ['A1'] }],
      },
      by,
    );
  // Reserves 4, delivers 3 and reserves 1 more. Only the delivery counts, which leaves 5 - 3 = 2
  // to terminate.
  follow(setAsideKind, '4');
  const delivery = follow(saleDeliveryKind, '3');
  follow(setAsideKind, '1');
  terminate(book, sale, sale.lines[0]!, '2', by);

  const events = historyOf(set, sale).map(({ opType, main, lines }) => [
    opType,
    main?.at(-1)?.newVal ?? lines?.[0]?.colorSizeDets?.[0],
  ]);
  // Had the reserved pieces counted as delivered, there would be further delivery events and the
  // owed quantity would not start at 2.
  expect(events).toEqual([
    [OpType.create, '5'],
    [OpType.deliverSale, '3'],
    [OpType.owedChange, expect.objectContaining({ oldVal: '2', newVal: '0' })],
  ]);
  const withCode = movedLines(book).filter(({ uniCodes }) => uniCodes.includes('A1'));
  // Three bills carry the code, but only the delivery moved the piece.
  expect(withCode.map(({ bill }) => bill.id)).toEqual([delivery.id]);
});
