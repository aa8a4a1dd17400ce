import { container, type StoreClass } from '@client/base/container/storeContainer';
import type { Operation } from '@client/contract/operation';
import { requireGoodsOps } from '@client/contract/requisitions';
import { customerReturnNoticeOps, providerReturnNoticeOps } from '@client/contract/returnNotices';
import { transferInOps } from '@client/contract/transfers';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { SaleReturnNotiFormStore } from '@/pages/return-notices/customer/SaleReturnNotiFormStore';
import { FactoryReturnNotiFormStore } from '@/pages/return-notices/provider/FactoryReturnNotiFormStore';
import { bookOf } from '../../../local-server/book/bookOf';
import { transferInKind } from '../../../local-server/book/kinds/transferIn';
import { transferOutKind } from '../../../local-server/book/kinds/transferOut';
import { pricedLine } from '../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { COAT } from '../../../local-server/TestShop';
import { TestService } from '../../../local-server/testing';
import { CheckGoodsFormStore } from './check-goods/CheckGoodsFormStore';
import { RequireGoodsFormStore } from './require-goods-form/RequireGoodsFormStore';
import { TransferInFormStore } from './transfer-in-form/TransferInFormStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterEach(() => service.reset());
afterAll(() => service.stop());

const create = <Form>(Store: new (...args: never[]) => Form) => container.resolve(Store as StoreClass<Form>);

test.each<[string, new (...args: never[]) => CoreBillFormStore, Pick<Operation, 'id'>]>([
  ['a requisition', RequireGoodsFormStore, requireGoodsOps.load],
  ["a customer's return notice", SaleReturnNotiFormStore, customerReturnNoticeOps.load],
  ['a return notice for a supplier', FactoryReturnNotiFormStore, providerReturnNoticeOps.load],
])('%s without lines opens', async (_, Store, operation) => {
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  const store = create(Store);
  service.respond(operation, { pk: '7', remark: 'Call first', rem: 'Call first' } as object);
  store.setID('7');
  await store.loadForm();
  store.draft.cancelTimer();
  const note = store.fromItemsMap.get('remark') ?? store.fromItemsMap.get('rem');
  expect([note?.value, store.skus]).toEqual(['Call first', []]);
});

test.each(['the form', 'the check'])('%s receives a transfer that arrives without its id', async (page) => {
  const book = bookOf(await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN }));
  const sku = { styleId: COAT, colorId: '1', sizeId: '1' };
  const lines = [pricedLine(sku, { num: '5', price: '100', cost: '50' })];
  const transfer = { shopId: '2', stockShopId: '2', lines, extra: { invidref: '1' } };
  const { id } = book.post(transferOutKind, transfer, { operatorId: '101' });
  service.change(transferInOps.loadWaiting, { pk: undefined });
  const store = create<TransferInFormStore | CheckGoodsFormStore>(
    page === 'the form' ? TransferInFormStore : CheckGoodsFormStore,
  );
  if (store instanceof CheckGoodsFormStore) store.setType('transferIn');
  store.setID(id);
  await store.loadForm();
  expect(store.isEdit).toBe(true);
  if (store instanceof CheckGoodsFormStore) store.counter.matchAll();
  await store.save();
  store.draft.cancelTimer();
  expect(book.validBills(transferInKind).at(-1)).toMatchObject({ sourceId: id, totalNum: '5' });
});
