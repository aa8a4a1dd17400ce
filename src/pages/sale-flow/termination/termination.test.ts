/*
 * Ends one owed piece of a sales bill, a sale order and a purchase order through the real store,
 * and compares the local service's book before, after and once the ending is revoked. A second set
 * of cases feeds in purchase order records under each list name and in differing spellings. The
 * tests share one service, which starts before the first and stops after the last.
 */
import { container } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { purchaseOrderOps } from '@client/contract/purchaseOrders';
import { BillType } from '@/billing/BillType';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import type { BillKind } from '../../../../local-server/book/Bill';
import { bookOf } from '../../../../local-server/book/bookOf';
import { purchaseOrderKind } from '../../../../local-server/book/kinds/purchaseOrder';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { saleOrderKind } from '../../../../local-server/book/kinds/saleOrder';
import { trackedLines } from '../../../../local-server/book/progress';
import { TestService } from '../../../../local-server/testing';
import { endableKind } from './endableKinds';
import { SaleFinshOweStore } from './SaleFinshOweStore';

/** The owner of a company with separate deliveries. */
const LOGIN = '13800000018';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test.each<[string, BillType, BillKind, boolean]>([
  ['sales bill', BillType.Sale, saleKind, true],
  ['sale order', BillType.SaleOrder, saleOrderKind, false],
  ['purchase order', BillType.PurchaseOrder, purchaseOrderKind, false],
])('a part of a %s is ended, recorded and taken back', async (_, billType, kind, proposesAll) => {
  const book = bookOf(await startLoadedTestSession(service, { mobile: LOGIN }));
  // Lines with nothing open are left out, so the result can be compared with the lines that the
  // store loads.
  const openOf = (id: string) =>
    trackedLines(book)(book.get(id))
      .map(({ open }) => Number(open))
      .filter((open) => open > 0);
  // Some line must have more than one piece open, so that ending one still leaves a rest.
  const { id } = book.validBills(kind).findLast((bill) => openOf(bill.id).some((open) => open > 1))!;
  const before = openOf(id);

  const store = container.resolve(SaleFinshOweStore);
  store.setBill(id, billType);
  await store.load();
  const { choice } = store;
  expect(choice.lines).toHaveLength(before.length);
  const line = choice.lines.find(({ restNum }) => numberOf(restNum) > 1)!;
  // A sales bill proposes the whole rest and the others propose 0, but no line is checked yet, so
  // the total is 0 for each kind.
  expect([choice.quantityOf(line), choice.checkedTotalNum]).toEqual([
    proposesAll ? numberOf(line.restNum) : 0,
    0,
  ]);
  // With 3 pieces open this types 'x', then 4, which is over the limit of 3, and finally 1. The
  // last entry is what the total of 1 reflects, and a quantity other than 0 also checks the line.
  choice.type([line], 'x');
  choice.type([line], String(numberOf(line.restNum) + 1));
  choice.type([line], '1');
  expect(choice.checkedTotalNum).toBe(1);
  await store.finsh();
  const sum = (open: number[]) => open.reduce((total, num) => total + num, 0);
  // One piece was ended, so the sum over the lines drops by exactly one.
  expect(sum(openOf(id))).toBe(sum(before) - 1);

  const records = await endableKind(billType).records(id);
  // The arrays must match in length, so this also proves that the bill has no other ended part.
  expect(records).toMatchObject([{ salesOrderId: id, cancelnum: '1', stylecode: line.styleCode }]);
  await endableKind(billType).revoke(records[0]!.id);
  // Comparing the full lists, not sums, shows that the piece went back to its own line.
  expect(openOf(id)).toEqual(before);
  expect(await endableKind(billType).records(id)).toEqual([]);
});

test.each([
  [
    'data',
    { cancelnum: '2', sizename: 'M', colorname: 'Red', opName: 'Li', prodate: '2026-01-02', stylecode: 'A1' },
  ],
  [
    'list',
    { cancelNum: '2', sizeName: 'M', colorName: 'Red', opname: 'Li', optime: '2026-01-02', code: 'A1' },
  ],
  [
    'dataList',
    { cancelNum: '2', sizename: 'M', colorName: 'Red', opname: 'Li', prodate: '2026-01-02', code: 'A1' },
  ],
])('the ended parts of a purchase order are read from "%s"', async (field, part) => {
  await startLoadedTestSession(service, { mobile: LOGIN });
  // `data` is emptied first so that the reading moves on to the other names. In the case of 'data'
  // itself the later key overrides this.
  service.change(purchaseOrderOps.terminations, { data: undefined, [field]: [{ id: '5', ...part }] });
  // `stylename` is in none of the answers and has to come out as empty text, not undefined.
  expect(await endableKind(BillType.PurchaseOrder).records('9')).toMatchObject([
    {
      ...{ id: '5', salesOrderId: '9', stylecode: 'A1', stylename: '' },
      ...{ cancelnum: '2', sizename: 'M', colorname: 'Red', opName: 'Li', prodate: '2026-01-02' },
    },
  ]);
});
