/*
 * Checks what becomes of a new customer, provider or style when the response to its save is lost,
 * or when its form is left. Each form is described as a RecordForm: how it is opened, filled in
 * and saved, and how its rows are read straight from the account set. Two shared suites then run
 * over these descriptions. One service is started for the whole run, so names and codes get a test
 * number when they are typed and lose it again when rows are read back.
 */
import { clearGlobalData, container, type StoreClass } from '@client/base/container/storeContainer';
import { customerOps } from '@client/contract/customers';
import { goodsOps } from '@client/contract/goods';
import type { Operation } from '@client/contract/operation';
import { providerOps } from '@client/contract/providers';
import { type RecordForm, recordForm, testLeaving, testLostResponses } from '@/app/testing/lostResponses';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { GoodsFormStore, StoredAlreadyError } from '@/pages/goods-flow/form/GoodsFormStore';
import { CustomerEditStore } from '@/pages/information/customer-edit/CustomerEditStore';
import type { PartnerEditStore } from '@/pages/information/partner-form/PartnerEditStore';
import { fillForm } from '@/pages/information/partner-form/testForms';
import { ProviderEditStore } from '@/pages/information/provider-edit/ProviderEditStore';
import type { AccountSet } from '../../../local-server/core/AccountSet';
import { styles } from '../../../local-server/seed/goods';
import { partners } from '../../../local-server/seed/partners';
import { TestService } from '../../../local-server/testing';

type Values = Record<string, string>;

let service: TestService;
let set: AccountSet;
beforeAll(async () => {
  service = await TestService.start();
  // The session needs the running service. The account set it gives is what the records functions
  // below read and change without going through a form.
  set = await startLoadedTestSession(service);
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/** The service refuses a second record of the same name or number, so each test has its own. */
let testNumber = 0;
beforeEach(() => {
  testNumber += 1;
});
/**
 * Appends the current test's number to code if the values have one, else to nameshort. In the
 * third test 'Zoe' becomes 'Zoe-3' and the shirt's code 'N' becomes 'N-3', while its name stays
 * 'Shirt'. The values are copied, so a and b keep their plain names for comparison.
 */
const withNumber = (values: Values): Values => {
  const key = 'code' in values ? 'code' : 'nameshort';
  return { ...values, [key]: `${values[key]}-${testNumber}` };
};
/**
 * Undoes withNumber for rows that are read back: 'Zoe-3' gives 'Zoe'. A hyphen is cut off only if
 * nothing but digits follows it up to the end.
 */
const withoutNumber = (value = '') => value.replace(/-\d+$/, '');

/** Forms whose requests have no key. */
const partnerForm = (Store: unknown, operation: Pick<Operation, 'id'>) => {
  const a = { nameshort: 'Zoe', phone: '7700900', rem: 'Late', addr: '1 Mill Road' };
  return recordForm<PartnerEditStore>({
    async open() {
      const store = container.resolve(Store as StoreClass<PartnerEditStore>);
      await store.open();
      return store;
    },
    save: (store) => store.save(),
    operation,
    // The number is added inside the callback, because testNumber is still 0 while this
    // description is built.
    enterA: (store) => fillForm(store, withNumber(a)),
    a,
    changeA: (store) => fillForm(store, { rem: 'Early' }),
    change: { rem: 'Early' },
    // Neither rem nor addr is typed here, and b expects both to be empty, so a 'Late' left over
    // from the first record would show.
    enterB: (store) => fillForm(store, withNumber({ nameshort: 'Ida', phone: '7700901' })),
    b: { nameshort: 'Ida', phone: '7700901', rem: '', addr: '' },
    isUnique: true,
    correctsAtOnce: true,
    records: {
      list: () =>
        set
          .table(partners)
          .all()
          .map(({ id, name, phone, rem, addr }) => ({
            id,
            content: { nameshort: withoutNumber(name), phone, rem, addr },
          })),
      change: (id) => set.table(partners).change(id, { addr: '2 Bay Road' }),
      disable: (id) => set.table(partners).change(id, { delflag: '1' }),
    },
    colleague: { addr: '2 Bay Road' },
  });
};

async function openStyle() {
  const store = container.resolve(GoodsFormStore);
  await store.open();
  // As the page does.
  store.markUnchanged();
  return store;
}

/** Answers the question whether another style is meant, which then starts from a copy. */
async function saveStyle(store: GoodsFormStore) {
  try {
    await store.save();
  } catch (error) {
    // An error about a disabled style is passed on like any unexpected one. The save after the
    // copy is outside the try, so its failure reaches the test too.
    if (!(error instanceof StoredAlreadyError) || error.message.includes('disabled')) throw error;
    await store.setupFormCopy();
    await store.save();
  }
}

const shirt = { code: 'N', name: 'Shirt', rem: 'Late', origin: 'Porto' };
const dress = { code: 'D', name: 'Dress', rem: 'Soft', origin: 'Rome' };

const forms: Record<string, RecordForm<unknown>> = {
  customer: partnerForm(CustomerEditStore, customerOps.save),
  provider: partnerForm(ProviderEditStore, providerOps.save),
  style: recordForm<GoodsFormStore>({
    open: openStyle,
    next: openStyle,
    save: saveStyle,
    operation: goodsOps.save,
    enterA: (store) => fillForm(store, withNumber(shirt)),
    a: shirt,
    changeA: (store) => fillForm(store, { rem: 'Early' }),
    change: { rem: 'Early' },
    enterB: (store) => fillForm(store, withNumber(dress)),
    b: dress,
    isUnique: true,
    correctsAtOnce: true,
    records: {
      list: () =>
        set
          .table(styles)
          .all()
          .map(({ id, code, name, rem, origin }) => ({
            id,
            content: { code: withoutNumber(code), name, rem, origin },
          })),
      change: (id) => set.table(styles).change(id, { origin: 'Oslo' }),
      disable: (id) => set.table(styles).change(id, { delflag: '1' }),
    },
    colleague: { origin: 'Oslo' },
    // Passes the draft through JSON, so that whatever cannot be written as text is gone, as after
    // a real restart. The form is opened first and the draft then put into it.
    async restart(store) {
      const draft = JSON.parse(JSON.stringify(store.toDraft()));
      const next = await openStyle();
      await next.restore(draft);
      return next;
    },
  }),
};

// The service is passed as a function, since this call runs while tests are collected, before
// beforeAll has set the variable.
testLostResponses(() => service, forms);
testLeaving(() => service, forms);
