import { BillState } from '@client/contract/bills';
import type { Operation } from '@client/contract/operation';
import { userDataOps } from '@client/contract/userData';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { PayKey } from '@/billing/money/payWays';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { storedDrafts } from '@/billing/testForms';
import { moveToShop } from '@/components/switch-shop/moveToShop';
import { AppLaunchState } from '@/core/session/UserStore';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { bookOf } from '../../../local-server/book/bookOf';
import { accounts, cashAccount } from '../../../local-server/seed/settlementAccounts';
import { PurchaseBillFormStore } from './purchase-bill-form/PurchaseBillFormStore';
import { purchaseSession } from './testPurchaseSession';

const session = purchaseSession();
const [OLD, NEW, OTHER] = ['1', '2', '3'] as const;

afterEach(() => moveToShop(OLD));

type Form = new (...args: never[]) => CoreBillFormStore;

test.each<
  [string, Form, (store: CoreBillFormStore) => unknown, { shop: string; stock: string; account: string }]
>([
  ['purchase', PurchaseBillFormStore, () => {}, { shop: NEW, stock: NEW, account: NEW }],
  ['sale', SaleBillFormStore, () => {}, { shop: NEW, stock: NEW, account: NEW }],
  [
    'purchase for a shop that was chosen',
    PurchaseBillFormStore,
    (store) => store.setShopInfo(OTHER, 'Warehouse'),
    { shop: NEW, stock: OTHER, account: NEW },
  ],
  [
    'held purchase',
    PurchaseBillFormStore,
    async (store) => {
      const { pk } = await store.save({ invalidflag: BillState.pending });
      store.setID(pk);
      await store.loadForm();
    },
    { shop: OLD, stock: OLD, account: OLD },
  ],
])('the user is moved to another shop while a %s is open', async (_, form, prepare, expected) => {
  const { goods, line, mill } = await session.start({ sales_remote_deliver_mode: '1' });
  const banks = goods.set.table(accounts);
  for (const shop of [OLD, NEW]) banks.add({ ...cashAccount(goods.set, shop), typeid: '5' });
  const store = await session.open(form);
  await store.usertStore.loadAccounts();
  const opened = renderHook(() => useBillOpening(store, { skus: [line({ num: 1 })] }));
  await waitFor(() => expect(store.skus).toHaveLength(1));
  store.updateFormItemPropsForKey('dwid', { value: mill.name, paramValue: mill.id });
  const mobilePay = store.fromItemsMap.get(PayKey.mobilePay)!;
  store.clearPayWaysMoney();
  store.onClickPayWayFormItem(mobilePay);
  store.selectFormItemAccountAtIndex(mobilePay, store.mobilePayBanks.length - 1);
  await act(async () => prepare(store));
  store.cacheFormData();

  await act(() => moveToShop(NEW));
  store.cacheFormData();
  await store.draft.written;
  expect([...storedDrafts().keys()].filter((key) => !key.startsWith(store.cacheFormKey))).toEqual([]);
  const { pk } = await store.save();
  opened.unmount();
  const { shopId, stockShopId, payments } = bookOf(goods.set).get(pk);
  const { invid: account } = banks.get(payments[0]!.accountId);
  expect({ shop: shopId, stock: stockShopId, account }).toEqual(expected);
  await act(() => moveToShop(OLD));
  expect(await store.loadCacheFormData()).toBeUndefined();
});

test.each<[string, Pick<Operation, 'id'>]>([
  ['the accounts', userDataOps.batch],
  ['the rights', userDataOps.permissions],
])('a lost request for %s at a change of shop is repeated before a bill is paid', async (_, operation) => {
  const { goods, line, mill } = await session.start();
  const banks = goods.set.table(accounts);
  for (const shop of [OLD, NEW]) banks.add({ ...cashAccount(goods.set, shop), typeid: '5' });
  const store = await session.open(PurchaseBillFormStore);
  const { usertStore } = store;
  await usertStore.loadAccounts();
  usertStore.launchState = AppLaunchState.AppLaunchStateLogIn;
  // The first call and its repetitions.
  session.service.fail(operation, 500, 3);
  await moveToShop(NEW).catch(() => {});

  const opened = renderHook(() => useBillOpening(store, { skus: [line({ num: 1 })] }));
  await waitFor(() => expect(store.skus).toHaveLength(1));
  store.updateFormItemPropsForKey('dwid', { value: mill.name, paramValue: mill.id });
  store.clearPayWaysMoney();
  store.onClickPayWayFormItem(store.fromItemsMap.get(PayKey.mobilePay)!);
  const { pk } = await store.save();
  opened.unmount();
  const { shopId, payments } = bookOf(goods.set).get(pk);
  expect([shopId, banks.get(payments[0]!.accountId).invid]).toEqual([NEW, NEW]);
});
