import type { Constant } from './constant';
import { NotImplementedError } from './contract/Handler';
import { useTouchSticker } from './contract/useTouchSticker';

/** The text for the user. */
export const failureText = (error: unknown, { common }: Constant): string =>
  error instanceof NotImplementedError ? common.notOffered : (error as Error).message;

/** Runs an operation of the host behind its loading indicator. A failure is shown, and resolves with `ok` false. */
export function useHostCall() {
  const { config, other } = useTouchSticker();
  return async <Value>(
    work: () => Value | Promise<Value>,
  ): Promise<{ ok: true; value: Value } | { ok: false }> => {
    other.Toast.loading();
    try {
      const value = await work();
      other.Toast.dismiss();
      return { ok: true, value };
    } catch (error) {
      other.Toast.dismiss();
      other.Alert.alert({ title: '', message: failureText(error, config.constant) });
      return { ok: false };
    }
  };
}
