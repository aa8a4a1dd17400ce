/*
 * Binds a tag to a picking bill, and on a conflict asks, releases the tag and binds it a second
 * time.
 */
import { KWError } from '@client/base/request/KWError';
import { TAG_IN_USE } from '@client/contract/itemFinder';
import type { ServerResult } from '@client/contract/operation';
import type { LostAndFoundApi } from './LostAndFoundApi';

type BindingApi = Pick<typeof LostAndFoundApi, 'bindPackage' | 'unbindPackage'>;

/** Binds a tag. If it is bound to another parcel, `confirm` decides whether to take it from there. */
export async function bindWithConfirmUnbind(
  api: BindingApi,
  params: { tagCode: string; pickingBillId: string },
  confirm: (error: KWError) => Promise<boolean>,
): Promise<{ result: ServerResult } | { cancelled: true }> {
  try {
    return { result: await api.bindPackage(params) };
  } catch (error) {
    // Compares as a number, so a code sent as text matches too; other errors go to the caller
    // unasked.
    if (!(error instanceof KWError) || Number(error.errorCode) !== TAG_IN_USE) throw error;
    if (!(await confirm(error))) return { cancelled: true };
    await api.unbindPackage({ tagCode: params.tagCode, unbindType: 2 });
    // Outside the `try`, so another refusal rejects instead of asking again.
    return { result: await api.bindPackage(params) };
  }
}
