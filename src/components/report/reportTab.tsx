import { type StoreClass, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import type { ComponentType } from 'react';
import { ReportList, type ReportParts } from './ReportList';
import type { ReportParams } from './ReportParams';
import type { ReportStore } from './ReportStore';
import { type ExportParams, type ReportExportEvent, useReportExport } from './useReportExport';
import { useReportUpdates } from './useReportUpdates';

export interface ReportTabProps {
  tabMode: string;
  /** The parameters of the page's route. */
  params?: ReportParams;
  exportEvent?: ReportExportEvent;
  setExportParams(params: ExportParams): void;
}

function Tab({ tabMode, params, exportEvent, setExportParams, ...parts }: ReportTabProps & ReportParts) {
  const store = useLocalStore<ReportStore<object>>();
  useReportExport(store, tabMode, exportEvent, setExportParams);
  useReportUpdates(store);
  return <ReportList params={params} {...parts} />;
}

/** A report in a tab of `reportTabsScreen`. */
export const reportTab = <Row extends object>(
  Store: StoreClass<ReportStore<Row>>,
  parts: ReportParts = {},
): ComponentType<ReportTabProps> =>
  withLocalStore((props: ReportTabProps) => <Tab {...props} {...parts} />, Store);
