/*
 * Renders the purchase history of one style as a sheet: a band of totals above a list of bills
 * grouped by date. The sheet opens its local store with the query from its props and renders again
 * as the store's observable state changes. Pulling, reaching the end and scrolling are passed back
 * to the store, which decides whether to load. Other code uses the small object with show and
 * dismiss and does not render the sheet itself.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { DATA_AUTH_MASK } from '@/components/color-size-table/dataAuthMask';
import { FigureBand } from '@/components/figure-band/FigureBand';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GoodsBuyHistoryModalStore, type HistoryQuery } from './GoodsBuyHistoryModalStore';
import type { HistoryRow } from './historyRows';

interface HistoryProps extends HistoryQuery {
  /** The style's number and name. */
  title: string;
}

/**
 * The close handler refers to goodsBuyHistoryModal, which is declared further down. It is read on
 * rendering, when the whole module has been evaluated.
 */
const HistorySheet = observer(function HistorySheet({ title, styleid, dwid, billType }: HistoryProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { height } = useWindowDimensions();
  const store = useLocalStore<GoodsBuyHistoryModalStore>();
  // Depends on the separate query fields and not on the props object, so a render with equal
  // values does not load again. The void drops the promise, since an effect may return nothing but
  // a clean-up function.
  useEffect(() => void store.open({ styleid, dwid, billType }), [store, styleid, dwid, billType]);

  // Stands in the empty list until a first page has arrived. The retry goes through refresh,
  // because there is no loaded page to continue from.
  const pending =
    store.refreshState === RefreshState.Failure ? (
      <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={() => store.refresh()} />
    ) : (
      <LoadingRows />
    );

  // The sheet takes three quarters of the window, 600 of a height of 800, and follows when the
  // window is resized. The totals wait for the first page, as they would read 0 before it. After
  // that page an empty list means that there is no history, so the empty text replaces the loading
  // rows.
  return (
    <ModalWrap title={title} style={{ height: 0.75 * height }} onClose={goodsBuyHistoryModal.dismiss}>
      {store.hasLoaded && <FigureBand figures={store.summary} />}
      <View style={styles.list}>
        <RefreshListView<HistoryRow, (typeof store.sections)[number]>
          mode="SectionList"
          sections={store.sections}
          refreshState={store.refreshState}
          keyExtractor={({ key }) => key}
          renderSectionHeader={({ section }) => (
            <View style={[styles.line, styles.date]}>
              <EText style={[styles.caption, styles.name]}>{section.date}</EText>
              <EText style={[styles.caption, styles.figure]}>{t('num')}</EText>
              <EText style={[styles.caption, styles.figure]}>{t('price')}</EText>
              <EText style={[styles.caption, styles.figure]}>{t('total')}</EText>
            </View>
          )}
          renderItem={({ item }) => <BillRow row={item} isMasked={store.masksPrices(item)} />}
          ListEmptyComponent={store.hasLoaded ? <EmptyView desc={t('styleHistoryEmpty')} /> : pending}
          onHeaderRefresh={() => store.refresh()}
          onFooterRefresh={() => store.loadMore()}
          // A browser reports no drags, only scrolling.
          onScroll={() => store.noteDrag()}
        />
      </View>
    </ModalWrap>
  );
});

/**
 * Prints a bill's number and one line for each of its SKU entries. The caller decides on masking
 * for the whole bill, so quantities stay readable while price and total are replaced together.
 */
function BillRow({ row, isMasked }: { row: HistoryRow; isMasked: boolean }) {
  const styles = useStyles(getStyles);
  // A missing value is printed as an empty text. Number(undefined) is NaN, which is not below 0,
  // so it does not get the colour of negative figures.
  const figure = (value: string | undefined, isMoney: boolean) => (
    <EText style={[styles.text, styles.figure, Number(value) < 0 && styles.negative]}>
      {isMoney && isMasked ? DATA_AUTH_MASK : numberUtil.toThousands(value ?? '')}
    </EText>
  );
  // The lines sit in the first and sole element of child, hence the index 0.
  return (
    <View style={styles.bill}>
      <EText style={[styles.text, styles.number]}>{row.title}</EText>
      {row.child[0].map(({ spec, num, realprice, total }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a bill may have several lines of one SKU
        <View key={index} style={styles.line}>
          <EText numberOfLines={1} style={[styles.text, styles.name]}>
            {spec}
          </EText>
          {figure(num, false)}
          {figure(realprice, true)}
          {figure(total, true)}
        </View>
      ))}
    </View>
  );
}

/**
 * HistorySheet takes its store from useLocalStore, so it has to be rendered through this wrapper,
 * which names the class to provide.
 */
export const GoodsBuyHistoryModalView = withLocalStore(HistorySheet, GoodsBuyHistoryModalStore);

/** The sheet with a partner's earlier bills of one style. */
export const goodsBuyHistoryModal = {
  // The props double as the query: whatever is passed here besides the title selects the bills
  // that the store loads.
  show(props: HistoryProps): void {
    slideModal.show(<GoodsBuyHistoryModalView {...props} />, { containerStyle: sheetColumn });
  },
  // Hides through slideModal itself, without a handle to one sheet. The void discards the result,
  // so the function fits handlers that expect none.
  dismiss: (): void => void slideModal.hide(),
};

/**
 * The date header and the bill lines share the line, name and figure styles, which keeps captions
 * above their columns. The minimum width of a figure grows with the font scale, and tabular digits
 * have equal widths, so numbers line up from row to row.
 */
const getStyles = ({ colors, fonts, space, fontFunScaling }: Theme) =>
  StyleSheet.create({
    list: { flex: 1 },
    bill: {
      paddingVertical: 6,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    line: { minHeight: 28, flexDirection: 'row', alignItems: 'center', paddingHorizontal: space.hSpacingSm },
    date: { minHeight: 32, backgroundColor: colors.primaryGroupBackgroundColor },
    caption: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    text: { fontSize: fonts.font14, color: colors.primaryInfoColor },
    number: { paddingHorizontal: space.hSpacingSm, paddingVertical: 4, fontWeight: '600' },
    name: { flex: 1 },
    figure: { minWidth: fontFunScaling(72), textAlign: 'right', fontVariant: ['tabular-nums'] },
    negative: { color: colors.greenColor },
  });
