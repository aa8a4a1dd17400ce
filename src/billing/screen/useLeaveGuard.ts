import { alertHelper, type ConfirmOptions } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { useCallback } from 'react';
import type { AskToLeave } from '@/components/navigation-header/useBackRequest';

export interface LeaveState {
  canBack: boolean;
  /** The question to ask otherwise; translated. */
  title: string;
  isCreate: boolean;
}

export interface GuardedForm {
  /** The last save had no response. */
  readonly mayBeStored?: boolean;
  /** What is left is offered again. */
  readonly keepsDraft: boolean;
  getAutoBackEnable(): LeaveState;
  leave(): void;
}

/** The question before the input of a form is left. */
export function leaveQuestion(store: GuardedForm): string {
  if (store.mayBeStored) return i18n.t('leaveUnanswered');
  return store.keepsDraft ? i18n.t('leaveForLater') : store.getAutoBackEnable().title;
}

/** Asks before a form with unsaved changes loads its saved bill again. */
export async function mayLoadAgain(store: GuardedForm): Promise<boolean> {
  const { canBack, title } = store.getAutoBackEnable();
  const options = { confirmTitle: i18n.t('leaveEditing'), cancleTitle: i18n.t('keepEditing') };
  return canBack || askToConfirm(title, options);
}

/** Asks before a form with unsaved changes prints or shares its saved bill, which lacks them. */
export const mayUseSaved = async (store: GuardedForm): Promise<boolean> =>
  store.getAutoBackEnable().canBack || askToConfirm(i18n.t('useBillAsSaved'));

/**
 * The `onGoBack` of a bill's header: asks before unsaved input is left. `confirmTitle` and `cancleTitle` replace the texts
 * of the buttons.
 */
export function useLeaveGuard(
  store: GuardedForm,
  { confirmTitle, cancleTitle }: ConfirmOptions = {},
): AskToLeave {
  return useCallback(
    (done, quietly) => {
      const { canBack, isCreate } = store.getAutoBackEnable();
      const leave = () => {
        store.leave();
        done(true);
      };
      if (canBack) return leave();
      done(false);
      if (quietly) return;
      alertHelper.alertConfirm(leaveQuestion(store), leave, undefined, {
        confirmTitle: confirmTitle ?? (isCreate ? i18n.t('confirmButton') : i18n.t('leaveEditing')),
        cancleTitle: cancleTitle ?? (isCreate ? i18n.t('cancelButton') : i18n.t('keepEditing')),
      });
    },
    [store, confirmTitle, cancleTitle],
  );
}
