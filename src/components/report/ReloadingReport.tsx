import { useLocalStore } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventBus } from '@client/base/events/EventBus';
import { useEvent } from '@client/base/events/useEvent';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { ReportList } from './ReportList';
import type { ReportStore } from './ReportStore';

interface ReloadingReportProps {
  /** The event after which the list is loaded again. */
  event: 'CheckGoodsSuccess' | 'TransferOutByRequireSuccess' | 'WaitPurchaseSuccess';
  rightItem?: ReactNode;
}

/** The page of a list of open bills. It reloads when one of them has been processed, or may have been. */
export const ReloadingReport = observer(function ReloadingReport({ event, rightItem }: ReloadingReportProps) {
  const store = useLocalStore<ReportStore<object>>();
  const load = useListLoad(store);
  const reload = () => void load(true);
  useEvent(DeviceEventEmitter, event, reload);
  useEvent(EventBus, 'ChangeWithoutAnswer', reload);
  return (
    <HeaderPage titleItem={store.title} rightItem={rightItem}>
      <ReportList />
    </HeaderPage>
  );
});
