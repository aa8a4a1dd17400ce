import { useLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { type ComponentType, type ReactElement, useEffect, useLayoutEffect } from 'react';
import { PageTableExtView, type PageTableExtViewProps } from '@/components/page-tableview/PageTableExtView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { useReportNavigate } from '@/components/split-view/reportSplit';
import { showExpandSlide } from '@/components/table-list-cell/TableCellExpandSlide';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { ReportParams } from './ReportParams';
import type { ReportStore } from './ReportStore';
import { textOf } from './reportFields';

/** Additions to a report's page. They read the report's store with `useLocalStore`. */
export interface ReportParts {
  /** Shown between the tabs and the search bar. */
  Bar?: ComponentType;
  /** Wraps or replaces the list. */
  renderList?(list: ReactElement, store: ReportStore<object>): ReactElement;
  tableProps?: PageTableExtViewProps<object>['tableProps'];
}

interface ReportListProps extends ReportParts {
  /** Those of the route. */
  params?: ReportParams;
  underFloatingBar?: boolean;
  /** Takes the presses on rows, in place of the page that they open. */
  onItemClick?(row: TableListCellItem): void;
  /** The add button is shown if the store does not hide it. */
  onAddBtnClick?(): void;
}

/** The body of a report: its modes, search, order, rows and sums. */
export const ReportList = observer(function ReportList(props: ReportListProps) {
  const { params, Bar, renderList } = props;
  const store = useLocalStore<ReportStore<object>>();
  const { push } = useNavigation();
  // A report can open itself again, for what is behind a row.
  const open = useReportNavigate({ navigate: push });
  const load = useListLoad(store);
  const { definition, view, tabItems, tabMode } = store;
  store.openPage = ({ screen, payLoad }, key) => open(screen, payLoad, key);
  useLayoutEffect(() => store.setRouteParam(params), [store, params]);

  useEffect(() => {
    if (store.autoLoadEnable) return;
    void store.loadLastFilter().then(() => {
      // The route's period and shop take precedence over the remembered ones.
      store.setRouteParam(params);
      void load(true);
    });
  }, [store, params, load]);

  async function changeMode(key: string) {
    store.setTabMode(key);
    await store.loadLastFilter();
    void load(true);
  }

  function openLines(row: TableListCellItem) {
    const unfolds = row.hasGoodsInfo || definition.isClassic;
    // The other cells have no room for lines.
    if (!unfolds) {
      void showExpandSlide(row, async () => ({ ...row, expandContentItems: await store.loadLines(row) }));
    } else if (row.expandContentItems) void store.toggleLines(row);
    else void runWithLoading(() => store.toggleLines(row));
  }

  const opener = (from: 'opens' | 'titleOpens' | 'cornerOpens') =>
    view[from] &&
    ((row: TableListCellItem) => {
      const link = store.linkOf(row, from);
      if (link) open(link.screen, link.payLoad, row.key ?? undefined);
    });

  return (
    <>
      {tabItems.length > 1 && !definition.hasModesInSortBar && (
        <TabsView
          items={tabItems}
          activeItemIndex={tabItems.findIndex(({ key }) => key === tabMode)}
          onTabItemClick={(_, { key }) => changeMode(String(key))}
        />
      )}
      {Bar && <Bar />}
      <PageTableExtView
        store={store}
        oldStyle={definition.isClassic}
        underFloatingBar={props.underFloatingBar}
        tableProps={props.tableProps}
        onItemClick={props.onItemClick ?? (view.opens === 'lines' ? openLines : opener('opens'))}
        onAddBtnClick={props.onAddBtnClick}
        onClickTitle={opener('titleOpens')}
        onItemTopRightClick={opener('cornerOpens')}
        onExpandItemClick={openLines}
        sheetText={view.sheet && textOf(view.sheet.title)}
        onSheetItemClick={({ originData }) => runWithLoading(async () => view.sheet?.open(originData))}
        onRenderCustomList={renderList && ((list) => renderList(list, store))}
      />
    </>
  );
});
