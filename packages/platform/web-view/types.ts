import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface WebPageMessage {
  nativeEvent: {
    data: string;
    /** Address of the page that speaks; a browser tells only its scheme, host and port. */
    url: string;
  };
}

export interface WebPage {
  /** Hands a text to the page, but only while a page of that scheme, host and port is shown. */
  postMessage(text: string, origin: string): void;
}

export interface WebViewProps {
  /** An address of the web; any other shows nothing. */
  url: string;
  onMessage?(message: WebPageMessage): void;
  onLoad?(): void;
  /** Not told in a browser, which shows its own page instead. */
  onError?(description: string): void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<WebPage>;
}
