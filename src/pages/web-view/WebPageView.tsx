/*
 * Moves a web page between three states: loading, shown and failed. An address without an origin
 * starts as failed, so no WebView is created for it and the failure view gets no retry title. For
 * other addresses a retry returns to loading, which mounts a new WebView and thereby loads the
 * page again.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { WebView } from '@client/platform/web-view';
import { originOf } from '@client/platform/web-view/originOf';
import type { WebLoadError, WebViewProps } from '@client/platform/web-view/types';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

type LoadState = 'loading' | 'shown' | 'failed';

interface WebPageViewProps extends Omit<WebViewProps, 'onLoad' | 'onError' | 'style'> {
  /** Returns true if it has recovered from the error, so that the page stays. */
  onError?(error: WebLoadError): boolean;
  retryText?: string;
}

/** A web page with a loading indicator, and a retry button if it fails. */
export function WebPageView({ onError, retryText, ...props }: WebPageViewProps) {
  const { t } = useTranslation();
  const origin = originOf(props.url);
  const [loadState, setLoadState] = useState<LoadState>(origin ? 'loading' : 'failed');

  if (loadState === 'failed') {
    return (
      <EmptyView
        desc={t('pageFailed')}
        actionTitle={origin && (retryText ?? t('retry'))}
        onActionHandler={() => setLoadState('loading')}
        style={styles.failure}
      />
    );
  }
  // The indicator lies over the WebView, which has to be mounted in order to load, and lets
  // touches through to it.
  return (
    <View style={styles.fill}>
      <WebView
        {...props}
        style={styles.fill}
        onLoad={() => setLoadState('shown')}
        onError={(error) => {
          kwlog(`WebView ${origin}: ${error.code} ${error.description}`);
          // Without an `onError` handler the result is undefined, which counts as not recovered
          // and replaces the page with the failure view.
          setLoadState(onError?.(error) ? 'shown' : 'failed');
        }}
      />
      {loadState === 'loading' && <ActivityIndicator style={StyleSheet.absoluteFill} pointerEvents="none" />}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, failure: { flex: 1, justifyContent: 'center' } });
