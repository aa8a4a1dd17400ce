import { Submission } from '@client/base/request/Submission';
import { BillState } from '@client/contract/bills';
import type { MoneyBillSubmission } from '@client/contract/moneyBills';
import type { FormSave } from '@client/contract/operation';
import { action } from 'mobx';
import { fieldText } from '@/billing/billRecord';
import type { MoneyBillKind } from '@/billing/kinds/moneyBillKinds';
import { RecordFormStore } from '@/components/form-edit/RecordFormStore';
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
  private readonly submission = new Submission();

  constructor(
    protected readonly kind: MoneyBillKind,
    protected readonly userStore: UserStore,
    docSvc?: DocSvc,
  ) {
    super(docSvc);
  }

  /** A record that was shown before is not the one to save. */
  get lacksRecord(): boolean {
    return Boolean(this.id) && this.model?.pk !== this.id;
  }

  get isDisabled(): boolean {
    return this.model?.invalidflag === BillState.disabled;
  }

  /** Sends the bill. See `Submission`. */
  protected async submit<Fields extends object, Answer>(
    send: (request: FormSave<Fields & MoneyBillSubmission>) => Promise<Answer>,
    fields: Fields,
  ): Promise<Answer | undefined> {
    const head = this.requestFor({});
    return this.submission.send(
      fields,
      (jsonparam) => send({ ...head, jsonparam }),
      ({ extErrorInfo }) => this.edit(extErrorInfo, fields),
    );
  }

  /** The next save edits the stored bill. What was entered stays. */
  @action private edit(stored: unknown, fields: object) {
    const [pk, version] = [fieldText(stored, 'pk'), fieldText(stored, 'version')];
    this.id = pk;
    this.model = { ...fields, pk, version } as unknown as Bill;
  }

  /** Announces the saved bill. The page calls it. */
  handleSaveSuccess(): void {
    this.kind.event.emit();
  }
}
