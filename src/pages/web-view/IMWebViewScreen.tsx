import { withLocalStore } from '@client/base/container/storeContainer';
import { MessageCenterStore } from './MessageCenterStore';
import { MessagePage } from './MessagePage';

interface IMWebViewScreenProps {
  route: { params?: { targetUserId?: string } };
}

/** The chat with one partner. */
export const IMWebViewScreen = withLocalStore(function IMWebViewScreen({ route }: IMWebViewScreenProps) {
  const targetUserId = route.params?.targetUserId;
  return <MessagePage key={targetUserId} route="/im/chat" bizParams={{ targetUserId }} />;
}, MessageCenterStore);
