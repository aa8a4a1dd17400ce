/*
 * Joins the navigation parameters, the network configuration and the user's session data into the
 * props of the web application's WebView. Messages from the page go straight to the opener's
 * `onMessage`, without a PageBridge, and closing the page goes back in the navigation.
 */
import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { useGlobalData } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { useInsets } from '@client/base/window/useInsets';
import { WebView } from '@client/vek-component/web-view/WebView';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { UserStore } from '@/core/session/UserStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { webPageData } from './webPageData';

const logPage = (text: string) => kwlog(`web端：${text}`);

/** Shows one page of the service's web application full screen. */
export const EWebView = observer(function EWebView({
  navigation,
  route: { params },
}: ScreenProps<'EWebView'>) {
  const userStore = useGlobalData(UserStore);
  const styles = useStyles(getStyles);
  const { top, bottom } = useInsets();
  // Read once per mount, so a later change of the network configuration does not move an open page
  // to another address.
  const [baseUrl] = useState(() => getNetworkConfigParams().vekWebView);
  // The opener's `bizParams` are spread last, so a `_cid` among them replaces the user's cluster:
  // with cluster 'c1' and `{ _cid: 'own' }` the page gets 'own'.
  return (
    <View style={[styles.page, { paddingTop: top, paddingBottom: bottom }]}>
      <WebView
        route={params.route}
        baseUrl={baseUrl}
        locale={i18n.locale}
        commonData={webPageData(userStore)}
        bizParams={{ _cid: userStore.user?.cluster, ...params.bizParams }}
        onClose={() => navigation.goBack()}
        onLog={logPage}
        onKwlog={logPage}
        onMessage={params.onMessage}
        style={styles.web}
      />
    </View>
  );
});

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    web: { flex: 1 },
  });
