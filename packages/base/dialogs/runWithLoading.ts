import { i18n } from '../i18n/i18n';
import { alertHelper } from './alertHelper';
import { layers } from './layers';
import { toast } from './toast';

export interface LoadingOptions {
  /** The text of the loading toast. */
  loading?: string;
  /** The text of the success toast. Without it, or below a dialog that `work` has opened, the loading toast just closes. */
  success?: string;
  /** How a failure is reported: in an alert (the default), in a toast, or by the given function. */
  failure?: 'alert' | 'toast' | ((error: Error) => unknown);
}

export type Outcome<Value> = { ok: true; value: Value } | { ok: false; value?: undefined; error: Error };

/** Runs `work` behind a loading toast and tells the user the result. Never rejects: check `ok`. */
export async function runWithLoading<Value>(
  work: () => Value | Promise<Value>,
  { loading, success, failure = 'alert' }: LoadingOptions = {},
): Promise<Outcome<Value>> {
  const below = new Set(layers.staying.map(({ id }) => id));
  toast.loading(loading);
  try {
    const value = await work();
    // A dialog that the work has opened says more, and the toast would cover it. A message of `interrupt` is still unread.
    const hasToldMore = layers.staying.some(({ id, kind }) => kind === 'dialog' && !below.has(id));
    if (success && !hasToldMore && !toast.isInterrupted()) toast.success(success);
    else toast.dismissLoading();
    return { ok: true, value };
  } catch (thrown) {
    const error = thrown as Error;
    toast.dismissLoading();
    if (failure === 'alert') alertHelper.alert(error);
    else if (failure === 'toast') toast.show(error?.message || i18n.t('failure'));
    else await failure(error);
    return { ok: false, error };
  }
}
