/*
 * Lists waybills and opens the chosen one. The store asks for the pages and shapes the rows,
 * `PageTableScreen` draws them, and this component links both to navigation and to events. The
 * list loads again when a waybill has been made or cancelled elsewhere.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { useReportNavigate, withReportSplit } from '@/components/split-view/reportSplit';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { LogisticsBillListStore } from './LogisticsBillListStore';

/** On a pad a waybill opens beside the list. */
export const LogisticsBillListScreen = withReportSplit(
  withLocalStore(function LogisticsBillList({ navigation }: ScreenProps<'LogisticsBillList'>) {
    const store = useLocalStore<LogisticsBillListStore>();
    const load = useListLoad(store);
    const open = useReportNavigate(navigation);
    const { t } = useTranslation();
    // Without this permission the header gets no right item, and so no way from here to the page
    // for offsetting.
    const mayOffset = useGlobalData(PermissionSvc).hasPermission(permissionMap.billCenter.agency.verify.id);
    // Sent by both tabs of the waybill form after saving or ordering, and by the detail page after
    // cancelling. `void` drops the promise, as nothing here waits for the load.
    useEvent(EventBus, EventTypes.LogisticsBillingSuccessed, () => void load(true));
    useEvent(EventBus, EventTypes.ChangeWithoutAnswer, () => void load(true));
    return (
      <PageTableScreen
        store={store}
        rightItem={mayOffset ? t('codOffset') : undefined}
        onRightItemClick={() => navigation.navigate('SaleBillAgencyVertify')}
        onItemClick={({ originData: { id, customerId } }) =>
          open('LogisticsBillDetail', { id, dwid: customerId }, id)
        }
      />
    );
  }, LogisticsBillListStore),
);
