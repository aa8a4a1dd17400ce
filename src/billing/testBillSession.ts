import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../local-server/testing';
import type { BillProfile } from './billProfiles';
import { TestGoods } from './goods/testGoods';
import { type BillLine } from './lines/billLine';
import { TestBillStore } from './testBillStore';
import { dropDrafts } from './testForms';

/** For tests: starts the local service for the file, and ends the draft timers of each test's bills. */
export function billSession() {
  let service: TestService;
  let goods: TestGoods;
  const stores: TestBillStore[] = [];

  /** Another form in the current session. */
  const reopen = (profile?: Partial<BillProfile>) => {
    const store = TestBillStore.open(profile);
    stores.push(store);
    return store;
  };

  beforeAll(async () => {
    service = await TestService.start();
  });
  afterEach(() => {
    dropDrafts(stores);
    jest.restoreAllMocks();
    jest.useRealTimers();
  });
  afterAll(async () => {
    clearGlobalData();
    await service.stop();
  });

  return {
    get service() {
      return service;
    },
    get set() {
      return goods.set;
    },
    get goods() {
      return goods;
    },
    reopen,
    /** A new session with these system parameters, and an empty bill in it. */
    async open(params?: Record<string, string>, profile?: Partial<BillProfile>) {
      goods = await TestGoods.start(service, params);
      await container.resolve(UserStore).loadAccounts();
      return reopen(profile);
    },
  };
}

/** The pay items that hold an amount, by key without "finpay_". */
export const payments = (store: Pick<TestBillStore, 'payItems'>) =>
  Object.fromEntries(
    store.payItems
      .filter(({ paramValue }) => numberOf(paramValue))
      .map(({ key, paramValue }) => [key.replace('finpay_', ''), numberOf(paramValue)]),
  );

export const quantities = (lines: readonly BillLine[]) => lines.map(({ num }) => numberOf(num));

/** Puts a customer of the local database on the bill. */
export async function chooseCustomer(store: TestBillStore, id: string) {
  const customer = await store.customerDao.getCustomerWithID(id);
  store.updateFormItemPropsForKey('dwid', { value: customer?.name ?? '', paramValue: id });
  store.saveCustomerItem(customer);
}
