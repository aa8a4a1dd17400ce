import { container } from '@client/base/container/storeContainer';
import { MessageSvc } from '@/core/push/MessageSvc';
import { PushBizType, type PushMessage } from '@/core/push/PushMessage';
import { pushMessageDispatcher } from '@/core/push/pushMessageDispatcher';
import { SyncSvc } from '@/core/sync/SyncSvc';
import { imNotifyHandler } from './imNotifyHandler';

const isTagged = ({ msgBean, metas }: PushMessage) => Boolean(msgBean.metas?.tagOne ?? metas?.tagOne);
const isChat = ({ msgBean }: PushMessage) => msgBean.bizType === PushBizType.chat;

/** Handles push messages until the returned function is called. */
export function followPushes(): () => void {
  // Keep this instance for the clean-up: after the session ends the container would create a new one.
  const messageSvc = container.resolve(MessageSvc);
  const syncSvc = container.resolve(SyncSvc);
  const unsubscribe = [
    pushMessageDispatcher.subscribe(isTagged, (messages) => syncSvc.onSysParamsUpdate(messages)),
    pushMessageDispatcher.subscribe(isChat, imNotifyHandler),
  ];
  messageSvc.start();
  return () => {
    messageSvc.stop();
    for (const end of unsubscribe) end();
  };
}
