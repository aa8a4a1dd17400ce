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
import { historyOf } from './historyOf';

const by = { operatorId: '101' };

test('reserved pieces are neither a delivery in the history nor a movement of their unique code', () => {
  const set = new AccountSet(accountSets[0]!);
  const book = bookOf(set);
  const sku = { styleId: '10001', colorId: '1', sizeId: '1' };
  const line = pricedLine(sku, { num: '5', price: '10', cost: '6' });
  const sale = book.post(saleKind, { shopId: '1', lines: [line], deliversLater: true }, by);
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
  follow(setAsideKind, '4');
  const delivery = follow(saleDeliveryKind, '3');
  follow(setAsideKind, '1');
  terminate(book, sale, sale.lines[0]!, '2', by);

  const events = historyOf(set, sale).map(({ opType, main, lines }) => [
    opType,
    main?.at(-1)?.newVal ?? lines?.[0]?.colorSizeDets?.[0],
  ]);
  expect(events).toEqual([
    [OpType.create, '5'],
    [OpType.deliverSale, '3'],
    [OpType.owedChange, expect.objectContaining({ oldVal: '2', newVal: '0' })],
  ]);
  const withCode = movedLines(book).filter(({ uniCodes }) => uniCodes.includes('A1'));
  expect(withCode.map(({ bill }) => bill.id)).toEqual([delivery.id]);
});
