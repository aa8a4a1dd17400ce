/*
 * Checks what happens when two people edit the same bill and the second one saves an outdated
 * copy. The save must be refused with a message listing the changes, and saving over it must keep
 * the lines that the other person changed. One test runs this over eight kinds of bill, the other
 * checks the wording for a requisition. All cases share a service and a session that are set up
 * once, and drafts are dropped after each case.
 */
import { clearGlobalData, type StoreClass } from '@client/base/container/storeContainer';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { sameValue } from '@/billing/items/billFormItem';
import { testLine } from '@/billing/lines/testLines';
import { dropDrafts, openForm } from '@/billing/testForms';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { PurchaseBillFormStore } from '@/pages/purchase-flow/purchase-bill-form/PurchaseBillFormStore';
import { PurchaseOrderBillFormStore } from '@/pages/purchase-flow/purchase-order-form/PurchaseOrderBillFormStore';
import { SaleReturnNotiFormStore } from '@/pages/return-notices/customer/SaleReturnNotiFormStore';
import { FactoryReturnNotiFormStore } from '@/pages/return-notices/provider/FactoryReturnNotiFormStore';
import { SaleOrderBillFormStore } from '@/pages/sale-flow/sale-order-form/SaleOrderBillFormStore';
import { SampleClothingLendingFormStore } from '@/pages/sample-lending/form/SampleClothingLendingFormStore';
import { RequireGoodsFormStore } from '@/pages/transfer-flow/require-goods-form/RequireGoodsFormStore';
import { TransferOutFormStore } from '@/pages/transfer-flow/transfer-out-form/TransferOutFormStore';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { styles } from '../../../local-server/seed/goods';
import { COAT, TestShop } from '../../../local-server/TestShop';
import { TestService } from '../../../local-server/testing';

let service: TestService;
let shop: TestShop;
beforeAll(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
});
afterEach(() => dropDrafts());
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/**
 * These are functions because the table below is built before beforeAll has set shop.
 */
const ann = () => shop.ann;
const provider = () => shop.set.table(styles).get(COAT).dwid;
const otherShop = () => '2';

test.each<[string, StoreClass<CoreBillFormStore>, () => string]>([
  ['sale order', SaleOrderBillFormStore, ann],
  ['purchase', PurchaseBillFormStore, provider],
  ['purchase order', PurchaseOrderBillFormStore, provider],
  ['transfer', TransferOutFormStore, otherShop],
  ['requisition', RequireGoodsFormStore, otherShop],
  ['sample lending', SampleClothingLendingFormStore, ann],
  ['return notice of a customer', SaleReturnNotiFormStore, ann],
  ['return notice to a provider', FactoryReturnNotiFormStore, provider],
])('two people who change different lines keep both: %s', async (_, Form, partner) => {
  const open = (pk?: string) => openForm(Form, pk);
  // Sets the number of pieces in one line of the coat, found by its place in the bill.
  const count = (form: CoreBillFormStore, index: number, num: number) =>
    form.skuDidChnagedAtIndex({ num }, index, COAT);

  const first = await open();
  // The partner and the required items are all that a new bill needs filled before its first save.
  const empty = [...first.fromItemsMap.values()].filter(
    (item) => item === first.partnerItem || item.isRequired,
  );
  // An empty text, '0' and a text that isn't a number all count as not filled. Items that already
  // have an id keep it.
  for (const { key, paramValue } of empty)
    if (!Number(paramValue)) first.updateFormItemPropsForKey(key, sameValue(partner()));
  // Two lines of 3 pieces make the 6 from which the message below starts.
  await first.setSkus(['2_3', '2_4'].map((sku) => testLine({ sku: `${COAT}_${sku}`, num: 3 })));
  const { pk } = await first.save();

  const [mine, colleague] = [await open(pk), await open(pk)];
  count(colleague, 0, 5);
  // Depending on the form, the note is kept under one of these two keys.
  const noteKey = ['remark', 'rem'].find((key) => colleague.fromItemsMap.get(key));
  colleague.updateFormItemPropsForKey(noteKey, sameValue('Call'));
  await colleague.save();
  expect(mine.droppedOnReopen).toBe('');
  count(mine, 1, 7);
  expect(mine.droppedOnReopen).toBe('Goods');
  // Turns the refusal into a value. If the save went through, message wouldn't match and the test
  // would fail.
  const { message, extErrorInfo } = await mine.save().catch((error) => error);
  // The colleague's 5 + 3 gives 8 pieces, and the bill with both changes has 5 + 7 = 12.
  expect(message).toMatch(/\nTotal: 6 → 8 pcs.*\n(.*\n)+Total: 12 pcs/);
  expect(message).toContain('\nNote: - → Call\n');
  // Hands back the version and the settled changes from the refusal, so that the next save is
  // accepted.
  await mine.saveOver(extErrorInfo.version, extErrorInfo.settledByOthers);
  await mine.save();
  expect((await open(pk)).skus.map(({ num }) => Number(num))).toEqual([5, 7]);
});

test('two people who change a requisition: "Save mine" names the warehouse that the colleague asks instead', async () => {
  const first = await openForm(RequireGoodsFormStore);
  const ask = (form: CoreBillFormStore, value: string, paramValue: string) =>
    form.updateFormItemPropsForKey('targetinvid', { value, paramValue });
  ask(first, 'Riverside Arcade', '2');
  await first.setSkus([testLine({ sku: `${COAT}_2_3` })]);
  const { pk } = await first.save();
  const [mine, colleague] = [
    await openForm(RequireGoodsFormStore, pk),
    await openForm(RequireGoodsFormStore, pk),
  ];
  ask(colleague, 'Dock Warehouse', '3');
  await colleague.save();
  // The user has changed nothing, yet the save is refused because the colleague's came first. The
  // message must show the names and not the ids 2 and 3.
  await expect(mine.save()).rejects.toThrow(/: Riverside Arcade → Dock Warehouse/);
});
