import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import type { AskToLeave } from './useBackRequest';

export interface Editor {
  readonly hasChanges: boolean;
  /** See `Submission` and `NewRecordSave`. */
  readonly mayBeStored?: boolean;
  /** Removes the draft that is kept in case the app ends. */
  dropDraft?(): void;
}

/** Before an action that drops what was entered. Resolves with whether to go on. */
export const askToDropChanges = async ({ hasChanges }: Editor): Promise<boolean> =>
  !hasChanges || askToConfirm(i18n.t('_home.leaveUnsaved'));

/** An `onGoBack` for an editor: it asks before unsaved changes are dropped. */
export const askBeforeLeaving =
  (editor: Editor): AskToLeave =>
  (done, quietly) => {
    const question = editor.mayBeStored ? 'leaveUnanswered' : '_home.leaveUnsaved';
    const finish = (isLeft: boolean) => {
      if (isLeft) editor.dropDraft?.();
      done(isLeft);
    };
    if (editor.hasChanges && !quietly) askToConfirm(i18n.t(question)).then(finish);
    else done(!editor.hasChanges);
  };
