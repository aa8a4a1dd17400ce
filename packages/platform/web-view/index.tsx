/*
 * Shows web pages and HTML texts in the native web view. `WebView` notes the page's URL and
 * whether it can go back in refs, which its load and navigation events update without a render.
 * The handle given to the caller reads these refs to compare a message's origin and to answer
 * `goBack` at once.
 */
import { useImperativeHandle, useRef } from 'react';
import { WebView as NativeWebView } from 'react-native-webview';
import { originOf } from './originOf';
import type { HtmlViewProps, WebViewProps } from './types';

/**
 * Runs in the page. The library's own event reaches only listeners of the document, but in a browser pages get messages on the
 * window. A page that listens on both gets this one once.
 */
const deliver = `function (data) {
  const event = new MessageEvent('message', { bubbles: true });
  Object.defineProperty(event, 'data', {
    get() {
      if (event.currentTarget === document) event.stopPropagation();
      return data;
    },
  });
  document.dispatchEvent(event);
}`;

export function WebView({
  url,
  onMessage,
  isPermissive,
  injectedScript,
  onLoad,
  onError,
  style,
  ref,
}: WebViewProps) {
  const page = useRef<NativeWebView>(null);
  const shownUrl = useRef(url);
  const canGoBack = useRef(false);

  useImperativeHandle(ref, () => ({
    postMessage(text, origin) {
      // When the page has moved to another origin, a message meant for the earlier one is dropped.
      if (originOf(shownUrl.current) !== origin) return;
      // JSON quoting turns the text into a string literal, so that quotes and line breaks in it do
      // not end the literal early.
      page.current?.injectJavaScript(`(${deliver})(${JSON.stringify(text)}); true;`);
    },
    goBack() {
      if (canGoBack.current) page.current?.goBack();
      return canGoBack.current;
    },
  }));

  // This return has to follow the hooks, which React needs in the same order on each render.
  if (!originOf(url)) return null;
  return (
    <NativeWebView
      ref={page}
      source={{ uri: url }}
      style={style}
      originWhitelist={['https://*', 'http://*']}
      mixedContentMode={isPermissive ? 'always' : 'never'}
      mediaPlaybackRequiresUserAction={!isPermissive}
      injectedJavaScript={injectedScript}
      onMessage={onMessage}
      onLoadStart={({ nativeEvent }) => {
        shownUrl.current = nativeEvent.url;
      }}
      onNavigationStateChange={(state) => {
        canGoBack.current = state.canGoBack;
      }}
      onLoad={({ nativeEvent }) => onLoad?.(nativeEvent.url)}
      onError={({ nativeEvent }) => onError?.(nativeEvent)}
    />
  );
}

/**
 * The fixed text zoom keeps Android's font size setting from scaling the text.
 */
export function HtmlView({ html, title, onLoad, style }: HtmlViewProps) {
  return (
    <NativeWebView
      source={{ html }}
      aria-label={title}
      javaScriptEnabled={false}
      textZoom={100}
      style={style}
      onLoad={() => onLoad?.()}
    />
  );
}
