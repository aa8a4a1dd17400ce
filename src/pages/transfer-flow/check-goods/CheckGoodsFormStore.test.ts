/*
 * Tests the store of the goods check without its page, against a local service with a book of
 * bills. A helper posts a bill of two sizes, sets the type and loads it. The tests then count,
 * save and compare the book, the sent calls or the events. Two of them have the bill changed
 * before a save, which is refused, and look at what becomes of the input.
 */
import { container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { CHANGED_MEANWHILE } from '@client/contract/bills';
import { transferCountOps, transferInOps } from '@client/contract/transfers';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import type { BillKind } from '../../../../local-server/book/Bill';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { saleDeliveryKind } from '../../../../local-server/book/kinds/saleDelivery';
import { transferInKind } from '../../../../local-server/book/kinds/transferIn';
import { transferOutKind } from '../../../../local-server/book/kinds/transferOut';
import { pricedLine } from '../../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT } from '../../../../local-server/TestShop';
import { TestService } from '../../../../local-server/testing';
import { CheckGoodsFormStore } from './CheckGoodsFormStore';
import type { CheckGoodsParams } from './CheckGoodsParams';

let service: TestService;
beforeEach(async () => {
  service = await TestService.start();
});
afterEach(() => service.stop());

/** A bill of 5 and 5 pieces, opened for its check. */
async function open(type: CheckGoodsParams['type'], params?: Record<string, string>, kind = transferOutKind) {
  const book = bookOf(await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN, params }));
  // The user belongs to shop 1, which receives in a "transferIn" and sends otherwise.
  const [sender, receiver] = type === 'transferIn' ? ['2', '1'] : ['1', '2'];
  const lines = ['1', '2'].map((sizeId) =>
    pricedLine({ styleId: COAT, colorId: '1', sizeId }, { num: '5', price: '100', cost: '50' }),
  );
  const bill = book.post(
    kind,
    { shopId: sender!, lines, extra: { invidref: receiver } },
    { operatorId: '101' },
  );
  const store = container.resolve(CheckGoodsFormStore);
  // The type comes before the load, because it decides which request fetches the bill.
  store.setType(type);
  const load = () => {
    store.setID(bill.id);
    return store.loadForm();
  };
  await load();
  // Counts the first size only, so each test also shows what happens to a line that nobody has
  // counted.
  const countFirstLine = (count: number) => {
    const [line] = store.lineRows.filter((row) => row.itemType === 'sku');
    store.counter.handleCheckCountChanged(line!, count);
  };
  return { store, book, bill, load, countFirstLine };
}

test.each<[string, CheckGoodsParams['type'], BillKind, Record<string, string>]>([
  ['a sales bill', 'delivery', saleKind, {}],
  ['a delivery', 'delivery', saleDeliveryKind, { sales_deliver_separate_mode: '1' }],
  ['a transfer', 'transferOut', transferOutKind, {}],
])('the check of %s is stored with its counts, and can be corrected', async (_, type, kind, params) => {
  const { store, book, bill, load, countFirstLine } = await open(type, params, kind);
  expect(store.isChecked).toBe(false);
  countFirstLine(4);
  expect(await store.save()).toEqual({ pk: bill.id });
  const counted = () => Object.values(book.get(bill.id).marks.checked?.nums ?? {});
  // The uncounted second line is stored as 0 too, which is why a stored 0 does not tell whether
  // anyone counted it.
  expect(counted()).toEqual(['4', '0']);
  await load();
  // The total of 4 is made of the stored counts 4 and 0, loaded back with the bill.
  expect([store.isChecked, store.counter.totalReceiveNum]).toEqual([true, 4]);
  countFirstLine(5);
  await store.save();
  expect(counted()).toEqual(['5', '0']);
});

test('a correction to 0 is named as lost input before a changed transfer is opened again', async () => {
  const { store, book, bill, load, countFirstLine } = await open('transferOut');
  countFirstLine(4);
  // The first check of a bill loses nothing, since its counts can be carried over to the bill when
  // it is opened again.
  expect(store.droppedOnReopen).toBe('');
  store.counter.matchAll();
  await store.save();
  await load();
  // From here on it is a correction, whose counts are not carried over, so the user has to be told
  // about the 0.
  countFirstLine(0);
  // The change by another operator comes after the load, so the next save is refused.
  book.edit(bill.id, { remark: 'Call first' }, { operatorId: '105' });
  await expect(store.save()).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
  expect(store.droppedOnReopen).toBe('Goods');
});

test('a check is sent with the warnings that the user has accepted', async () => {
  const { store, countFirstLine } = await open('transferOut');
  countFirstLine(4);
  await store.save({ skipMsgIds: 'late' });
  const [call] = service.callsOf(transferCountOps.save);
  // The accepted warning turns `enableSkip` from its usual 0 into 1.
  expect(call?.params).toMatchObject({ jsonparam: { enableSkip: 1, skipMsgIds: 'late' } });
});

test('the check of a waiting transfer receives what was counted, and announces it to both lists', async () => {
  const announced: string[] = [];
  const names = ['TransferOutDidChangedSuccessEvent', 'TransferInDidChangedSuccessEvent'] as const;
  // The names are collected in the order of their arrival: the list of sent transfers is told
  // first, then that of the received ones.
  const subscriptions = names.map((name) => DeviceEventEmitter.addListener(name, () => announced.push(name)));
  const { store, book, bill, countFirstLine } = await open('transferIn');
  countFirstLine(4);
  await store.save();
  const receipt = book.validBills(transferInKind).at(-1);
  // Receiving creates a bill of its own in shop 1. It holds the 4 counted pieces and not the 10
  // that were sent, at 100 each, so 400.
  expect(receipt).toMatchObject({ shopId: '1', sourceId: bill.id, totalNum: '4', total: '400' });
  expect(announced).toEqual([...names]);
  // The emitter is shared by the tests, so listeners that stayed would go on collecting.
  for (const subscription of subscriptions) subscription.remove();
});

// The number says how often the service drops the connection on a save. After that the store can't
// know whether the receipt was stored, and the counts have to stay all the same.
test.each([
  ['', 0],
  [', also after a save that has not arrived', 3],
])('what was counted stays when a corrected transfer is opened again%s', async (_, failures) => {
  const { store, book, bill, countFirstLine } = await open('transferIn');
  countFirstLine(4);
  // The codes go only to the line with a count, which shows later that both move together.
  store.updateLines((line) => (line.recvnum ? { ...line, countedCodes: 'a,b,c,d' } : line));
  if (failures) {
    service.fail(transferInOps.save, 'disconnect', failures);
    await expect(store.save()).rejects.toThrow();
  }
  const [first, second] = bill.lines;
  // The lines change places and the uncounted one grows from 5 to 6. Counts that were put back by
  // position would land on the wrong size.
  book.edit(bill.id, { lines: [{ ...second!, num: '6' }, first!] }, { operatorId: '105' });
  await expect(store.save()).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
  await store.reopen();
  // The 4 and its codes have followed their line to the second place, and the line of 6 is still
  // uncounted.
  expect(store.skus.map(({ num, recvnum, countedCodes }) => [Number(num), recvnum, countedCodes])).toEqual([
    [6, undefined, undefined],
    [5, 4, 'a,b,c,d'],
  ]);
  // The bill was loaded in its new state, so the save goes through now, and the uncounted line
  // adds nothing to the 4.
  await store.save();
  expect(book.validBills(transferInKind).at(-1)).toMatchObject({ totalNum: '4' });
});
