/*
 * Shows several reports as the tabs of one page, with a common title and export menu. The page's
 * store holds which tab is active; the tabs get the route's parameters and one shared
 * `TabPeriods`. An export goes by event to the active tab, which answers through
 * `setExportParams`.
 */
import { type StoreClass, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { LazyShowView } from '@client/vek-component/list/LazyShowView';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { type ComponentType, useCallback, useRef, useState } from 'react';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { ExportMenu } from '@/components/page-tableview/ExportMenu';
import { useSplitTabSync, withSplitTabHost } from '@/components/split-view/splitTabs';
import type { ReportParams } from './ReportParams';
import type { ReportTabsStore } from './ReportTabsStore';
import { textOf } from './reportFields';
import { TabPeriods } from './TabPeriods';
import type { ExportParams } from './useReportExport';

export interface ReportTabsProps {
  route?: { params?: ReportParams };
}

const ReportTabs = observer(function ReportTabs({ route }: ReportTabsProps) {
  const store = useLocalStore<ReportTabsStore>();
  // The initializer below runs once per mount, so a later change of these parameters does not
  // switch the tab.
  const params = route?.params;
  // Set before the first render, which would mount and load another tab.
  useState(() => params?.tabMode && store.setTabMode(params.tabMode));
  // Read after that initializer, so the first render already has the tab that the route asks for.
  const { tabs, tabMode, activeIndex, exportEvent } = store;

  const [periods] = useState(() => new TabPeriods());
  // A ref, because the answer is read right after the event, before another render could deliver a
  // new state.
  const exportParams = useRef<ExportParams>({});
  // Stable, so that the tabs do not register their export listeners again on each render.
  const setExportParams = useCallback((answer: ExportParams) => {
    exportParams.current = answer;
  }, []);
  // Needs at least one tab, and an `activeIndex` within `tabs`.
  const { title, exports, hasDetails = false } = tabs[activeIndex]!;
  useSplitTabSync(() => store.tabMode, tabs[0]!.key, hasDetails);
  const exportedList = {
    title: `${store.title} · ${textOf(title)}`,
    getPdfParam() {
      // The listener has to answer within `emit`, since the next line reads the ref. `tabMode`
      // lets just the active tab answer.
      if (exportEvent) EventBus.emit(exportEvent, { tabMode });
      return exportParams.current;
    },
  };

  return (
    <HeaderPage
      titleItem={store.title}
      rightItem={exports && <ExportMenu list={exportedList} items={exports} />}
    >
      <TabsView
        items={store.tabItems}
        activeItemIndex={activeIndex}
        onTabItemClick={(_, { key }) => {
          // `tabMode` is still the tab of this render, so `periods` hears which one is left before
          // the store moves on.
          periods.leave(tabMode);
          store.setTabMode(String(key));
        }}
      />
      <LazyShowView
        currentIndex={activeIndex}
        components={tabs.map(({ key, Screen }) => (
          <Screen
            key={key}
            tabMode={key}
            params={params}
            exportEvent={exportEvent}
            setExportParams={setExportParams}
            periods={periods}
          />
        ))}
      />
    </HeaderPage>
  );
});

/** The page of a `ReportTabsStore`. On a pad the rows of tabs with details open beside it. */
export const reportTabsScreen = (Store: StoreClass<ReportTabsStore>): ComponentType<ReportTabsProps> =>
  withSplitTabHost(withLocalStore(ReportTabs, Store));
