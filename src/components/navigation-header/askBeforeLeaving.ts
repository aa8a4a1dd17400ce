import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import type { AskToLeave } from './useBackRequest';

/** An `onGoBack` for an editor: it asks before unsaved changes are dropped. */
export const askBeforeLeaving =
  (editor: { hasChanges: boolean }): AskToLeave =>
  (done, quietly) => {
    if (editor.hasChanges && !quietly) askToConfirm(i18n.t('_home.leaveUnsaved')).then(done);
    else done(!editor.hasChanges);
  };
