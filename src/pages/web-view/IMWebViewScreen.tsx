/*
 * Opens the chat route for the user id in the navigation parameters and provides the store that
 * MessagePage reads.
 */
import { withLocalStore } from '@client/base/container/storeContainer';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { MessageCenterStore } from './MessageCenterStore';
import { MessagePage } from './MessagePage';

/** The chat with one partner. */
export const IMWebViewScreen = withLocalStore(function IMWebViewScreen({ route }: ScreenProps<'IMWebView'>) {
  // As the key, a different id makes React mount a new page instead of changing the open one.
  const targetUserId = route.params?.targetUserId;
  return <MessagePage key={targetUserId} route="/im/chat" bizParams={{ targetUserId }} />;
}, MessageCenterStore);
