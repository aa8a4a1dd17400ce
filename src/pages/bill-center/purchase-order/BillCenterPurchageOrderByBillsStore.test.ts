/*
 * Checks that the add button of the purchase order list follows the user's field rights when these
 * arrive late. The store is created while the provider field is still denied, then the real rights
 * are read and the list is loaded.
 */
import { container } from '@client/base/container/storeContainer';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { BillCenterPurchageOrderByBillsStore } from './BillCenterPurchageOrderByBillsStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test("orders can be added even if the user's rights to fields arrive after the page has opened", async () => {
  await startLoadedTestSession(service);
  const params = container.resolve(BizParamsStore);
  // Denies the provider field by hand, which hides the button when the constructor runs.
  params.onGetSensitiveFieldsParams({ dataList: [{ code: 'styleproviderid', val: '0' }] });
  const store = container.resolve(BillCenterPurchageOrderByBillsStore);
  expect(store.fastAddBtnHidden).toBe(true);

  await params.loadSensitiveFieldsParams();
  // Reading the rights does not touch the store's flag; it is computed again once a page has
  // loaded.
  await store.load(true);
  expect(store.fastAddBtnHidden).toBe(false);
});
