/*
 * Shows sale order lines as a table fed by SaleOrderDetailsListStore, and opens the details of a
 * line when it is pressed.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { withReportSplit } from '@/components/split-view/reportSplit';
import { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { SaleOrderDetailsListStore } from './SaleOrderDetailsListStore';

function SaleOrderDetailsList() {
  const { t } = useTranslation();
  const store = useLocalStore<SaleOrderDetailsListStore>();
  const openDetail = useOpenRowDetail();
  // The pressed cell gives back its line as originData, and the store turns that same line into
  // the detail items.
  return (
    <PageTableScreen
      store={store}
      onItemClick={({ originData: line }) =>
        openDetail('TableDetailForm', { title: t('detailInfo'), items: store.getDetailItems(line) }, line.id)
      }
    />
  );
}

/**
 * withLocalStore has to wrap the component, because useLocalStore inside it reads the store
 * provided there.
 */
export const SaleOrderDetailsListScreen = withReportSplit(
  withLocalStore(SaleOrderDetailsList, SaleOrderDetailsListStore),
);
