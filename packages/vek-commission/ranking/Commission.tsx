/*
 * Turns a tab, a shop, a role and a period into a query, has useRanking load the rows for it and
 * shows them in a table with a bar of sums. The query is rebuilt from the current choices at each
 * render. useRanking also returns shownQuery along with the rows, and a press on a row opens the
 * details with that query, not with the choices now set.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { convertRangeToDate, TimeRangeValue } from '@client/base/date/periods';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { RankingKind, type RankingRow } from '@client/contract/commission';
import { DateDisplay } from '@client/vek-component/date/DateDisplay';
import { DropChip } from '@client/vek-component/drop-sheet/DropChip';
import { Page } from '@client/vek-component/layout/Page';
import { BottomSummary } from '@client/vek-component/list/BottomSummary';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { NavigationHeader } from '@client/vek-component/navigation/NavigationHeader';
import type { SortableColumn } from '@client/vek-component/table/columnSort';
import { TableView } from '@client/vek-component/table/TableView';
import { Tabs } from '@client/vek-component/tabs/Tabs';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { useContext, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getRoleList, getShopListDataApi } from '../commissionApi';
import { WebAppContext } from '../WebAppContext';
import { FIGURE_COLUMNS, getColumns } from './getColumns';
import { showDetailPage } from './showDetailPage';
import { personOf, useRanking } from './useRanking';
import { useRememberedChoice } from './useRememberedChoice';

/**
 * The order counts, since onTabItemClick turns a tab's index into a kind: index 1 gives the
 * designers. The titles are text keys and are translated at render.
 */
const TABS = [
  { key: RankingKind.staff, title: 'salesperson' },
  { key: RankingKind.designer, title: 'designer' },
] as const;

/** Fits six-digit amounts with cents. The table scrolls sideways on a narrower screen and stretches on a wider one. */
const TABLE_WIDTH = 770;

/** Narrower than the other columns, so that a phone shows the name and the commission at any font size. */
const RANK_WIDTH = 80;

/**
 * Serves both as the first period and as the one the date chip resets to, so that the two stay
 * alike.
 */
const INITIAL_PERIOD = TimeRangeValue.LAST_30_DAYS;

/** Ranks the staff or the designers by their commission. */
export function Commission() {
  const { t } = useTranslation();
  const styles = useKitStyles(getStyles);
  const webApp = useContext(WebAppContext);
  const [kind, setKind] = useState(RankingKind.staff);
  // The lazy initialiser works out the period once, on mount, and later renders keep it. The reset
  // date passed to the chip is computed at each render instead.
  const [date, setDate] = useState(() => convertRangeToDate(INITIAL_PERIOD));
  // By position, so that a sort by name moves to the name column of the other ranking.
  const [sort, setSort] = useState<{ position: number; sortMode: 0 | 1 }>();
  // The id goes into the query and the name onto the chip. The storage key differs from that of
  // the role, so that the two choices are kept apart.
  const currentInv = useRememberedChoice({
    storageKey: 'CommissionRankingShop',
    title: t('shopField'),
    allName: t('allShops'),
    load: () => getShopListDataApi({ pagesize: 0, delflag: 0 }),
  });
  const currentRole = useRememberedChoice({
    storageKey: 'CommissionRankingRole',
    title: t('commissionJobRole'),
    allName: t('staffCommission.allRoles'),
    load: () => getRoleList({ pagesize: 0 }),
  });

  // getColumns gives each of the seven columns 770 / 7 = 110, and the rank is then cut to 80,
  // which leaves 740 in all. The sort mark is set by position, after the columns of the current
  // kind are known.
  const columns = useMemo(
    () =>
      getColumns(TABLE_WIDTH, styles, kind).map((column, position) => ({
        ...column,
        ...(column.dataIndex === 'rank' && { width: RANK_WIDTH }),
        ...(position === sort?.position && { selected: true, sortMode: sort.sortMode }),
      })),
    [styles, kind, sort],
  );

  // orderBy is looked up in the columns of the current kind: a sort at position 1 sends
  // deliverName for the staff and designerName for the designers. Without a sort, neither order
  // field is sent. The last argument is true only once both remembered choices are restored, as
  // the shop and the role may still change before that.
  const ranking = useRanking(
    {
      ruleType: kind,
      shopid: currentInv.id,
      roleId: currentRole.id,
      prodate1: dateUtil.stringFromDate(date.start),
      prodate2: dateUtil.stringFromDate(date.end),
      ...(sort && { orderBy: columns[sort.position]!.dataIndex, orderByDesc: sort.sortMode }),
    },
    currentInv.isRestored && currentRole.isRestored,
  );
  // An empty table shows the message about no sales only if shownQuery is set. Otherwise it shows
  // the load status with the error and a retry, so that a failed load does not pass for an empty
  // ranking. The sums also need at least one row.
  const { rows, sum, shownQuery } = ranking;

  const onTabItemClick = (index: number) => setKind(TABS[index]!.key);

  // An undefined sortMode clears the sort. Otherwise the position is that of the column marked as
  // selected, so the table has to mark one whenever it passes a mode.
  function onColumnsChange(next: SortableColumn[], { sortMode }: { sortMode?: 0 | 1 }) {
    setSort(
      sortMode === undefined ? undefined : { position: next.findIndex(({ selected }) => selected), sortMode },
    );
  }

  // Does nothing without shownQuery. The person is read from the row with the same query that goes
  // out as the scope, so the id and the kind of ranking agree even if the tab has been switched
  // since.
  const onItemClick = useLatestCallback((row: RankingRow) => {
    if (shownQuery) showDetailPage({ webApp, staffId: personOf(row, shownQuery), scope: shownQuery });
  });

  return (
    <Page pageMode="safeArea">
      <NavigationHeader titleItem={t('staffCommission.ranking')} />
      <Tabs data={TABS.map(({ key, title }) => ({ key, title: t(title) }))} onItemClick={onTabItemClick} />
      <View style={styles.filters}>
        <DropChip style={styles.chip} onPress={currentInv.choose}>
          {currentInv.name}
        </DropChip>
        <DropChip style={styles.chip} onPress={currentRole.choose}>
          {currentRole.name}
        </DropChip>
        <DateDisplay
          showDetail
          date={date}
          resetDate={convertRangeToDate(INITIAL_PERIOD)}
          style={styles.chip}
          onConfirm={setDate}
        />
      </View>
      <TableView
        data={rows}
        columns={columns}
        fixedLeftColumn={2}
        hideIndex
        refreshState={ranking.refreshState}
        onHeaderRefresh={ranking.refresh}
        onFooterRefresh={ranking.loadMore}
        onColumnsChange={onColumnsChange}
        onRowClick={onItemClick}
        ListEmptyComponent={
          shownQuery ? (
            <EmptyView desc={t('staffCommission.noSales')} />
          ) : (
            <LoadStatus error={ranking.error} onRetry={ranking.refresh} />
          )
        }
      />
      {sum && rows.length > 0 && (
        <View style={styles.sums}>
          <BottomSummary
            items={FIGURE_COLUMNS.map(([field, title]) => ({
              title: t(title),
              value: numberUtil.toThousands(sum[field]),
            }))}
          />
        </View>
      )}
    </Page>
  );
}

/**
 * The commission style is not used in this screen's own markup: getColumns picks it from the
 * object for the commission figures. Its tabular digits have equal widths, so amounts line up from
 * row to row.
 */
const getStyles = ({ colors, fonts, space }: KitTheme) =>
  StyleSheet.create({
    filters: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      gap: 8,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    chip: { minHeight: 36, maxWidth: '100%' },
    commission: {
      fontSize: fonts.sizeAssist,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.dangerColor,
    },
    sums: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.divideLineColor },
  });
