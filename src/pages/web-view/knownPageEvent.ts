import type { WebPageMessage } from '@client/platform/web-view/types';
import { isKnownPage } from './isKnownPage';
import type { PageEvent } from './WebViewEventSvc';

/** The event in a message from one of the service's own pages. Empty for other senders and for plain text. */
export function knownPageEvent({ nativeEvent: { url, data } }: WebPageMessage): PageEvent {
  try {
    return (isKnownPage(url) && JSON.parse(data)) || {};
  } catch {
    return {};
  }
}
