/*
 * Wraps the switch of account sets in a loading toast and turns a rejection into an alert, so
 * callers get no error from the switch itself.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import type { AccountSet } from '@client/contract/accountSets';
import { endSession } from '@/core/session/endSession';
import { LoginError, LoginErrorCode } from '../LoginError';
import { changeAccountSet } from './changeAccountSet';

/** Switches to the chosen account set, or shows why that was rejected. */
export async function onChangeEpId(accountSet: AccountSet): Promise<void> {
  toast.loading();
  try {
    await changeAccountSet(accountSet);
  } catch (error) {
    // Only this code ends the session; after other failures the user stays in the old account set.
    if (error instanceof LoginError && error.code === LoginErrorCode.staffNotAuthorised) await endSession();
    alertHelper.alert(error as Error);
  } finally {
    toast.dismiss();
  }
}
