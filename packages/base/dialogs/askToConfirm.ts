import { type AlertMessage, alertHelper, type ConfirmOptions } from './alertHelper';

/** `alertConfirm` as a promise: true for the confirm button, false for cancel and the back key. */
export const askToConfirm = (message: AlertMessage, options?: ConfirmOptions): Promise<boolean> =>
  new Promise((resolve) =>
    alertHelper.alertConfirm(
      message,
      () => resolve(true),
      () => resolve(false),
      options,
    ),
  );
