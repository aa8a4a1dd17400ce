import { useLocalStore } from '@client/base/container/storeContainer';
import { useLayoutEffect } from 'react';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { useReportNavigate } from '@/components/split-view/reportSplit';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { ReportParams } from './ReportParams';
import type { ReportStore } from './ReportStore';

/** The body of a report: search, order, rows and sums. `params` are those of the route. */
export function ReportList({ params }: { params?: ReportParams }) {
  const store = useLocalStore<ReportStore<object>>();
  const open = useReportNavigate(useNavigation());
  useLayoutEffect(() => store.setRouteParam(params), [store, params]);

  return (
    <PageTableExtView
      store={store}
      onItemClick={
        store.view.opens &&
        ((row) => {
          const link = store.linkOf(row);
          if (link) open(link.screen, link.payLoad, row.key ?? undefined);
        })
      }
    />
  );
}
