/*
 * Shows a legal document from a URL in a web view below a header, and tells the opener when the
 * page is left. The two legal screens supply the title, the URL and their route, whose parameters
 * may carry the callback.
 */
import { useInsets } from '@client/base/window/useInsets';
import { WebView } from '@client/platform/web-view';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface LegalPageProps {
  route: ScreenProps<'PrivacyPolicy' | 'ServiceContract'>['route'];
  title: string;
  url: string;
}

/** A legal document that the user accepts by logging in. Its `completeHandler` is called when the page is left. */
export function LegalPage({ title, url, route }: LegalPageProps) {
  const styles = useStyles(getStyles);
  const { left, right, bottom } = useInsets();
  // The parameters are missing when the page is opened by name alone, as the consent row does.
  const { completeHandler } = route.params ?? {};
  // The handler is returned as the effect's cleanup, so it runs when the screen loses focus or
  // unmounts, not when it opens.
  useFocusEffect(useCallback(() => completeHandler, [completeHandler]));
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={title} statusBarStyle="dark-content" needHomeBackItem={false} />
      <View style={[styles.document, { paddingLeft: left, paddingRight: right, paddingBottom: bottom }]}>
        <WebView url={url} style={styles.document} />
      </View>
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    document: { flex: 1 },
  });
