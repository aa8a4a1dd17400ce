/*
 * Lays out a page of the web application between the window's insets and makes room for the
 * keyboard. The calling screen chooses the route and `bizParams`, while the address and session
 * data come from the local MessageCenterStore. The component therefore belongs inside a screen
 * wrapped with that store, as the chat and issue screens are.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { DuoTopGap } from '@client/base/window/DuoTopGap';
import { useInsets } from '@client/base/window/useInsets';
import { KeyboardAvoidingView } from '@client/platform/keyboard';
import { WebView } from '@client/vek-component/web-view/WebView';
import { observer } from 'mobx-react-lite';
import { Platform, StyleSheet } from 'react-native';
import { useNavigation } from '@/core/navigation/useNavigation';
import { useTheme } from '@/theme/useTheme';
import type { MessageCenterStore } from './MessageCenterStore';

interface MessagePageProps {
  route: string;
  bizParams?: Record<string, unknown>;
}

/** The full-screen frame around a page of the message centre. */
export const MessagePage = observer(function MessagePage({ route, bizParams }: MessagePageProps) {
  const { baseUrl, commonData } = useLocalStore<MessageCenterStore>();
  const { primaryBackgroundColor } = useTheme().colors;
  const navigation = useNavigation();
  const { top, right, bottom, left } = useInsets();
  // Pads the frame and not the web view, so the frame's background colour also fills the strips
  // under the system bars.
  const padding = { paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left };
  // On Android the frame gives way to the keyboard by its height, elsewhere by padding.
  return (
    <KeyboardAvoidingView
      behavior={Platform.OS === 'android' ? 'height' : 'padding'}
      style={[styles.page, padding, { backgroundColor: primaryBackgroundColor }]}
    >
      <DuoTopGap color={primaryBackgroundColor} />
      <WebView
        route={route}
        baseUrl={baseUrl}
        locale={i18n.locale}
        commonData={commonData}
        bizParams={bizParams}
        onClose={() => navigation.goBack()}
        style={styles.web}
      />
    </KeyboardAvoidingView>
  );
});

/**
 * The transparent web view lets the theme colour of the frame show through.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  web: { flex: 1, backgroundColor: 'transparent' },
});
