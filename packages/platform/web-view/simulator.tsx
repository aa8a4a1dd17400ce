import { useEffect, useImperativeHandle } from 'react';
import { View } from 'react-native';
import { originOf } from './originOf';
import type { HtmlViewProps, WebViewProps } from './types';

/** The most recently shown page. A test sends messages as this page and reads those it received. */
export const shownPage = {
  url: '',
  received: [] as string[],
  /** How many steps the page can go back. */
  historyDepth: 0,
  /** Reports a finished page load; without `url` as a browser does. */
  load(_url?: string): void {},
  /** Reports a failed page load. */
  fail(_code: number): void {},
  /** Sends a message from the given URL, by default the one that was opened. */
  say(_message: object | string, _from?: string): void {
    throw new Error('No page is shown');
  },
};

export function WebView({ url, onMessage, onLoad, onError, ref }: WebViewProps) {
  shownPage.url = url;
  shownPage.load = (loaded) => onLoad?.(loaded);
  shownPage.fail = (code) => onError?.({ code, description: 'net::ERR_FAILED', url });
  shownPage.say = (message, from = url) =>
    onMessage?.({
      nativeEvent: { data: typeof message === 'string' ? message : JSON.stringify(message), url: from },
    });
  useImperativeHandle(ref, () => ({
    postMessage(text, origin) {
      if (originOf(url) === origin) shownPage.received.push(text);
    },
    goBack() {
      if (!shownPage.historyDepth) return false;
      shownPage.historyDepth -= 1;
      return true;
    },
  }));
  return <View testID="web-page" />;
}

/** Reports its load at once. */
export function HtmlView({ title, onLoad }: HtmlViewProps) {
  useEffect(() => onLoad?.(), [onLoad]);
  return <View testID="html-page" aria-label={title} />;
}
