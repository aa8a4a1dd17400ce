import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { PullControl } from '@client/vek-component/refresh-list/PullControl';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import type { FigureStore } from '@/components/shop-period/FigureStore';
import { ShopPeriodCalendar } from '@/components/shop-period/ShopPeriodCalendar';
import { useFocusEffect } from '@/hooks/useFocusEffect';

interface SectionPageProps {
  store: FigureStore;
  /** Loads what the section shows besides the figures, after a pull or a change of a bill. */
  onReload?(): Promise<void>;
  children: ReactNode;
}

/**
 * Loads the figures whenever the section is shown. Renders nothing: a change of the focus must not render the section,
 * which would delay the page that opens.
 */
function SectionUpdates({ store, onReload }: { store: FigureStore; onReload(): void }) {
  const isShown = useScreenFocus();
  useFocusEffect(isShown, store.refresh);
  // In the desktop display mode the section stays shown beside a bill.
  const reloadShown = () => isShown && onReload();
  useBillChanges('customers', reloadShown);
  useBillChanges('providers', reloadShown);
  return null;
}

/** The shop and the period of a section above its figures. */
export const SectionPage = observer(function SectionPage({ store, onReload, children }: SectionPageProps) {
  const { t } = useTranslation();
  const [isPulled, setPulled] = useState(false);
  const reload = () => Promise.all([store.refresh(), onReload?.()]);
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
      <SectionUpdates store={store} onReload={reload} />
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
