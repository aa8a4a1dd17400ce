/*
 * Puts a background and a header around either a load status or the page's scrolling content.
 * While loading or after an error, the status replaces the children and the fixed part together,
 * but the header stays, so the user can still leave.
 */
import { useInsets } from '@client/base/window/useInsets';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { LinearGradient } from 'expo-linear-gradient';
import type { PropsWithChildren, ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { NavigationHeader } from '../controls/NavigationHeader';
import { failureText } from '../useHostCall';

interface TouchStickerPageProps {
  /**
   * Shown in the header in every state, including loading and failure.
   */
  title: string;
  /** What the page shows is loading, or has failed to load. */
  status?: { loading: boolean; error?: Error; onRetry(): void };
  /** Stays in place above or below the scrolling content. */
  fixed?: ReactNode;
}

/** The frame of the package's pages. */
export function TouchStickerPage({
  title,
  status,
  fixed,
  children,
}: PropsWithChildren<TouchStickerPageProps>) {
  const { common } = useTouchStickerThemedStyle();
  const constant = useTouchStickerConstant();
  const { bottom } = useInsets();
  // LoadStatus takes an Error, so the readable text for the failure is wrapped in a new one.
  // Without an error this stays undefined.
  const error = status?.error && new Error(failureText(status.error, constant));
  // A page without status shows its content at once. Callers build their children even when these
  // are not displayed, so they must cope with values that have not loaded yet.
  return (
    <View style={common.page}>
      <LinearGradient {...common.background} />
      <NavigationHeader title={title} />
      {status?.loading || error ? (
        <LoadStatus error={error} onRetry={() => status?.onRetry()} />
      ) : (
        <>
          <ScrollView
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={[common.content, { paddingBottom: 12 + bottom }]}
          >
            {children}
          </ScrollView>
          {fixed}
        </>
      )}
    </View>
  );
}
