/*
 * Turns each chat push into either a direct jump to its chat or a banner whose tap makes the same
 * jump.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { TopNotifacationView } from '@/components/top-notifacation/TopNotifacationView';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { PushMessage } from '@/core/push/PushMessage';

/** Opens a notification's chat, or shows the notification first. */
export function imNotifyHandler(notices: readonly PushMessage[]): void {
  for (const { clicked, msgBean } of notices) {
    const { jid, fromUserGuid, fromUser, msgContext } = msgBean.body ?? {};
    // Uses || so that an empty id also falls through: jid '' with fromUserGuid 'g1' opens 'g1'.
    // The closure keeps the ids of its own push for a later tap.
    const openChat = () => master_navigate('IMWebView', { targetUserId: jid || fromUserGuid || fromUser });
    if (clicked) openChat();
    else if (msgContext) {
      TopNotifacationView.show({
        title: i18n.t('newMessage'),
        time: dateUtil.formatDateTimeToM_D_H_M(msgBean.time),
        content: msgContext,
        onClick: openChat,
      });
    }
  }
}
