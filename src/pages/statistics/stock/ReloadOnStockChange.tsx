import { useLocalStore } from '@client/base/container/storeContainer';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ReportStore } from '@/components/report/ReportStore';

/** Reloads the report that renders it when a bill changes the stock, such as one that was opened from a row. */
export function ReloadOnStockChange() {
  const load = useListLoad(useLocalStore<ReportStore<object>>());
  useBillChanges('stock', () => void load(true));
  return null;
}
