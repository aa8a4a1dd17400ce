import type { ReactElement } from 'react';
import { i18n } from '../i18n/i18n';
import { type DialogButton, DialogCard, type DialogCardProps } from './DialogCard';
import { InputCard, type InputFieldOptions } from './InputCard';
import { type LayerHandle, layers } from './layers';

/** A text, or a failed request whose message is shown. */
export type AlertMessage = string | { message?: string } | null | undefined;

export interface ConfirmOptions {
  title?: string;
  confirmTitle?: string;
  cancleTitle?: string;
  /** False: only the confirm button is there. */
  needCancel?: boolean;
}

export interface InputOptions extends InputFieldOptions {
  confirmHandler?: (text: string) => void;
  cancelHandler?: () => void;
}

type Answer = (() => void) | undefined;

/** A failure without words is still told as one. */
const textOf = (message: AlertMessage): string =>
  (typeof message === 'string' ? message : message?.message) || i18n.t('failure');

/**
 * Shows a dialog that is answered once: by one of its buttons, or by the back key, which counts as `otherwise`.
 */
function ask(card: (answer: (callback: Answer) => void) => ReactElement, otherwise: Answer): LayerHandle {
  let answered = false;
  const answer = (callback: Answer) => {
    if (answered) return;
    answered = true;
    dialog.hide();
    callback?.();
  };
  const dialog = layers.open('dialog', card(answer), {
    maskClosable: false,
    animationIn: 'fadeIn',
    animationOut: 'fadeOut',
    onHidden: () => answer(otherwise),
  });
  return dialog;
}

function tell(title: string | undefined, message: AlertMessage, onOk: Answer) {
  const text = textOf(message);
  // Several failures with one cause are told once.
  if (!onOk && layers.staying.some(({ element }) => (element.props as DialogCardProps).message === text))
    return;
  ask(
    (answer) => (
      <DialogCard
        title={title}
        message={text}
        buttons={[{ title: i18n.t('confirm'), main: true, onPress: () => answer(onOk) }]}
      />
    ),
    onOk,
  );
}

/** Dialogs over the screens. Every text arrives translated. */
export const alertHelper = {
  alert: (message: AlertMessage, onOk?: () => void): void => tell(undefined, message, onOk),

  alertWithTitle: (title: string, message: AlertMessage, onOk?: () => void): void =>
    tell(title, message, onOk),

  alertConfirm(
    message: AlertMessage,
    onConfirm?: () => void,
    onCancel?: () => void,
    { title, confirmTitle, cancleTitle, needCancel = true }: ConfirmOptions = {},
  ): void {
    ask((answer) => {
      const buttons: DialogButton[] = [
        { title: cancleTitle ?? i18n.t('cancel'), onPress: () => answer(onCancel) },
        { title: confirmTitle ?? i18n.t('confirm'), main: true, onPress: () => answer(onConfirm) },
      ];
      return (
        <DialogCard
          title={title}
          message={textOf(message)}
          buttons={needCancel ? buttons : buttons.slice(1)}
        />
      );
    }, onCancel);
  },

  alertInput({ confirmHandler, cancelHandler, ...field }: InputOptions): void {
    ask(
      (answer) => (
        <InputCard
          {...field}
          onCancel={() => answer(cancelHandler)}
          onConfirm={(text) => answer(() => confirmHandler?.(text))}
          onLeave={() => answer(undefined)}
        />
      ),
      cancelHandler,
    );
  },
};
