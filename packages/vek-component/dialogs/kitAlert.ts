import { type AlertMessage, alertHelper, type ConfirmOptions } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';

export const { alert, alertConfirm, alertInput } = alertHelper;

interface Question extends ConfirmOptions {
  message?: AlertMessage;
}

/** `askToConfirm` with the message among the options. */
export const alertConfirmAsync = ({ message, ...options }: Question): Promise<boolean> =>
  askToConfirm(message, options);
