import { createRef, type RefObject, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { WebView } from 'react-native-webview';
import { captureView } from '../view-capture';
import { pageCapturer } from './pageCapturer';
import { type OpenHiddenPage, PageLoadError, type PageReading, type PageSource, type Size } from './types';

/** The time that the web view takes to follow a new size of its parent. */
const LAYOUT_TIME = 100;
/** A page that is navigating does not answer. */
const ANSWER_TIMEOUT = 1000;

interface MountedPage {
  id: number;
  source: PageSource;
  size: Size;
  view: RefObject<View | null>;
  webView: RefObject<WebView | null>;
  onLoad(): void;
  onError(error: PageLoadError): void;
  onMessage(text: string): void;
}

let pages: readonly MountedPage[] = [];
let lastId = 0;
const hosts = new Set<() => void>();

function setPages(next: readonly MountedPage[]) {
  pages = next;
  for (const host of hosts) host();
}

function subscribe(host: () => void) {
  hosts.add(host);
  return () => void hosts.delete(host);
}

const READING = 'pageReading:';

const readingScript = (selector: string | undefined) => `(function (selector) {
  var page = document.documentElement;
  var element = selector && document.querySelector(selector);
  var reading = { page: { width: page.scrollWidth, height: page.scrollHeight } };
  if (element) {
    element.scrollTo(0, 0);
    var maxWidth = getComputedStyle(element).maxWidth;
    reading.element = { width: element.scrollWidth, height: element.scrollHeight, maxWidth: maxWidth };
  }
  window.ReactNativeWebView.postMessage('${READING}' + JSON.stringify(reading));
})(${JSON.stringify(selector ?? '')}); true;`;

const openWebView: OpenHiddenPage = (source, size) => {
  lastId += 1;
  const id = lastId;
  const view = createRef<View>();
  const webView = createRef<WebView>();
  let answer: ((reading: PageReading) => void) | undefined;

  const onMessage = (text: string) => {
    if (text.startsWith(READING)) answer?.(JSON.parse(text.slice(READING.length)));
  };
  const loaded = new Promise<void>((resolve, onError) => {
    setPages([...pages, { id, source, size, view, webView, onLoad: () => resolve(), onError, onMessage }]);
  });

  return {
    loaded,
    read: (selector) =>
      new Promise((resolve) => {
        answer = resolve;
        setTimeout(() => resolve(undefined), ANSWER_TIMEOUT);
        webView.current?.injectJavaScript(readingScript(selector));
      }),
    resize(next) {
      setPages(pages.map((page) => (page.id === id ? { ...page, size: next } : page)));
      return new Promise((resolve) => setTimeout(resolve, LAYOUT_TIME));
    },
    async capture(options) {
      if (!view.current) throw new Error('The page is not mounted');
      return captureView(view.current, options);
    },
    close: () => setPages(pages.filter((page) => page.id !== id)),
  };
};

export const capturePage = pageCapturer(openWebView);

/** Renders the pages that are being captured, outside the screen. The app mounts one. */
export function PageCaptureHost() {
  return useSyncExternalStore(subscribe, () => pages).map(({ id, source, size, ...page }) => (
    <View
      key={id}
      ref={page.view}
      collapsable={false}
      importantForAccessibility="no-hide-descendants"
      style={[styles.page, size]}
    >
      <WebView
        ref={page.webView}
        source={'html' in source ? source : { uri: source.url }}
        textZoom={100}
        scalesPageToFit={false}
        showsVerticalScrollIndicator={false}
        showsHorizontalScrollIndicator={false}
        onLoad={page.onLoad}
        onError={({ nativeEvent }) =>
          page.onError(new PageLoadError(nativeEvent.code, nativeEvent.description))
        }
        onMessage={({ nativeEvent }) => page.onMessage(nativeEvent.data)}
      />
    </View>
  ));
}

const styles = StyleSheet.create({
  page: { position: 'absolute', top: 0, left: -10000, backgroundColor: '#ffffff' },
});
