import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { KeyboardAvoidingView } from '@client/platform/keyboard';
import { WebView } from '@client/platform/web-view';
import { originOf } from '@client/platform/web-view/originOf';
import type { WebPage } from '@client/platform/web-view/types';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { useMemo, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PageBridge } from './PageBridge';

type LoadState = 'loading' | 'shown' | 'failed';

/** Shows any web page, and lets the service's own pages send messages to the client. */
export function WebViewScreen({ navigation, route }: ScreenProps<'WebView'>) {
  const { url, hideNav, onMessage } = route.params;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { bottom } = useInsets();
  const page = useRef<WebPage>(null);
  const [title, setTitle] = useState(route.params.title ?? '');
  const [isHeaderShown, setHeaderShown] = useState(!hideNav);
  const [loadState, setLoadState] = useState<LoadState>(originOf(url) ? 'loading' : 'failed');

  const { handleMessage } = useMemo(
    () =>
      new PageBridge({
        url,
        onMessage,
        post: (text, origin) => page.current?.postMessage(text, origin),
        goBack: () => navigation.goBack(),
        setTitle,
        hideHeader: () => setHeaderShown(false),
      }),
    [url, onMessage, navigation],
  );

  return (
    <KeyboardAvoidingView behavior="padding" style={[styles.page, { paddingBottom: bottom }]}>
      {isHeaderShown && <NavigationHeader titleItem={title} />}
      {loadState === 'failed' ? (
        <EmptyView
          desc={t('pageFailed')}
          actionTitle={originOf(url) && t('retry')}
          onActionHandler={() => setLoadState('loading')}
          style={styles.failure}
        />
      ) : (
        <WebView
          ref={page}
          url={url}
          style={styles.web}
          onMessage={handleMessage}
          onLoad={() => setLoadState('shown')}
          onError={(description) => {
            kwlog(`WebView ${originOf(url)}: ${description}`);
            setLoadState('failed');
          }}
        />
      )}
      {loadState === 'loading' && (
        <View style={styles.loading} pointerEvents="none">
          <ActivityIndicator />
        </View>
      )}
    </KeyboardAvoidingView>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    web: { flex: 1 },
    failure: { flex: 1, justifyContent: 'center' },
    loading: {
      position: 'absolute',
      top: 0,
      right: 0,
      bottom: 0,
      left: 0,
      alignItems: 'center',
      justifyContent: 'center',
    },
  });
