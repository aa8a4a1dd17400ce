import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface WebPageMessage {
  nativeEvent: {
    data: string;
    /** URL of the sending page. In a browser, only its origin. */
    url: string;
  };
}

export interface WebLoadError {
  code: number;
  description: string;
  /** The URL that failed. */
  url: string;
}

export interface WebPage {
  /** Posts a message to the page, but only if its origin is `origin`. */
  postMessage(text: string, origin: string): void;
  /** Goes back in the page's own history. False if there is none; always in a browser, whose history includes it. */
  goBack(): boolean;
}

export interface WebViewProps {
  /** A web URL. Any other URL shows nothing. */
  url: string;
  onMessage?(message: WebPageMessage): void;
  /** Called for every page that has loaded. A browser does not reveal its `url`. */
  onLoad?(url?: string): void;
  /** Android only: allows mixed content, and plays media without a user gesture. */
  isPermissive?: boolean;
  /** Android only: runs in every page after it has loaded. */
  injectedScript?: string;
  /** Not called in a browser, which shows its own error page. */
  onError?(error: WebLoadError): void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<WebPage>;
}

/** Shows an HTML text without running its scripts. */
export interface HtmlViewProps {
  html: string;
  /** For screen readers. */
  title: string;
  onLoad?(): void;
  style?: StyleProp<ViewStyle>;
}
