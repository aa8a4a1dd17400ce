import { type AlertMessage, alertHelper, type ConfirmOptions } from '@client/base/dialogs/alertHelper';

export const { alert, alertConfirm, alertInput } = alertHelper;

interface Question extends ConfirmOptions {
  message?: AlertMessage;
}

/** Resolves true when the user confirms, and false when he declines. */
export const alertConfirmAsync = ({ message, ...options }: Question): Promise<boolean> =>
  new Promise((resolve) => {
    alertConfirm(
      message,
      () => resolve(true),
      () => resolve(false),
      options,
    );
  });
