/*
 * Frames the pending bills with a header and safe-area insets. It passes its props on untouched
 * and creates no store, so a screen or panel around it has to provide the `PendingBillListStore`
 * that `PendingBills` looks up.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { PendingBills, type PendingBillsProps } from './PendingBills';

/** The page of a `PendingBillListStore`. A form shows it as a route or with `showSidePanel`. */
export function PendingBillList(props: PendingBillsProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('batch_temp_list')} alwaysShowBackItem />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <PendingBills {...props} />
      </PaneSafeAreaView>
    </View>
  );
}

/**
 * Shared by the page and the inset area, as both must fill their parent.
 */
const styles = StyleSheet.create({ page: { flex: 1 } });
