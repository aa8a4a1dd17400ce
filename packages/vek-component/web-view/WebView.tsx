/*
 * Embeds a page of a web application and carries messages both ways. A message from the page
 * passes an origin check and JSON parsing before `handle` answers it, calls a callback of the
 * host, or offers it to handleImageMessage and then to onMessage. Answers go out through `tell`,
 * addressed to the origin of baseUrl. Announcements and load events meet in useIsOwnPageShown,
 * which decides whether a close button lies over the page.
 */
import { i18n } from '@client/base/i18n/i18n';
import { encodeUrl } from '@client/base/request/encoding';
import { isDuoHardware } from '@client/base/window/duoHardware';
import { duoWebStatusBarHeight } from '@client/base/window/duoInsets';
import { deviceInfo } from '@client/platform/device';
import { WebView as PlatformWebView } from '@client/platform/web-view';
import { originOf } from '@client/platform/web-view/originOf';
import type { WebViewProps as PlatformProps, WebPage, WebPageMessage } from '@client/platform/web-view/types';
import { useEffect, useRef } from 'react';
import { Pressable, StatusBar, StyleSheet, View } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { useKitTheme } from '../theme/useKitTheme';
import { handleImageMessage, type PageMessage, TBaseMessageTypeEnum } from './pageMessages';
import { useIsOwnPageShown } from './useIsOwnPageShown';

const { t } = i18n;

interface WebViewProps extends Pick<PlatformProps, 'style' | 'onLoad' | 'onError'> {
  /** Path of the page in the web application, e.g. "/staff-commission/detail". */
  route: string;
  /** Base URL of the web application. */
  baseUrl: string;
  locale?: string;
  /**
   * Travels in the page's URL together with the locale, unlike commonData, which is sent as a
   * message.
   */
  bizParams?: Record<string, unknown>;
  /** Session data, sent only to this page. */
  commonData?: object;
  /** Receives the messages that the host must handle. */
  onMessage?(message: PageMessage): void;
  onLog?(text: string): void;
  onKwlog?(text: string): void;
  onClose?(): void;
  getWebViewRef?(page: WebPage | null): void;
}

/**
 * Text that is not JSON and the JSON value null both give undefined, which `handle` drops.
 */
const messageIn = ({ nativeEvent }: WebPageMessage): PageMessage | undefined => {
  try {
    return JSON.parse(nativeEvent.data) ?? undefined;
  } catch {
    return undefined;
  }
};

/** Shows a page of the service's web application and sends it the current user once it has loaded. */
export function WebView(props: WebViewProps) {
  const { route, baseUrl, locale, bizParams, commonData, style, onLoad, onError } = props;
  const { colors } = useKitTheme();
  const page = useRef<WebPage>(null);
  const origin = originOf(baseUrl);
  const { isOwnPageShown, onAnnounced, onLoaded } = useIsOwnPageShown(origin);

  // The ref is still null while the first render runs and is set by the time of this effect. The
  // empty dependencies mean that a getWebViewRef passed in a later render is not called.
  useEffect(() => {
    props.getWebViewRef?.(page.current);
  }, []);

  const tell = (eventType: TBaseMessageTypeEnum, data: unknown) => {
    // Without an origin there is no receiver to name, so nothing is sent.
    if (origin) page.current?.postMessage(JSON.stringify({ eventType, data }), origin);
  };

  const handle = (event: WebPageMessage) => {
    // Ignore messages from any other origin that the user has navigated to.
    const message = originOf(event.nativeEvent.url) === origin ? messageIn(event) : undefined;
    if (!message) return;
    switch (message.eventType) {
      case TBaseMessageTypeEnum.webLoaded: {
        onAnnounced();
        // Both messages answer every webLoaded, so a page that loads again and announces itself
        // gets them again.
        const { brand, model, systemName, systemVersion, appVersion, isTablet } = deviceInfo;
        tell(TBaseMessageTypeEnum.common_data, commonData);
        tell(TBaseMessageTypeEnum.deviceInfo, {
          ...{ brand, model, systemName, systemVersion, appVersion, isTablet },
          statusBarHeight: duoWebStatusBarHeight(isDuoHardware(), StatusBar.currentHeight ?? 0),
        });
        break;
      }
      case TBaseMessageTypeEnum.onClose:
        props.onClose?.();
        break;
      case TBaseMessageTypeEnum.log:
        props.onLog?.(String(message.data));
        break;
      case TBaseMessageTypeEnum.kwlog:
        props.onKwlog?.(String(message.data));
        break;
      default:
        // True means that the request was taken on, even if its answer follows later through
        // `tell`. Only what is left goes to the host.
        if (!handleImageMessage(message, tell)) props.onMessage?.(message);
    }
  };

  return (
    <View style={style}>
      <PlatformWebView
        ref={page}
        url={encodeUrl(`${baseUrl}/#${route}`, { locale, bizParams })}
        style={styles.page}
        onMessage={handle}
        onLoad={(url) => {
          // Where no URL is known, announcements and loads are counted against each other:
          // webLoaded raises the balance from 0 to 1, the load brings it back to 0, and the page
          // counts as the application's own. One more load without an announcement gives -1, and
          // the close button appears.
          onLoaded(url);
          onLoad?.(url);
        }}
        onError={onError}
      />
      {/* The application's pages have their own back button; a foreign page or a failed one has none. */}
      {!isOwnPageShown && props.onClose && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('close')}
          style={[styles.close, { backgroundColor: colors.primaryBackgroundColor }]}
          onPress={props.onClose}
        >
          <IconFont name="close" size={24} color={colors.primaryInfoColor} />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  close: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomRightRadius: 8,
  },
});
