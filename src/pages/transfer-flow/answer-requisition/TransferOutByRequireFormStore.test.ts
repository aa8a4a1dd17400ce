import { container } from '@client/base/container/storeContainer';
import { requisitionTransferOps } from '@client/contract/requisitions';
import { AppMode } from '@client/contract/values';
import { LocationModel } from '@client/contract/warehouse';
import { runInAction } from 'mobx';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { bookOf } from '../../../../local-server/book/bookOf';
import { requisitionKind } from '../../../../local-server/book/kinds/requisition';
import { transferOutKind } from '../../../../local-server/book/kinds/transferOut';
import { pricedLine } from '../../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { styles } from '../../../../local-server/seed/goods';
import { COAT } from '../../../../local-server/TestShop';
import { TestService } from '../../../../local-server/testing';
import { TransferOutByRequireFormStore } from './TransferOutByRequireFormStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/** Shop 2 has asked for 10 and 3 coats. */
async function open(params?: Record<string, string>) {
  const set = await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN, params });
  const book = bookOf(set);
  const lines = ['10', '3'].map((num, index) =>
    pricedLine({ styleId: COAT, colorId: '1', sizeId: String(index + 1) }, { num, price: '0', cost: '0' }),
  );
  const requisition = book.post(
    requisitionKind,
    { shopId: '2', lines, extra: { targetinvid: '1' } },
    { operatorId: '105' },
  );
  const store = container.resolve(TransferOutByRequireFormStore);
  const load = () => {
    store.setID(requisition.id);
    return store.loadForm();
  };
  await load();
  return { set, book, store, load };
}

test('only counted goods are sent, at the amount of their count, and a failed save keeps the proposal', async () => {
  const { set, book, store, load } = await open();
  const [first] = store.lineRows.filter((row) => row.itemType === 'sku');
  store.counter.handleCheckCountChanged(first!, 6);
  const price = Number(set.table(styles).get(COAT).purprice);
  const proposed = store.skus;

  service.fail(requisitionTransferOps.save, { code: -1, msg: 'Busy' });
  await expect(store.save()).rejects.toThrow('Busy');
  expect(store.skus).toEqual(proposed);

  await store.save();
  expect(book.validBills(transferOutKind).at(-1)).toMatchObject({
    shopId: '1',
    totalNum: '6',
    total: String(price * 6),
    lines: [{ num: '6' }],
    extra: { invidref: '2' },
  });
  await load();
  expect(store.skus.map(({ num }) => Number(num))).toEqual([4, 3]);
});

test('what was counted stays when the request has changed, and is opened again', async () => {
  const { book, store } = await open();
  const [first] = store.lineRows.filter((row) => row.itemType === 'sku');
  store.counter.handleCheckCountChanged(first!, 6);
  const { id, lines } = book.get(store.id);
  book.edit(id, { lines: lines.map((line) => ({ ...line, num: '8' })) }, { operatorId: '105' });
  await expect(store.save()).rejects.toThrow(/ has been changed meanwhile/);
  await store.reopen();
  expect(store.skus.map((line) => store.counter.countsOf(line))).toEqual([
    { planned: 8, counted: 6 },
    { planned: 8, counted: 0 },
  ]);
});

test.each([
  [AppMode.VEK, LocationModel.sku, undefined],
  [AppMode.WMS, LocationModel.sku, 'line'],
  [AppMode.WMS, LocationModel.color, 'line'],
  [AppMode.WMS, LocationModel.style, 'style'],
  [AppMode.WMS, LocationModel.location, 'style'],
])(
  'in the application %s, with the location mode %s, the place of the locations is: %s',
  async (app, mode, place) => {
    const { store } = await open({ dres_location_mode: String(mode) });
    runInAction(() => {
      store.appStore.currentMode = app;
    });
    expect(store.locationsAt).toBe(place);
  },
);
