/*
 * Lists the sales bills that go by logistics and adds a dropdown to the bill centre's header for
 * settling what was collected on delivery. The list and the header are separate paths: the table
 * reads from the local store, while the menu is handed to `superStore`, which the bill centre
 * passes in. Clicking a row opens the bill's edit page, and that page as well as two bus events
 * can make the list load again.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { useMemo } from 'react';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { BillCenterTabProps } from '../BillCenterTab';
import type { NavItem } from '../NavItem';
import { useFilterParams } from '../useFilterParams';
import { useNavItems } from '../useNavItems';
import { BillCenterLogisListStore } from './BillCenterLogisListStore';

/**
 * Two separate rights: `verify` opens the form for a new offset, `received` the list of earlier
 * ones.
 */
const { verify, received } = permissionMap.billCenter.agency;

/** The header's menu: what logistics companies have paid for the bills that they collected. */
function useAgencyMenu(): readonly NavItem[] {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const permissionSvc = useGlobalData(PermissionSvc);
  // Memoised so that the menu keeps its identity between renders. The rights are checked when this
  // runs, not at each render.
  return useMemo(() => {
    const entries = [
      {
        key: 'agencyVertify',
        title: `${t('codOffset')}+`,
        right: verify,
        hanlder: () => navigation.navigate('SaleBillAgencyVertify'),
      },
      {
        key: 'agencyVertifyList',
        title: t('viewCodOffsetRecords'),
        right: received,
        hanlder: () => navigation.navigate('AgencyRecieveMoneyList'),
      },
    ];
    // Each entry is kept or dropped by its own right: a user with `verify` but not `received` gets
    // a dropdown with the first entry alone.
    return [
      {
        key: 'navAdd',
        type: 'dropdown',
        source: 'add',
        text: t('add'),
        dropdownDataSource: entries.filter(({ right }) => permissionSvc.hasPermission(right.id)),
      },
    ];
  }, [t, navigation, permissionSvc]);
}

function LogisList({ superStore, filterParams }: BillCenterTabProps) {
  const store = useLocalStore<BillCenterLogisListStore>();
  const navigation = useNavigation();
  useFilterParams(store, filterParams);
  const load = useListLoad(store);
  // Returns nothing, so it fits both as an event listener and as the handler given to the edit
  // page.
  const reload = () => void load(true);
  // 'byBill' is the key of this tab in `logisticsCenterKind`; the two must stay the same.
  useNavItems(superStore, 'byBill', useAgencyMenu());
  useEvent(EventBus, EventTypes.LogisticsBillingSuccessed, reload);
  useEvent(EventBus, EventTypes.ChangeWithoutAnswer, reload);

  // The edit page receives `reload` as its `completeHandler`, which lets it refresh this list
  // after a change.
  return (
    <PageTableView
      store={store}
      onItemClick={({ originData: { id } }) =>
        navigation.navigate('SaleLogisBillEdit', { pk: id, completeHandler: reload })
      }
    />
  );
}

export const BillCenterLogisListView = withLocalStore(LogisList, BillCenterLogisListStore);
