import { withLocalStore } from '@client/base/container/storeContainer';
import { MessageCenterStore } from './MessageCenterStore';
import { MessagePage } from './MessagePage';

/** The page on which users report problems. */
export const IssueWebViewScreen = withLocalStore(function IssueWebViewScreen() {
  return <MessagePage route="/im/issue" />;
}, MessageCenterStore);
