import { alertHelper } from '@client/base/dialogs/alertHelper';
import { BillState } from '@client/contract/bills';
import type { MoneyBillSubmission } from '@client/contract/moneyBills';
import type { FormSave } from '@client/contract/operation';
import type { MoneyBillKind } from '@/billing/kinds/moneyBillKinds';
import { isStoredAlready, newHashKey } from '@/billing/save/BillSaver';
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
  /** Identifies the submission until a save succeeds, so that a repeated one is not booked twice. */
  private hashkey?: string;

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

  /** Sends the bill. If an earlier response was lost and the service holds it already, the user is told so. */
  protected async submit<Fields extends object, Answer>(
    send: (request: FormSave<Fields & MoneyBillSubmission>) => Promise<Answer>,
    fields: Fields,
  ): Promise<Answer | undefined> {
    this.hashkey ??= newHashKey(this.userStore.getUserIdentifier());
    const request = { ...this.requestFor({}), jsonparam: { ...fields, hashkey: this.hashkey } };
    const answer = await send(request).catch((error) => {
      if (!isStoredAlready(error)) throw error;
      alertHelper.alert(error);
      return undefined;
    });
    this.hashkey = undefined;
    return answer;
  }

  /** Announces the saved bill. The page calls it. */
  handleSaveSuccess(): void {
    this.kind.event.emit();
  }
}
