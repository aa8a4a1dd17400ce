import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { chatApp } from '@client/platform/chat-app';
import { type SharedContent, ShareTarget } from '@client/platform/chat-app/types';
import { files } from '@client/platform/files';
import { settleShare } from './settleShare';

/** Opens the share sheet for an exported file or its link, and reports a failure. */
export function shareDocumentContent(content: SharedContent): void {
  settleShare(
    chatApp.share(content, ShareTarget.chat),
    (isShared) => isShared || toast.fail(i18n.t('sharingFailed')),
    i18n.t('_share.fileUnavailable'),
  );
}

/** Saves a downloaded file for the user, and tells where it is or that it failed. */
export async function saveDocument({ uri, name, type }: NonNullable<SharedContent['file']>): Promise<void> {
  try {
    const path = await files.saveAs(uri, name, type);
    if (!path) return;
    const message = `${i18n.t('downloadComplete')} ${i18n.t('filePathPrefix')}${path}`;
    alertHelper.alertConfirm(message, undefined, undefined, { needCancel: false });
  } catch {
    toast.show(i18n.t('downloadFailed'));
  }
}
