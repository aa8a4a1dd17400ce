import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { PullControl } from '@client/vek-component/refresh-list/PullControl';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import type { FigureStore } from '@/components/shop-period/FigureStore';
import { ShopPeriodCalendar } from '@/components/shop-period/ShopPeriodCalendar';
import { useFocusEffect } from '@/components/shop-period/useFocusEffect';

interface SectionPageProps {
  store: FigureStore;
  /** The figures are loaded whenever the section is shown. */
  isShown: boolean;
  /** Loads what the section shows besides the figures, after a pull or a change of a bill. */
  onReload?(): Promise<void>;
  children: ReactNode;
}

/** The shop and the period of a section above its figures. */
export const SectionPage = observer(function SectionPage({
  store,
  isShown,
  onReload,
  children,
}: SectionPageProps) {
  const { t } = useTranslation();
  const [isPulled, setPulled] = useState(false);
  useFocusEffect(isShown, store.refresh);
  const reload = () => Promise.all([store.refresh(), onReload?.()]);
  // In the desktop display mode the section stays shown beside a bill.
  const reloadShown = () => isShown && reload();
  useBillChanges('customers', reloadShown);
  useBillChanges('providers', reloadShown);

  async function pull() {
    setPulled(true);
    await reload();
    setPulled(false);
  }
  return (
    <ScrollView
      contentContainerStyle={styles.content}
      refreshControl={<PullControl refreshing={isPulled} onRefresh={pull} />}
    >
      <ShopPeriodCalendar store={store} />
      {store.hasFailed ? (
        <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={store.refresh} />
      ) : (
        children
      )}
    </ScrollView>
  );
});

const styles = StyleSheet.create({ content: { paddingBottom: 8, gap: 8 } });
