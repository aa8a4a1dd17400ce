import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The right pane while no row is selected. */
export function SplitEmptyView() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return <EmptyView emptyViewType="NODATA" desc={t('splitView.emptyTip')} style={styles.pane} />;
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    pane: { flex: 1, justifyContent: 'center', backgroundColor: colors.primaryBackgroundColor },
  });
