/*
 * A themed full-screen notice, used by `LoadedPage` when a load fails and by `NotBuiltScreen` in
 * place of a page.
 */
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { useWayBack } from './useWayBack';

interface PageNoticeProps {
  text: string;
  actionTitle: string;
  /**
   * Optional because `NotBuiltScreen` passes on the result of `useWayBack`, which can be missing.
   */
  onAction?(): void;
}

/** Replaces a page with a one-sentence message, an action and a back button. */
export function PageNotice({ text, actionTitle, onAction }: PageNoticeProps) {
  const styles = useStyles(getStyles);
  // `useWayBack` is called on every render, as a hook must be; only the header depends on its
  // result.
  return (
    <View style={styles.page}>
      {useWayBack() && <NavigationHeader />}
      <EmptyView desc={text} actionTitle={actionTitle} onActionHandler={onAction} style={styles.notice} />
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    notice: { flex: 1, justifyContent: 'center' },
  });
