import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { logFailure } from '@client/base/log/logFailure';
import { isRefusal, type KWError } from '@client/base/request/KWError';
import { Submission } from '@client/base/request/Submission';
import { VoidedRecord } from '@client/base/request/VoidedRecord';
import { isSameValue } from '@client/base/util/ownChanges';
import { BillState, CHANGED_MEANWHILE } from '@client/contract/bills';
import type { MoneyBillSubmission } from '@client/contract/moneyBills';
import type { FormSave } from '@client/contract/operation';
import { action, override } from 'mobx';
import type { MoneyBillKind } from '@/billing/kinds/moneyBillKinds';
import { DATA_AUTH_MASK } from '@/components/color-size-table/dataAuthMask';
import { type FormItem, FormItemType } from '@/components/form-edit/formItem';
import { RecordFormStore } from '@/components/form-edit/RecordFormStore';
import { compareField, saveMineQuestion } from '@/components/save-failure/saveMineTexts';
import type { DocSvc } from '@/core/documents/DocSvc';
import type { UserStore } from '@/core/session/UserStore';

/** What a loaded bill has, whatever its kind. */
export interface LoadedBill {
  pk?: string;
  billno?: string;
  invalidflag?: BillState;
}

/** The form of a bill without goods. */
export abstract class MoneyBillFormStore<Bill extends LoadedBill = LoadedBill> extends RecordFormStore<Bill> {
  private submission = new Submission();
  /** `entered` as the bill was loaded. */
  private loaded: Partial<Bill> = {};

  constructor(
    protected readonly kind: MoneyBillKind,
    protected readonly userStore: UserStore,
    docSvc?: DocSvc,
  ) {
    super(docSvc);
  }

  protected abstract fetchBill(pk: string): Promise<Bill>;

  /** The response may lack the bill's id, which tells a later save what to change. */
  private async loadBill(pk: string): Promise<Bill> {
    return { ...(await this.fetchBill(pk)), pk: String(pk) };
  }

  /** What tells a new bill from the next one. See `Submission`. */
  protected get marks(): string[] {
    return [String(this.rowsMap.get('dwid')?.paramValue)];
  }

  /** The fields that the user can change. */
  protected get entered(): Partial<Bill> {
    return Object.fromEntries([...this.rowsMap.values()].map(({ key, paramValue }) => [key, paramValue]));
  }

  /** A record that was shown before is not the one to save. */
  get lacksRecord(): boolean {
    return Boolean(this.id) && this.model?.pk !== this.id;
  }

  get mayBeStored(): boolean {
    return this.submission.mayBeStored;
  }

  get isDisabled(): boolean {
    return this.model?.invalidflag === BillState.disabled;
  }

  override get storedId(): string {
    return this.id || (this.model?.pk ?? '');
  }

  override setID(id: string | number | null | undefined): Promise<void> {
    this.submission = new Submission();
    return super.setID(id);
  }

  @override override async loadGoodsForm() {
    await this.showRecord(this.loadBill(this.id));
  }

  /** Loads a saved bill again, for example after it may have been voided. Input of the user stays. */
  async reloadUnchanged(): Promise<void> {
    if (!this.id || this.hasChanges) return;
    const bill = await this.loadBill(this.id);
    if (!this.hasChanges) await this.showChangesOn(bill, []);
  }

  override markUnchanged(keys?: readonly string[]): void {
    super.markUnchanged(keys);
    this.loaded = this.entered;
  }

  @override override updateItemPropsForKey(key: string | undefined, props: Partial<FormItem> | undefined) {
    const { marks } = this;
    super.updateItemPropsForKey(key, props);
    if (this.id || isSameValue(marks, this.marks)) return;
    const sent = this.submission.startNext(this.marks);
    if (!sent) return;
    alertHelper.alert(i18n.t(this.model ? 'laterChangesNotSaved' : 'lastSaveUnanswered'));
    void this.showChangesOn(null, [sent]);
    this.submission.startFrom(this.loaded);
  }

  /**
   * Shows another bill, or an empty form, with what the user has changed since any of `states`, and nothing else of the
   * form.
   */
  protected async showChangesOn(bill: Bill | null, states: readonly Partial<Bill>[]): Promise<void> {
    const { entered } = this;
    const changed = [...this.rowsMap.values()].filter(({ key }) => isChanged(entered, states, key));
    const shown = this.setModel(bill);
    this.markUnchanged();
    for (const { key, value, paramValue } of changed) super.updateItemPropsForKey(key, { value, paramValue });
    await shown;
  }

  @override override async overwriteVersion(version: string) {
    await this.showChangesOn(await this.loadBill(this.storedId), [this.loaded]);
    super.overwriteVersion(version);
  }

  /**
   * Adds to the refusal which amounts and notes a colleague has changed, and which ones "Save mine" saves, unless the user
   * may not see them.
   */
  private async describeChange(refusal: KWError): Promise<void> {
    const stored = await this.loadBill(this.storedId).catch(logFailure('describeChange'));
    if (!stored) return;
    const inputs = [...this.rowsMap.values()].filter(
      ({ type = FormItemType.input, value }) => type === FormItemType.input && value !== DATA_AUTH_MASK,
    );
    const fields = inputs.map(({ key, title, paramValue }) => {
      const textIn = (bill: Partial<Bill>) => String(bill[key as keyof Bill] ?? '');
      const [loaded, now, seen] = [textIn(this.loaded), textIn(stored), String(paramValue ?? '')];
      const saved = seen === loaded ? now : seen;
      return compareField(title ?? '', { loaded, stored: now, seen, saved });
    });
    refusal.message = [refusal.message, ...saveMineQuestion(fields)].join('\n');
  }

  /** Sends the bill. See `Submission`. */
  protected async submit<Fields extends Partial<Bill>, Answer>(
    send: (request: FormSave<Fields & MoneyBillSubmission>) => Promise<Answer>,
    fields: Fields,
  ): Promise<Answer | undefined> {
    // A new form may have the stored bill of an unanswered save.
    const pk = this.model?.pk;
    const head = { ...this.requestFor({}), ...(pk && { pk }) };
    const { marks } = this;
    try {
      const answer = await this.submission.send(fields, (jsonparam) => send({ ...head, jsonparam }), {
        marks,
        pk,
        edit: async (stored, sent) => this.showChangesOn(await this.loadBill(stored), sent),
      });
      if (!this.id) this.forgetStored();
      return answer;
    } catch (error) {
      if (error instanceof VoidedRecord) this.forgetStored();
      const isOutdated = isRefusal(error) && error.msgId === CHANGED_MEANWHILE;
      if (isOutdated && error.extErrorInfo?.['version'] !== undefined) await this.describeChange(error);
      throw error;
    }
  }

  /** The next save adds a bill. What was entered stays. */
  @action private forgetStored() {
    this.model = null;
  }

  /** Announces the saved bill. The page calls it. */
  handleSaveSuccess(): void {
    this.kind.event.emit();
  }
}

/** Whether the field differs from that of any of `states`. */
export const isChanged = <Fields extends object>(
  fields: Fields,
  states: readonly Fields[],
  key = '',
): boolean => states.some((state) => !isSameValue(state[key as keyof Fields], fields[key as keyof Fields]));
