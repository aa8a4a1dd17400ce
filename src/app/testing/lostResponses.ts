import { alertHelper } from '@client/base/dialogs/alertHelper';
import { type Layer, layers } from '@client/base/dialogs/layers';
import { i18n } from '@client/base/i18n/i18n';
import { BillState } from '@client/contract/bills';
import type { Operation } from '@client/contract/operation';
import { waitFor } from '@testing-library/react-native';
import { askBeforeLeaving, type Editor } from '@/components/navigation-header/askBeforeLeaving';
import type { Bill, BillKind } from '../../../local-server/book/Bill';
import type { TestShop } from '../../../local-server/TestShop';
import type { TestService } from '../../../local-server/testing';

/** One attempt and its two retries. */
const ATTEMPTS = 3;

/** What a record has, in a few words of the test's own. */
type Content = Record<string, unknown>;

/** The records that the service has, and what a colleague does with one. */
export interface StoredRecords {
  /** Those that are not voided, oldest first. */
  list(): { id: string; content: Content }[];
  change?(id: string): unknown;
  disable?(id: string): unknown;
}

/** A form for new records. */
export interface RecordForm<Store> {
  open(): Promise<Store>;
  save(store: Store): Promise<unknown>;
  /** If the page closes after a save, opens it for the next record. */
  next?(): Promise<Store>;
  /** The request whose response is lost. */
  operation: Pick<Operation, 'id'>;
  enterA(store: Store): unknown;
  a: Content;
  /** What the user changes of A afterwards. */
  changeA(store: Store): unknown;
  change: Content;
  /**
   * Enters B, which has nothing of A, on a form that may still show A. Absent if the page has one record, such as the sale
   * of an order.
   */
  enterB?(store: Store): unknown;
  b?: Content;
  /** On a form that shows B, goes back to A by entering its customer or category, and `change`. */
  reenterA?(store: Store): unknown;
  /** Makes A the next record by a change of its customer or receiver alone. */
  readdress?(store: Store): unknown;
  /** The form can't correct a stored record, and says so. */
  neverCorrects?: boolean;
  /** The next save corrects the stored record. Other forms first say that it is stored. */
  correctsAtOnce?: boolean;
  /** The service refuses a second record like A, and keeps its name taken after it was disabled. */
  isUnique?: boolean;
  records: StoredRecords;
  /** What the colleague changes, if there is a `change` in `records`. */
  colleague?: Content;
  /** Only for forms with a draft: restarts the app, and goes on with the draft. */
  restart?(store: Store): Promise<Store>;
}

/** An entry of the table. Hides the type of the store. */
export const recordForm = <Store>(form: RecordForm<Store>) => form as unknown as RecordForm<unknown>;

/** For forms that save bills. The colleague changes the remark to "Checked". */
export const billsOf = (
  shop: () => TestShop,
  kind: BillKind,
  read: (bill: Bill) => Content,
): StoredRecords => ({
  list: () =>
    shop()
      .book.bills(kind)
      .filter(({ state }) => state !== BillState.disabled)
      .map((bill) => ({ id: bill.id, content: read(bill) })),
  change: (id) => shop().book.edit(id, { remark: 'Checked' }, { operatorId: '102' }),
  disable: (id) => shop().book.disable(id, { operatorId: '102' }),
});

const messageOf = ({ element }: Layer) => (element.props as { message?: string }).message ?? '';

/** Of the dialogs, and of the errors of failed saves. */
const CHANGES_MISSING = /changed (since|anything)/;

/** One form with record A, and what the service has stored since it was opened. */
class Page {
  private readonly earlier: Set<string>;

  private constructor(
    private readonly service: TestService,
    readonly form: RecordForm<unknown>,
    public store: unknown,
  ) {
    this.earlier = new Set(form.records.list().map(({ id }) => id));
  }

  static async open(service: TestService, form: RecordForm<unknown>): Promise<Page> {
    service.reset();
    const page = new Page(service, form, await form.open());
    await form.enterA(page.store);
    return page;
  }

  private get added() {
    return this.form.records.list().filter(({ id }) => !this.earlier.has(id));
  }

  get stored(): Content[] {
    return this.added.map(({ content }) => content);
  }

  /** The id of the first record that was stored. */
  get id(): string {
    return this.added[0]!.id;
  }

  async failToSave({ arrives }: { arrives: boolean }): Promise<void> {
    const { service, form } = this;
    if (arrives) service.loseAnswer(form.operation, ATTEMPTS);
    else service.fail(form.operation, 'disconnect', ATTEMPTS);
    await expect(form.save(this.store)).rejects.toThrow();
    // Some requests are not retried.
    service.reset();
  }

  /** Resolves when the service has stored the record, without a response. Call the returned function to get it. */
  async startToSave(): Promise<() => Promise<unknown>> {
    const { service, form, store } = this;
    const respond = service.hold(form.operation);
    const save = form.save(store);
    await waitFor(() => expect(this.stored).not.toEqual([]));
    return () => {
      respond();
      return save;
    };
  }

  /** Saves again as long as the form asks for it. Returns what the user has been told. */
  async save(): Promise<string> {
    const told: string[] = [];
    // Dialogs are only opened if something shows them.
    const closeAll = layers.subscribe(() => {});
    let isSaved = false;
    for (let press = 1; !isSaved && press <= 3; press += 1) {
      isSaved = await this.form.save(this.store).then(
        () => true,
        ({ message }: Error) => {
          told.push(message);
          return false;
        },
      );
    }
    const all = [...told, ...layers.getSnapshot().map(messageOf)].join('\n');
    closeAll();
    if (!isSaved) throw new Error(`The form does not save: ${all}`);
    return all;
  }
}

interface Case {
  /** Whether the case makes sense for the form. */
  when?(form: RecordForm<unknown>): unknown;
  run(page: Page): Promise<void>;
}

const cases: Record<string, Case> = {
  'A never arrived; saved again': {
    async run(page) {
      await page.failToSave({ arrives: false });
      await page.save();
      expect(page.stored).toEqual([page.form.a]);
    },
  },
  'A never arrived; changed and saved': {
    async run(page) {
      const { form, store } = page;
      await page.failToSave({ arrives: false });
      await form.changeA(store);
      await page.save();
      expect(page.stored).toEqual([{ ...form.a, ...form.change }]);
    },
  },
  'A is stored; saved again': {
    async run(page) {
      await page.failToSave({ arrives: true });
      expect(await page.save()).not.toMatch(CHANGES_MISSING);
      expect(page.stored).toEqual([page.form.a]);
    },
  },
  'A is stored; changed and saved': {
    async run(page) {
      const { form, store } = page;
      await page.failToSave({ arrives: true });
      await form.changeA(store);
      const told = await page.save();
      expect(page.stored).toEqual([{ ...form.a, ...(!form.neverCorrects && form.change) }]);
      if (form.neverCorrects) expect(told).toContain('What you have changed since is not saved');
    },
  },
  'A never arrived, its change is stored without a response; saved again': {
    when: ({ neverCorrects }) => neverCorrects,
    async run(page) {
      const { form, store } = page;
      await page.failToSave({ arrives: false });
      await form.changeA(store);
      await page.failToSave({ arrives: true });
      expect(await page.save()).toContain('Check whether it has what you have changed');
      expect(page.stored).toEqual([{ ...form.a, ...form.change }]);
    },
  },
  'A is stored, its correction had no response either; saved again': {
    when: ({ neverCorrects }) => !neverCorrects,
    async run(page) {
      const { form, store } = page;
      await page.failToSave({ arrives: true });
      await form.changeA(store);
      if (!form.correctsAtOnce) await form.save(store).catch(() => {});
      await page.failToSave({ arrives: true });
      expect(await page.save()).not.toMatch(CHANGES_MISSING);
      expect(page.stored).toEqual([{ ...form.a, ...form.change }]);
    },
  },
  'A is stored; B is saved, then A again': {
    when: ({ enterB }) => enterB,
    async run(page) {
      const { form, store } = page;
      await page.failToSave({ arrives: true });
      await form.enterB!(store);
      await page.save();
      expect(page.stored).toEqual([form.a, form.b]);
      if (form.next) return;
      await form.enterA(store);
      await page.save();
      expect(page.stored).toEqual([form.a, form.b]);
    },
  },
  'A is stored; B is entered, then A again with a change alone': {
    when: ({ reenterA }) => reenterA,
    async run(page) {
      const { form, store } = page;
      await page.failToSave({ arrives: true });
      await form.enterB!(store);
      await form.reenterA!(store);
      await page.save();
      expect(page.stored).toEqual([{ ...form.a, ...form.change }]);
    },
  },
  'A is stored; the next one takes the same, but for somebody else': {
    when: ({ readdress, neverCorrects }) => readdress && !neverCorrects,
    async run(page) {
      const { form, store } = page;
      await page.failToSave({ arrives: true });
      await form.readdress!(store);
      await page.save();
      expect(page.stored).toEqual([form.a, { ...form.a, partner: form.b!['partner'] }]);
    },
  },
  'A is corrected, then B is saved': {
    when: ({ neverCorrects, enterB }) => !neverCorrects && enterB,
    async run(page) {
      const { form, store } = page;
      await page.failToSave({ arrives: true });
      await form.changeA(store);
      await page.save();
      if (form.next) page.store = await form.next();
      await form.enterB!(page.store);
      await page.save();
      expect(page.stored).toEqual([{ ...form.a, ...form.change }, form.b]);
    },
  },
  'there was a record like A before': {
    when: ({ isUnique }) => !isUnique,
    async run(page) {
      const { form } = page;
      await page.save();
      page.store = await form.open();
      await form.enterA(page.store);
      await page.failToSave({ arrives: true });
      await form.changeA(page.store);
      await page.save();
      expect(page.stored).toEqual([form.a, { ...form.a, ...(!form.neverCorrects && form.change) }]);
    },
  },
  'there was a unique record like A before': {
    when: ({ isUnique }) => isUnique,
    async run(page) {
      const { form } = page;
      await page.save();
      page.store = await form.open();
      await form.enterA(page.store);
      await page.failToSave({ arrives: false });
      await form.changeA(page.store);
      await expect(form.save(page.store)).rejects.toThrow(/已存在/);
      expect(page.stored).toEqual([form.a]);
    },
  },
  'a colleague has changed the stored A; saved again': {
    when: ({ colleague }) => colleague,
    async run(page) {
      const { form } = page;
      await page.failToSave({ arrives: true });
      await form.records.change!(page.id);
      await page.save();
      expect(page.stored).toEqual([{ ...form.a, ...form.colleague }]);
    },
  },
  'a colleague has changed the stored A; changed and saved': {
    when: ({ colleague, neverCorrects }) => colleague && !neverCorrects,
    async run(page) {
      const { form, store } = page;
      await page.failToSave({ arrives: true });
      await form.records.change!(page.id);
      await form.changeA(store);
      await page.save();
      expect(page.stored).toEqual([{ ...form.a, ...form.colleague, ...form.change }]);
    },
  },
  'a colleague has voided the stored A; saved again': {
    when: ({ records, isUnique }) => records.disable && !isUnique,
    async run(page) {
      const { form, store } = page;
      await page.failToSave({ arrives: true });
      await form.records.disable!(page.id);
      await expect(form.save(store)).rejects.toThrow(/voided/);
      expect(page.stored).toEqual([]);
      await page.save();
      expect(page.stored).toEqual([form.a]);
    },
  },
  'a colleague has disabled the stored, unique A; changed and saved': {
    when: ({ records, isUnique }) => records.disable && isUnique,
    async run(page) {
      const { form, store } = page;
      await page.failToSave({ arrives: true });
      await form.records.disable!(page.id);
      await form.changeA(store);
      await expect(form.save(store)).rejects.toThrow(/disabled/);
      expect(page.stored).toEqual([form.a]);
    },
  },
  'the app restarts, and the draft is carried on': {
    when: ({ restart }) => restart,
    async run(page) {
      const { form } = page;
      await page.failToSave({ arrives: true });
      page.store = await form.restart!(page.store);
      await page.save();
      expect(page.stored).toEqual([form.a]);
    },
  },
  'the app ends before the response, and the draft is carried on': {
    when: ({ restart }) => restart,
    async run(page) {
      const { form } = page;
      const endFirstSave = await page.startToSave();
      page.store = await form.restart!(page.store);
      expect(await page.save()).not.toMatch(CHANGES_MISSING);
      expect(page.stored).toEqual([form.a]);
      // It would fail during another test.
      await endFirstSave();
    },
  },
};

/**
 * What a form does after a save whose response was lost: a test for each form and each case. Whatever the form meets next
 * gets what the user has changed since, and nothing else.
 */
export function testLostResponses(service: () => TestService, forms: Record<string, RecordForm<unknown>>) {
  const all = Object.entries(forms).flatMap(([name, form]) =>
    Object.entries(cases)
      .filter(([, { when }]) => !when || when(form))
      .map(([title, { run }]) => [name, title, form, run] as const),
  );
  test.each(all)('%s: %s', async (_name, _title, form, run) => run(await Page.open(service(), form)));
}

/** For forms without a draft: what they ask before the user leaves, without and with a save that had no response. */
export function testLeaving(service: () => TestService, forms: Record<string, RecordForm<unknown>>) {
  test.each(Object.entries(forms))(
    '%s: who leaves after a save without a response is not told that nothing is saved',
    async (_name, form) => {
      const page = await Page.open(service(), form);
      const ask = jest.spyOn(alertHelper, 'alertConfirm').mockReturnValue(undefined);
      const question = () => {
        askBeforeLeaving(page.store as Editor)(() => {});
        return ask.mock.lastCall?.[0];
      };
      expect(question()).toBe(i18n.t('_home.leaveUnsaved'));
      await page.failToSave({ arrives: true });
      expect(question()).toBe(i18n.t('leaveUnanswered'));
      ask.mockRestore();
    },
  );
}
