/*
 * Puts an export menu in front of the by-bill list of deliveries. The page takes the store from
 * its wrapper, builds one menu entry per export format, and registers the menu with the section's
 * store under the tab `byBill`. The list itself is the shared one and gets the props unchanged.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useMemo } from 'react';
import { exportList, exportTitle, pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { BillCenterTabProps } from '../BillCenterTab';
import { ByBillList } from '../by-bill/ByBillList';
import type { NavItem } from '../NavItem';
import { useNavItems } from '../useNavItems';
import { SaleDeliverHistoryStore } from './SaleDeliverHistoryStore';

/** One row per delivery. */
const DELIVERY_LIST = '1447010';

const EXPORTS = pdfAndExcel(DELIVERY_LIST, { hasCustomFields: true });

function SaleDeliverPage(props: BillCenterTabProps) {
  const { t } = useTranslation();
  const store = useLocalStore<SaleDeliverHistoryStore>();
  const navigation = useNavigation();
  // Memoized so that `useNavItems` gets the same array from one render to the next, until the
  // store, the navigation or the language function changes.
  const items = useMemo(
    (): NavItem[] => [
      {
        key: 'navExport',
        type: 'dropdown',
        source: 'export',
        text: t('export'),
        dropdownDataSource: EXPORTS.map((item) => ({
          key: item.format,
          title: exportTitle(item),
          // Hands over the store, not its current parameters, so the export can read them at the
          // time of the press.
          hanlder: () => exportList(store, { ...item, documentTitle: t('deliveryList') }, navigation),
        })),
      },
    ],
    [store, navigation, t],
  );
  useNavItems(props.superStore, 'byBill', items);
  return <ByBillList {...props} />;
}

/** The deliveries, one row per bill. */
export const BillCenterSaleDeliverPage = withLocalStore(SaleDeliverPage, SaleDeliverHistoryStore);
