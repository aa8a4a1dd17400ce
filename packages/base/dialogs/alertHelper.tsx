import type { ReactElement } from 'react';
import { i18n } from '../i18n/i18n';
import { type DialogButton, DialogCard, type DialogCardProps } from './DialogCard';
import { InputCard, type InputFieldOptions } from './InputCard';
import { type LayerHandle, layers } from './layers';

/** A string, or an error whose message is shown. */
export type AlertMessage = string | { message?: string } | null | undefined;

export interface ConfirmOptions {
  title?: string;
  confirmTitle?: string;
  cancleTitle?: string;
  /** False shows only the confirm button. */
  needCancel?: boolean;
  /** Called for the back key, which otherwise counts as cancel. */
  onBackKey?(): void;
  /** Adds a button that does the same as the back key. */
  backTitle?: string;
}

export interface InputOptions extends InputFieldOptions {
  confirmHandler?: (text: string) => void;
  cancelHandler?: () => void;
}

type Answer = (() => void) | undefined;

/** An error without a message gets a generic one. */
const textOf = (message: AlertMessage): string =>
  (typeof message === 'string' ? message : message?.message) || i18n.t('failure');

/** Shows a dialog that resolves once: by a button, or by the back key, which counts as `otherwise`. */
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
  // Don't show the same message twice when several requests fail for one reason.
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

/** Alert dialogs. Callers pass translated texts. */
export const alertHelper = {
  alert: (message: AlertMessage, onOk?: () => void): void => tell(undefined, message, onOk),

  alertWithTitle: (title: string, message: AlertMessage, onOk?: () => void): void =>
    tell(title, message, onOk),

  alertConfirm(
    message: AlertMessage,
    onConfirm?: () => void,
    onCancel?: () => void,
    {
      title,
      confirmTitle,
      cancleTitle,
      needCancel = true,
      onBackKey = onCancel,
      backTitle,
    }: ConfirmOptions = {},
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
          buttons={[
            ...(backTitle ? [{ title: backTitle, onPress: () => answer(onBackKey) }] : []),
            ...(needCancel ? buttons : buttons.slice(1)),
          ]}
        />
      );
    }, onBackKey);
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
