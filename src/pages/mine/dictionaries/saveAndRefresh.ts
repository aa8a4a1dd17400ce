import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { shouldAlertError } from '@client/base/dialogs/shouldAlertError';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';

/** The server has stored a change, but the device's copy still shows the old state. */
export class NotRefreshedError extends Error {
  constructor() {
    super(i18n.t('_dictionary.notRefreshed'));
  }
}

/** Runs the steps that follow a successful save, so that their failure is not taken for a failed save. */
export async function refreshAfterSave(refresh: () => Promise<unknown>): Promise<void> {
  try {
    await refresh();
  } catch {
    throw new NotRefreshedError();
  }
}

/** Runs a save behind the loading toast and reports a failure. Resolves to whether the server has stored it. */
export async function runSave(save: () => Promise<unknown>): Promise<boolean> {
  const outcome = await runWithLoading(save, {
    failure: (error) => shouldAlertError(error) && toast.show(error.message),
  });
  return outcome.ok || outcome.error instanceof NotRefreshedError;
}
