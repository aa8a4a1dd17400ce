import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { PressNeededError } from '@client/platform/chat-app/types';
import { UnavailableError } from '@client/platform/unavailable';

/** Called when the chat app has finished. A failure may include its error. */
export type ShareCallback = (isShared: boolean, error?: unknown) => void;

/** The user closed the share sheet. */
const isDeclined = (error: unknown) =>
  error instanceof Error && (error.name === 'AbortError' || /did not share|cancel/i.test(error.message));

/** Reports the result to the caller, and tells the user if this device cannot share at all. */
export function settleShare(
  sharing: Promise<void>,
  callback?: ShareCallback,
  unavailableText = i18n.t('_share.unavailable'),
): void {
  sharing.then(
    () => callback?.(true),
    (error) => {
      if (error instanceof PressNeededError) {
        const goOn = () => settleShare(error.goOn(), callback, unavailableText);
        alertHelper.alertConfirm(i18n.t('_share.ready'), goOn, () => callback?.(false, error));
        return;
      }
      callback?.(false, error);
      // Override any failure toast from the caller: a cancellation needs none, and an unsupported device gets the
      // reason.
      if (isDeclined(error)) toast.dismiss();
      if (error instanceof UnavailableError) {
        toast.dismiss();
        alertHelper.alert(unavailableText);
      }
    },
  );
}
