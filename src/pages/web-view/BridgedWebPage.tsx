/*
 * Frames a web page with an optional native header and connects the two through a PageBridge. What
 * the page sends goes to the bridge's handleMessage, and the bridge answers through the callbacks
 * given here: they post to the page, go back, change the title or hide the header. Title and
 * header visibility are state of this component, so a message can rerender the frame while the
 * page stays open.
 */
import { useInsets } from '@client/base/window/useInsets';
import { KeyboardAvoidingView } from '@client/platform/keyboard';
import type { WebPage } from '@client/platform/web-view/types';
import { useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { RouteParams } from '@/core/navigation/RouteParamList';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PageBridge } from './PageBridge';
import { WebPageView } from './WebPageView';

/** Shows any web page, and lets the service's own pages send messages to the client. */
export function BridgedWebPage({ url, hideNav, onMessage, title: firstTitle = '' }: RouteParams<'WebView'>) {
  const navigation = useNavigation();
  const styles = useStyles(getStyles);
  const { top, bottom } = useInsets();
  const page = useRef<WebPage>(null);
  const [title, setTitle] = useState(firstTitle);
  const [isHeaderShown, setHeaderShown] = useState(!hideNav);

  // The bridge remembers that it is closing and which scan is running, so a rerender, for example
  // after a new title, must keep the same instance. A new `onMessage` function creates a fresh
  // bridge without that memory.
  const { handleMessage } = useMemo(
    () =>
      new PageBridge({
        url,
        onMessage,
        // Looks up the ref when the reply is sent, so an answer that arrives while the ref is
        // empty is dropped.
        post: (text, origin) => page.current?.postMessage(text, origin),
        goBack: () => navigation.goBack(),
        setTitle,
        hideHeader: () => setHeaderShown(false),
      }),
    [url, onMessage, navigation],
  );

  return (
    <View style={[styles.page, { paddingTop: isHeaderShown ? 0 : top, paddingBottom: bottom }]}>
      <KeyboardAvoidingView behavior="padding" style={styles.body}>
        {isHeaderShown && <NavigationHeader titleItem={title} />}
        <WebPageView ref={page} url={url} onMessage={handleMessage} />
      </KeyboardAvoidingView>
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    body: { flex: 1 },
  });
