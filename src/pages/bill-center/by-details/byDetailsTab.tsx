/*
 * Builds the tab that shows a kind's bill lines as a report and puts its export menu into the
 * page's bar. `byDetailsTab` pairs the view with a store class, and the view then reads that store
 * with `useLocalStore`, so it works only inside this wrapper. Page filters flow into the store,
 * and a change to a bill of the kind reloads the rows already shown.
 */
import { type StoreClass, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { type ComponentType, useMemo } from 'react';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { exportList, exportTitle } from '@/components/page-tableview/ExportMenu';
import { ReportList } from '@/components/report/ReportList';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { BillCenterTabProps } from '../BillCenterTab';
import type { NavItem } from '../NavItem';
import { useFilterParams } from '../useFilterParams';
import { useNavItems } from '../useNavItems';
import type { ByDetailsListStore } from './ByDetailsListStore';

function ByDetails({ superStore, filterParams }: BillCenterTabProps) {
  const { t } = useTranslation();
  const store = useLocalStore<ByDetailsListStore<object>>();
  const navigation = useNavigation();
  useFilterParams(store, filterParams);
  useBillChanges(store.kind, () => void store.reloadShown().catch(alertHelper.alert));

  const { exports = [] } = store.view;
  // Memoised so that the bar gets the same items until the store, its exports, the navigation or
  // the language function changes. Without exports the item stays in the array but is hidden.
  const items = useMemo(
    (): NavItem[] => [
      {
        key: 'export',
        type: 'dropdown',
        source: 'export',
        text: t('export'),
        hidden: !exports.length,
        dropdownDataSource: exports.map((item, index) => ({
          key: String(index),
          title: exportTitle(item),
          // Receives the store itself, not a copy of its rows, when the entry is pressed.
          hanlder: () => exportList(store, item, navigation),
        })),
      },
    ],
    [store, exports, navigation, t],
  );
  useNavItems(superStore, 'byDetails', items);
  return <ReportList underFloatingBar />;
}

/** The tab of a `ByDetailsListStore`. */
export const byDetailsTab = <Line extends object>(
  Store: StoreClass<ByDetailsListStore<Line>>,
): ComponentType<BillCenterTabProps> => withLocalStore(ByDetails, Store);
