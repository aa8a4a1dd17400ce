/*
 * Shows web pages of the app market, namely electronic signature, SMS marketing and aggregate pay,
 * through one shared component. Each screen gives it a title and a function that picks its address
 * from the market service, whose configuration is loaded before the page appears. A script
 * injected into the page posts a message after each history change. Aggregate pay also listens to
 * messages, to open further pages in the client.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { originOf } from '@client/platform/web-view/originOf';
import type { WebPageMessage } from '@client/platform/web-view/types';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import { type ScreenProps } from '@/core/navigation/Navigation';
import { AppMarketSvc } from '@/pages/web-view/AppMarketSvc';
import { knownPageEvent } from '@/pages/web-view/knownPageEvent';
import { WebPageView } from '@/pages/web-view/WebPageView';
import { useStyles } from '@/theme/withPropsStyles';

/** Reports each change of the page's history to the client. */
const REPORT_HISTORY = `(() => {
  const report = () => window.ReactNativeWebView.postMessage('navigationStateChange');
  for (const name of ['pushState', 'replaceState']) {
    const change = history[name];
    history[name] = function (...args) {
      change.apply(this, args);
      report();
    };
  }
  window.addEventListener('popstate', report);
})();
true;`;

interface MarketPageProps {
  title: string;
  /**
   * Called on each render, even before the configuration is loaded, because the web page element
   * is created before WhenLoaded decides whether to show it. It must therefore not throw on a
   * market without configuration.
   */
  urlOf(market: AppMarketSvc): string;
  onMessage?(message: WebPageMessage): void;
}

const MarketPage = observer(function MarketPage({ title, urlOf, onMessage }: MarketPageProps) {
  const styles = useStyles(settingScreenStyles);
  // loadConfig is handed on below without its object, so it has to work when called detached from
  // the market.
  const market = useGlobalData(AppMarketSvc);
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={title} />
      <WhenLoaded load={market.loadConfig}>
        <WebPageView url={urlOf(market)} isPermissive injectedScript={REPORT_HISTORY} onMessage={onMessage} />
      </WhenLoaded>
    </View>
  );
});

export function ESignatureScreen() {
  const { t } = useTranslation();
  return <MarketPage title={t('eSign')} urlOf={(market) => market.eSignatureURL} />;
}

export function SMSmarketingScreen() {
  const { t } = useTranslation();
  return <MarketPage title={t('_settings.smsMarketing')} urlOf={(market) => market.smsMarketingURL} />;
}

export function AggregatePayScreen({ navigation }: ScreenProps<'AggregatePay'>) {
  const { t } = useTranslation();

  // Opens a new screen for the event 'openNewWebPage' and ignores the others, such as the reports
  // of history changes.
  function onMessage(message: WebPageMessage) {
    const { eventType, data } = knownPageEvent(message);
    // The data comes from the page and may have any shape. Missing data or a missing url gives the
    // text 'undefined' here instead of an exception.
    const url = String((data as { url?: unknown } | undefined)?.url);
    // Navigates only if originOf finds an origin in the text.
    if (eventType === 'openNewWebPage' && originOf(url)) navigation.navigate('WebView', { url });
  }

  return (
    <MarketPage title={t('aggregatePay')} urlOf={(market) => market.aggregatePayURL} onMessage={onMessage} />
  );
}
