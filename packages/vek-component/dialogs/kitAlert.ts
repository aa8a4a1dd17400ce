import { type AlertMessage, alertHelper, type ConfirmOptions } from '@client/base/dialogs/alertHelper';

export const { alert, alertConfirm, alertInput } = alertHelper;

interface Question extends ConfirmOptions {
  message?: AlertMessage;
}

/** Resolves to whether the user confirmed. */
export const alertConfirmAsync = ({ message, ...options }: Question): Promise<boolean> =>
  new Promise((resolve) => {
    alertConfirm(
      message,
      () => resolve(true),
      () => resolve(false),
      options,
    );
  });
