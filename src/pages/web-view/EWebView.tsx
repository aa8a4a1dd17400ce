import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { useGlobalData } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { useInsets } from '@client/base/window/useInsets';
import { type PageMessage, WebView } from '@client/vek-component/web-view/WebView';
import { useNavigation } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { UserStore } from '@/core/session/UserStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { webPageData } from './webPageData';

interface EWebViewProps {
  route: {
    params: {
      /** Path of the page in the web application. */
      route: string;
      bizParams?: Record<string, unknown>;
      onMessage?(message: PageMessage): void;
    };
  };
}

const logPage = (text: string) => kwlog(`web端：${text}`);

/** Shows one page of the service's web application over the whole screen. */
export const EWebView = observer(function EWebView({ route: { params } }: EWebViewProps) {
  const userStore = useGlobalData(UserStore);
  const navigation = useNavigation();
  const styles = useStyles(getStyles);
  const { top, bottom } = useInsets();
  const [baseUrl] = useState(() => getNetworkConfigParams().vekWebView);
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
