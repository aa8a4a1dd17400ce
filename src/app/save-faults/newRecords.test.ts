/*
 * Checks that a new customer, provider or style is stored exactly once although the responses to
 * its first saves were lost. The requests have no key to tell a repeat from a new record, so the
 * tests vary what is typed, or changed by a colleague, between the lost save and the next one.
 * Each test starts a session, counts the rows that are there, and then compares those added after
 * them with what was typed. The forms table holds what differs between partners and styles, so
 * that one set of tests serves both.
 */
import { clearGlobalData, container, type StoreClass } from '@client/base/container/storeContainer';
import { customerOps } from '@client/contract/customers';
import { goodsOps } from '@client/contract/goods';
import type { Operation } from '@client/contract/operation';
import { providerOps } from '@client/contract/providers';
import { PartnerKind } from '@client/contract/values';
import type { FormEditStore } from '@/components/form-edit/FormEditStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { GoodsFormStore, StoredAlreadyError } from '@/pages/goods-flow/form/GoodsFormStore';
import { CustomerEditStore } from '@/pages/information/customer-edit/CustomerEditStore';
import type { PartnerEditStore } from '@/pages/information/partner-form/PartnerEditStore';
import { fillForm } from '@/pages/information/partner-form/testForms';
import { ProviderEditStore } from '@/pages/information/provider-edit/ProviderEditStore';
import type { AccountSet } from '../../../local-server/core/AccountSet';
import { styles } from '../../../local-server/seed/goods';
import { newPartner, partners } from '../../../local-server/seed/partners';
import { TestService } from '../../../local-server/testing';

type Values = Record<string, string>;

/** A form for new records, whose requests have no key. */
interface NewRecordForm {
  save: Pick<Operation, 'id'>;
  open(): Promise<FormEditStore>;
  /**
   * Its keys also decide which fields the tests compare, so a field that is missing here goes
   * unchecked.
   */
  first: Values;
  /** What is typed over the first record to enter the next one. */
  next: Values;
  /** What the next record then has. */
  nextStored: Values;
  /** What the user is told when he saves the first record once more after the next one. */
  again: string;
  /**
   * The part of a table that the tests need. It works on the rows directly, past the form and the
   * service's operations.
   */
  rows(set: AccountSet): {
    all(): { id: string }[];
    change(id: string, fields: object): unknown;
    remove(id: string): unknown;
  };
  /** Adds a record with these values on another device. */
  add(set: AccountSet, values: Values): void;
}

/**
 * Customers and providers share one table and one set of values. They differ in the store, the
 * operation and the kind given to a record added on another device.
 */
const partnerForm = (Store: unknown, kind: PartnerKind, save: Pick<Operation, 'id'>): NewRecordForm => ({
  save,
  async open() {
    const store = container.resolve(Store as StoreClass<PartnerEditStore>);
    await store.open();
    return store as FormEditStore;
  },
  first: { nameshort: 'Zoe', phone: '7700900', rem: 'Late', addr: '1 Mill Road' },
  next: { nameshort: 'Ida', phone: '7700901' },
  nextStored: { nameshort: 'Ida', phone: '7700901', rem: '', addr: '' },
  again: 'saved',
  rows: (set) => set.table(partners),
  // The form calls the field nameshort but the row calls it name, so it is renamed here. The
  // values come after the defaults of newPartner and win over them.
  add(set, { nameshort: name = '', ...values }) {
    set.table(partners).add({ ...newPartner(set, kind), name, ...values });
  },
});

const forms: Record<string, NewRecordForm> = {
  customer: partnerForm(CustomerEditStore, PartnerKind.customer, customerOps.save),
  provider: partnerForm(ProviderEditStore, PartnerKind.provider, providerOps.save),
  style: {
    save: goodsOps.save,
    async open() {
      const store = container.resolve(GoodsFormStore);
      await store.open();
      return store as unknown as FormEditStore;
    },
    first: { code: 'N1', name: 'Shirt', rem: 'Late', origin: 'Porto' },
    next: { code: 'N2', name: 'Dress' },
    // The user is asked, and then starts from a copy.
    nextStored: { code: 'N2', name: 'Dress', rem: 'Late', origin: 'Porto' },
    again: '款号 N1 已存在',
    rows: (set) => set.table(styles),
    add(set, values) {
      // Borrows the fields of the first style in the table, so that the new row is complete. Its
      // id is left out, as the copy must not pass for the same style.
      const [{ id: _, ...like }] = set.table(styles).all() as [ReturnType<typeof Object.assign>];
      set.table(styles).add({ ...like, colorids: '', sizeids: '', ...values });
    },
  },
};

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

describe.each(Object.entries(forms))('a new %s whose save got no response', (_, form) => {
  const { first, next, nextStored } = form;
  let set: AccountSet;
  // The number of rows before the test. Rows from this index on count as added by it, which relies
  // on new rows coming last.
  let earlier: number;
  let store: FormEditStore;

  /** What was added since the start, with the fields that the form has filled in. */
  const stored = () =>
    form
      .rows(set)
      .all()
      .slice(earlier)
      .map((row) => {
        // Gives partner rows the field name that the form uses. Style rows get it too, but it
        // drops out below because their first record has no nameshort.
        const values: Values = { ...row, nameshort: (row as unknown as Values)['name']! };
        return Object.fromEntries(Object.keys(first).map((key) => [key, values[key]]));
      });
  const lastId = () => form.rows(set).all().at(-1)!.id;

  async function start() {
    set = await startLoadedTestSession(service);
    earlier = form.rows(set).all().length;
  }

  async function open() {
    store = await form.open();
    fillForm(store, first);
  }

  // Lets a save fail for the user in one of two ways: the service stores the record and its answer
  // is lost, or the request does not get through at all. The fault has no limit, so automatic
  // repeats cannot get past it, and it is lifted afterwards so that the next save works.
  async function lose(isStored: boolean) {
    if (isStored) service.loseAnswer(form.save, Number.POSITIVE_INFINITY);
    else service.fail(form.save, 'disconnect', Number.POSITIVE_INFINITY);
    await expect(store.save()).rejects.toThrow(/network|connect/i);
    service.reset();
  }

  /** Saves another record than before. Only the form of a style asks, and adds one. */
  async function saveNext() {
    try {
      await store.save();
    } catch (error) {
      if (!(error instanceof StoredAlreadyError)) throw error;
      await (store as unknown as GoodsFormStore).setupFormCopy();
      await store.save();
    }
  }

  // Registered before the tests' own steps, so a record added on another device in a test comes
  // after the count and is seen by stored.
  beforeEach(start);
  afterEach(() => {
    // The service lives on through all tests, so leftover rows would clash with the same names in
    // the next one. The slice is a separate list, which removing rows does not disturb.
    for (const { id } of form.rows(set).all().slice(earlier)) form.rows(set).remove(id);
  });

  // Two saves are lost and the third gets through, with rem changed from 'Late' to 'Early' after
  // the first. One row with 'Early' must remain, whether or not the lost saves were stored.
  test.each([false, true])('is there once, as it was entered last (it was stored: %s)', async (isStored) => {
    await open();
    await lose(isStored);
    fillForm(store, { rem: 'Early' });
    await lose(isStored);
    await store.save();
    expect(stored()).toEqual([{ ...first, rem: 'Early' }]);
  });

  // For partners, rem and addr must be empty in the second row, although the form still held
  // 'Late' and '1 Mill Road' from the first.
  test('is followed by the next one, which has only what was typed since', async () => {
    await open();
    await lose(true);
    fillForm(store, next);
    await saveNext();
    expect(stored()).toEqual([first, nextStored]);
  });

  test('is not added again after the next one', async () => {
    await open();
    await lose(true);
    fillForm(store, next);
    await saveNext();
    fillForm(store, first);
    // Both outcomes are turned into a text, since a partner form reports success here while the
    // style form is refused. Either way there must still be two rows.
    const again = await saveNext().then(
      () => 'saved',
      ({ message }: Error) => message,
    );
    expect(again).toMatch(form.again);
    expect(stored()).toEqual([first, nextStored]);
  });

  test('is corrected before the next one is added', async () => {
    await open();
    await lose(true);
    fillForm(store, { rem: 'Early' });
    await store.save();
    // All fields are typed this time, so the second row keeps 'Late' from first and does not take
    // over the corrected 'Early'.
    fillForm(store, { ...first, ...next });
    await saveNext();
    expect(stored()).toEqual([
      { ...first, rem: 'Early' },
      { ...first, ...next },
    ]);
  });

  test('does not replace one like it that was there before', async () => {
    form.add(set, { ...first, rem: 'Old' });
    await open();
    // The lost save stored nothing, so the row with the same name is someone else's. The form must
    // not take it for its own and overwrite 'Old'.
    await lose(false);
    fillForm(store, { addr: '2 Bay Road', origin: 'Oslo' });
    await expect(store.save()).rejects.toThrow(/已存在/);
    expect(stored()).toEqual([{ ...first, rem: 'Old' }]);
  });

  test.each<Values>([{}, { rem: 'Early' }])(
    'keeps what a colleague has changed, with the change %j',
    async (change) => {
      await open();
      await lose(true);
      // One change serves both forms: addr shows in the partner rows and origin in the style rows,
      // as stored compares just the fields of first.
      form.rows(set).change(lastId(), { addr: '2 Bay Road', origin: 'Oslo' });
      // Read after the colleague's change and before the save. The form still holds the old
      // address or origin and must not write it back.
      const [theirs] = stored();
      fillForm(store, change);
      await store.save();
      expect(stored()).toEqual([{ ...theirs, ...change }]);
    },
  );

  test('that a colleague has disabled is not changed without a word', async () => {
    await open();
    await lose(true);
    form.rows(set).change(lastId(), { delflag: '1' });
    fillForm(store, { rem: 'Early' });
    await expect(store.save()).rejects.toThrow(/disabled/);
    // The rem is still 'Late', so the refused save has changed nothing. The delflag is not among
    // the compared fields.
    expect(stored()).toEqual([first]);
  });
});
