import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';

/** An `onGoBack` for an editor: it asks before unsaved changes are dropped. */
export const askBeforeLeaving = (editor: { hasChanges: boolean }) => (done: (leave: boolean) => void) => {
  if (editor.hasChanges) askToConfirm(i18n.t('_home.leaveUnsaved')).then(done);
  else done(true);
};
