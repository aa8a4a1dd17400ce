import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';

/** What the stores of both notices offer to their page. */
export interface ReturnNoticeForm extends CoreBillFormStore {
  /** Whether the notice is new or open. */
  readonly formEditable: boolean;
  /** Came from a chain shop: its goods can be returned, but nothing can be changed. */
  readonly isChainBill: boolean;
  readonly hasSaveAuth: boolean;
  readonly hasStockOutAuth: boolean;
  /** Returns the goods. Rejects if they can't be, and then may have saved the notice. */
  stockOut(): Promise<void>;
  cancelBill(notice: { pk: string }): Promise<unknown>;
}

/** Whether the user may change the goods and the form items. */
export const isChangeable = (form: ReturnNoticeForm): boolean =>
  form.formEditable && !form.isChainBill && form.hasSaveAuth;

/**
 * Saves the notice, unless there is nothing that the user could have changed, and loads it with the ids that its lines
 * have got. Then returns the goods with `send`.
 */
export async function saveAndStockOut(form: ReturnNoticeForm, send: () => Promise<unknown>): Promise<void> {
  if (isChangeable(form)) {
    const { pk } = await form.save();
    form.setID(pk);
    await form.loadForm();
  }
  await send();
  form.resetModelAfterSaved();
  form.emitChanged();
}
