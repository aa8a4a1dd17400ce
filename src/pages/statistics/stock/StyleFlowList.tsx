/*
 * Draws the stock changes of one style as a paged list with a card for each change. Rows, refresh
 * state, page number and error come from `invFlow` in the page's local store, while loading is
 * left to the `load` function that the parent hands in. The cards read the same store for the
 * unfolded bills and for the colours and sizes behind them, so both components need that store
 * provided above them. Pressing a bill's name opens the route that stockBillLink finds, and
 * pressing the toggle hands the bill's id to the store.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberUtil } from '@client/base/math/numberUtil';
import type { StockFlowRow } from '@client/contract/stock';
import { RowDivider } from '@client/vek-component/layout/RowDivider';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CurrentInventoryListStore, flowRowKey } from './CurrentInventoryListStore';
import { isBillTypeSupported, stockBillLink } from './stockBillLink';

/** The bills that changed the stock of the page's style. */
export const StyleFlowList = observer(function StyleFlowList({ load }: { load(isFirst: boolean): unknown }) {
  // As long as `pageNo` is 0 or undefined, an empty list shows LoadStatus with the error and a
  // retry that starts again at the first page. Once a page has come, the same empty list means
  // that there is nothing to show.
  const { rows, refreshState, pageNo, error } = useLocalStore<CurrentInventoryListStore>().invFlow;
  return (
    <RefreshListView
      data={rows}
      renderItem={({ item }) => <FlowCard change={item} />}
      keyExtractor={flowRowKey}
      ItemSeparatorComponent={RowDivider}
      refreshState={refreshState}
      onHeaderRefresh={() => load(true)}
      onFooterRefresh={() => load(false)}
      ListEmptyComponent={
        pageNo ? <EmptyView /> : <LoadStatus error={error} onRetry={() => void load(true)} />
      }
    />
  );
});

/**
 * An observer of its own, because the list calls `renderItem` outside the tracking of
 * StyleFlowList. Without it a card would not follow the store when its bill unfolds.
 */
const FlowCard = observer(function FlowCard({ change }: { change: StockFlowRow }) {
  // A row may lack its number, person, note or time, and each is then left out. Of `optime` only
  // characters 5 to 15 are shown, so '2026-03-05 14:30:00' becomes '03-05 14:30'.
  const { billId, billTypeName, billNo, opName, abstractMsg, optime, num, afterChangeNum } = change;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { push } = useNavigation();
  const store = useLocalStore<CurrentInventoryListStore>();
  // Unfolding goes by bill and not by row, so two changes made by one bill unfold together and
  // show the same colours. An unfolded card stays without colours until `skuInvData` has an entry
  // for the bill.
  const isExpanded = store.expandedBills.has(billId);
  // Asks the same table as stockBillLink, so a type without an entry is drawn as plain text and
  // can't be pressed.
  const isSupported = isBillTypeSupported(change.billType);

  function openBill() {
    // Undefined here means that the right is missing, and stockBillLink has already told the user.
    const link = stockBillLink(change);
    // Which screen it is comes out only at run time, hence the cast. That the payload fits the
    // screen rests on stockBillLink.
    if (link) (push as OpenRoute)(link.screen, link.payLoad);
  }

  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <View style={styles.facts}>
          <EText
            role={isSupported ? 'link' : undefined}
            style={[styles.bill, isSupported && styles.link]}
            onPress={isSupported ? openBill : undefined}
          >
            {billTypeName}
            {billNo && <EText style={styles.number}>{` #${billNo}`}</EText>}
          </EText>
          <EText style={styles.fact}>{[opName, abstractMsg].filter(Boolean).join(' / ')}</EText>
          <EText style={styles.fact}>{optime?.slice(5, 16)}</EText>
        </View>
        <View style={styles.figures}>
          <EText style={[styles.num, Number(num) <= 0 && styles.out]}>{numberUtil.toThousands(num)}</EText>
          <EText
            style={styles.fact}
          >{punctuate`${t('stockAfterChange')}：${numberUtil.toThousands(afterChangeNum)}`}</EText>
          <Pressable
            role="button"
            aria-expanded={isExpanded}
            hitSlop={10}
            onPress={() => runWithLoading(() => store.onExpandClick(billId))}
          >
            <EText style={styles.toggle}>{t(isExpanded ? 'packUp' : 'expand')}</EText>
          </Pressable>
        </View>
      </View>
      {isExpanded &&
        store.skuInvData.get(billId)?.map(({ colorName, children }) => (
          <View key={colorName} style={styles.color}>
            <EText style={styles.colorName}>{colorName}</EText>
            <View style={styles.sizes}>
              {children.map((sku) => (
                <EText key={sku.sizeName} style={styles.size}>
                  {joinTexts([sku.sizeName, numberUtil.toThousands(sku.num)], '  ')}
                </EText>
              ))}
            </View>
          </View>
        ))}
    </View>
  );
});

/**
 * Later entries of a style array win: `out` replaces just the colour of `num`, for 0 as well as
 * for negative numbers, and `link` adds the underline to `bill`.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: {
      gap: 8,
      paddingVertical: 10,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    line: { flexDirection: 'row', gap: 10 },
    facts: { flex: 1, gap: 4 },
    figures: { alignItems: 'flex-end', gap: 4 },
    bill: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    link: { textDecorationLine: 'underline' },
    number: { fontWeight: '400', color: colors.secondaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    num: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.navKeyInfoColor,
    },
    out: { color: colors.greenColor },
    toggle: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    color: { flexDirection: 'row', gap: 10, padding: 8, backgroundColor: colors.primaryGroupBackgroundColor },
    colorName: { width: '25%', fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    sizes: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 4 },
    size: { fontSize: fonts.sizeAssist, fontVariant: ['tabular-nums'], color: colors.primaryInfoColor },
  });
