import { modalPortal } from '@client/base/dialogs/modalPortal';
import { AlertContainer, type AlertContent, type AlertType } from './AlertContainer';

export interface AlertOptions extends AlertContent {
  /** A tap outside closes the dialog without running a button's action, unless this is false. */
  maskClosable?: boolean;
  /** Replaces an alert that is already open. */
  unique?: boolean;
}

function show(alertType: AlertType, { maskClosable, unique, ...content }: AlertOptions): void {
  let isAnswered = false;
  const answer = (action: () => unknown) => {
    if (isAnswered) return;
    isAnswered = true;
    dialog
      .hide()
      .then(action)
      .catch((error) => kwlog(`Alert action failed: ${error}`));
  };
  const dialog = modalPortal.show(<AlertContainer {...content} alertType={alertType} onAnswer={answer} />, {
    maskClosable,
    unique,
    animation: false,
    ignoresBackKey: true,
  });
}

/** A dialog with any number of buttons and an optional text input. The back key does not close it. */
export const Alert = {
  /** Also takes a plain message, or an error whose message is shown. */
  alert(options: AlertOptions | Error | string = {}): void {
    if (typeof options === 'string') show('default', { message: options });
    else show('default', options instanceof Error ? { message: options.message } : options);
  },

  alertInput: (options: AlertOptions = {}): void => show('input', options),
};
