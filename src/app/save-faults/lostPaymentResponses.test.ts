import { clearGlobalData, container, type StoreClass } from '@client/base/container/storeContainer';
import { dueAdjustOps, receivableAdjustOps } from '@client/contract/moneyBills';
import type { Operation } from '@client/contract/operation';
import { billsOf, type RecordForm, recordForm, testLostResponses } from '@/app/testing/lostResponses';
import { sameValue } from '@/components/form-edit/formItem';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { DueAdjustEditStore } from '@/pages/mine/finance/balance-adjustments/DueAdjustEditStore';
import { ReceivableAdjustBillEditStore } from '@/pages/mine/finance/balance-adjustments/ReceivableAdjustBillEditStore';
import type { MoneyBillFormStore } from '@/pages/mine/finance/money-bill/MoneyBillFormStore';
import type { Bill, BillKind } from '../../../local-server/book/Bill';
import { customerAdjustmentKind } from '../../../local-server/book/kinds/customerAdjustment';
import { providerAdjustmentKind } from '../../../local-server/book/kinds/providerAdjustment';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { TestShop } from '../../../local-server/TestShop';
import { TestService } from '../../../local-server/testing';

let service: TestService;
let shop: TestShop;
beforeAll(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  await container.resolve(UserStore).loadAccounts();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

const fill = (store: MoneyBillFormStore, values: Record<string, string>) => {
  for (const [key, value] of Object.entries(values)) store.updateItemPropsForKey(key, sameValue(value));
};

const openNew =
  <Store extends MoneyBillFormStore>(Form: StoreClass<Store>) =>
  async () => {
    const store = container.resolve(Form);
    await store.setID('');
    return store;
  };

const contentOf = ({ partnerId, total, remark }: Bill) => ({ partnerId, total, remark });

/** A correction of what `partners` owe, or are owed. */
const adjustment = (
  Store: StoreClass<MoneyBillFormStore>,
  operation: Pick<Operation, 'id'>,
  kind: BillKind,
  [first, second]: [string, string],
): RecordForm<unknown> => {
  const open = openNew(Store);
  return recordForm<MoneyBillFormStore>({
    open,
    next: open,
    save: (store) => store.save(),
    operation,
    enterA: (store) => fill(store, { dwid: first, money: '50', rem: 'Deposit' }),
    a: { partnerId: first, total: '-50', remark: 'Deposit' },
    changeA: (store) => fill(store, { money: '70' }),
    change: { total: '-70' },
    enterB: (store) => fill(store, { dwid: second, money: '30' }),
    b: { partnerId: second, total: '-30', remark: '' },
    records: billsOf(() => shop, kind, contentOf),
    colleague: { remark: 'Checked' },
  });
};

testLostResponses(() => service, {
  'adjustment of what a customer owes': adjustment(
    ReceivableAdjustBillEditStore,
    receivableAdjustOps.save,
    customerAdjustmentKind,
    ['2001', '2002'],
  ),
  'adjustment of what a provider is owed': adjustment(
    DueAdjustEditStore,
    dueAdjustOps.save,
    providerAdjustmentKind,
    ['9001', '9002'],
  ),
});
