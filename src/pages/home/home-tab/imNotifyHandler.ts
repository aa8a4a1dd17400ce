import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { master_navigate } from '@/app/navigation/masterDetailNav';
import { TopNotifacationView } from '@/components/top-notifacation/TopNotifacationView';

export interface ChatNotice {
  /** The user tapped the system's notification. */
  clicked?: boolean;
  msgBean: {
    time?: string;
    body: { jid?: string; fromUserGuid?: string; fromUser?: string; msgContext?: string };
  };
}

/** Opens the chat that a notice comes from, or shows the notice first. */
export function imNotifyHandler(notices: readonly ChatNotice[]): void {
  for (const { clicked, msgBean } of notices) {
    const { jid, fromUserGuid, fromUser, msgContext } = msgBean.body;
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
