import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { chatApp } from '@client/platform/chat-app';
import { ShareTarget } from '@client/platform/chat-app/types';
import { settleShare } from '../share/settleShare';

/** Shares a file, a web URL or a data URL, and reports a failure. */
export function shareImage(image: string, target = ShareTarget.chat): void {
  settleShare(
    chatApp.share({ images: [image] }, target),
    (isShared) => isShared || toast.fail(i18n.t('sharingFailed')),
  );
}
