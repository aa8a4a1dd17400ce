/*
 * Makes a report usable as one tab of a page with several. The tab has its own store but shares
 * the chosen period and the export with the page, through `periods`, `exportEvent` and
 * `setExportParams`. The order of its effects decides which period the first load uses.
 */
import { type StoreClass, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { type ComponentType, useEffect, useLayoutEffect } from 'react';
import { ReportList, type ReportParts } from './ReportList';
import type { ReportParams } from './ReportParams';
import type { ReportStore } from './ReportStore';
import type { TabPeriods } from './TabPeriods';
import { type ExportParams, type ReportExportEvent, useReportExport } from './useReportExport';
import { useReportUpdates } from './useReportUpdates';

export interface ReportTabProps {
  tabMode: string;
  /** The parameters of the page's route. */
  params?: ReportParams;
  exportEvent?: ReportExportEvent;
  /**
   * Must be stable, since `useReportExport` registers its listener again whenever it changes.
   */
  setExportParams(params: ExportParams): void;
  periods: TabPeriods;
}

function Tab(props: ReportTabProps & ReportParts) {
  const { tabMode, params, exportEvent, setExportParams, periods, ...parts } = props;
  const store = useLocalStore<ReportStore<object>>();
  // After the list has taken the route's period, and before it loads.
  useLayoutEffect(() => {
    // Without a chosen period the store keeps the one it has.
    if (periods.chosen) store.setDate(periods.chosen.start, periods.chosen.end);
  }, [store, periods]);
  // `shownPeriod` is read when `periods` asks for it, not when the tab registers. What `follow`
  // returns ends the registration as the effect's cleanup.
  useEffect(() => periods.follow(tabMode, () => store.shownPeriod), [store, periods, tabMode]);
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
