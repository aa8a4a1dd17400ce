import { type StoreClass, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import type { ComponentType } from 'react';
import { transferOutKind } from '@/billing/kinds/transferOut';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { ReportList } from '@/components/report/ReportList';
import type { ReportStore } from '@/components/report/ReportStore';
import type { ReportTabProps } from '@/components/report/reportTab';

function NoticeLines({ params }: ReportTabProps) {
  const load = useListLoad(useLocalStore<ReportStore<object>>());
  // The forms of the notices emit the event of transfers.
  useBillChanges(transferOutKind, () => load(true));
  // Saving the restocking cart creates notices to providers.
  useEvent(EventBus, EventTypes.ReplenishCartDidChangedEvent, () => void load(true));
  return <ReportList params={params} />;
}

/** The tab of a list of notices by line. It stays mounted while a notice is open, and reloads when one changes. */
export const noticeLinesTab = <Row extends object>(
  Store: StoreClass<ReportStore<Row>>,
): ComponentType<ReportTabProps> => withLocalStore(NoticeLines, Store);
