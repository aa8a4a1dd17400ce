/*
 * Shows the owed goods of a style in one scrolling list, below content supplied by the host.
 * `GoodsOweStaticView` decides whether there is a list at all; `OwedList` then copies its props
 * into its store and loads. The controls and the shop event change the store first and load the
 * first page after that, and the observers redraw from the store. Customer rows become cards that
 * unfold in place, while bill rows become cells that open the bill or slide out its lines.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { joinWords } from '@client/base/i18n/joinWords';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { SortBar } from '@client/vek-component/list/SortBar';
import { useScreenFocusEffect } from '@client/vek-component/navigation/useScreenFocus';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type ReactElement, useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { LabelledSwitch } from '@/components/labelled-switch/LabelledSwitch';
import { shownState } from '@/components/page-tableview/PageTableView';
import { showExpandSlide } from '@/components/table-list-cell/TableCellExpandSlide';
import { TableListCell } from '@/components/table-list-cell/TableListCell';
import { AppStore } from '@/core/app/AppStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { useOpenSaleBill } from '@/pages/information/customer-info/useOpenSaleBill';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BY_CUSTOMER, GoodsOweStaiticStore, isCustomerRow } from './GoodsOweStaiticStore';
import { OwedCustomerCard } from './OwedCustomerCard';

interface OwedViewProps {
  /**
   * Another style makes the list load again, provided that the shop is known.
   */
  propdresStyleid: string;
  /** The shop to start with; "0" is all shops. Nothing loads until it is given. */
  shopId?: string;
  /**
   * Shown whether or not the owed list is, so it must be able to stand alone.
   */
  ListHeaderComponent: ReactElement;
}

/**
 * The loads of this view all pass through here. A failure ends as a toast, so callers may ignore
 * the promise. `isFirst` is false just for the footer, which appends the next page.
 */
const load = (store: GoodsOweStaiticStore, isFirst = true) =>
  store.load(isFirst).catch(({ message }: Error) => toast.show(message));

const Controls = observer(function Controls({ store }: { store: GoodsOweStaiticStore }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Wraps a change of the store so that the first page loads right after it. The type parameter
  // lets the tabs pass an index, the sort bar an item and the switch its value; the comma in
  // `<Value,>` keeps TSX from reading it as a tag.
  const reloadAfter =
    <Value,>(change: (value: Value) => void) =>
    (value: Value) => {
      // The change must precede the load, because the store builds its question from the fields
      // that are changed here.
      change(value);
      load(store);
    };
  // The position of a tab is its segment number, so the first title belongs to `BY_CUSTOMER`. The
  // switch is left out for the bills, whose request carries no such filter. Its new value is not
  // passed on, since `saveSelfSwitch` flips the stored one.
  return (
    <View style={styles.controls}>
      <EText role="heading" style={styles.title}>
        {t('_statistics.owe')}
      </EText>
      <TabsView
        items={store.segmentData().map((title, index) => ({ key: String(index), item: { title } }))}
        activeItemIndex={store.activeIndex}
        onTabItemClick={reloadAfter((index) => store.changeSegment(index))}
      />
      <View style={styles.sorting}>
        <View style={styles.sortBar}>
          <SortBar
            items={store.sortItems}
            itemWidth={0}
            onItemClick={reloadAfter((item) => store.onSortItemClick(item))}
          />
        </View>
        {store.activeIndex === BY_CUSTOMER && (
          <LabelledSwitch
            label={t('onlySelf')}
            value={store.onlySelf}
            onChange={reloadAfter(() => store.saveSelfSwitch())}
          />
        )}
      </View>
      <EText
        style={styles.total}
      >{punctuate`${joinWords(t('_statistics.owe'), t('totalNum'))}：${store.oweSumTotal}`}</EText>
    </View>
  );
});

const OwedList = observer(function OwedList({ propdresStyleid, shopId, ListHeaderComponent }: OwedViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const openSaleBill = useOpenSaleBill();
  const store = useLocalStore<GoodsOweStaiticStore>();
  // Set during rendering, so that the theme is there before the first bill row is shaped; the
  // store passes it on to the store of the sales list.
  store.saveTheme(useTheme());

  // The style is stored even while the shop is unknown, but the load waits for the shop. "0" is a
  // known shop value and does load, unlike `undefined`. The stored switch is read before the load,
  // or else the first question would ignore the user's last choice.
  useEffect(() => {
    store.propdresStyleid = propdresStyleid;
    if (shopId === undefined) return;
    store.shopId = shopId;
    store.loadShowSelf().then(() => load(store));
  }, [store, propdresStyleid, shopId]);
  useScreenFocusEffect((isFocused) => {
    // A page above this one may show the stock of another shop.
    if (!isFocused) return undefined;
    // The event writes to the store and not to the prop. The `shopId` prop therefore sets the shop
    // again only when the effect above reruns, for instance because the host passes another value.
    const subscription = DeviceEventEmitter.addListener(EventTypes.changeCurShop, (shop) => {
      store.shopId = shop.shopId;
      load(store);
    });
    // Drops the listener, so that repeated visits don't add up to several loads for one change of
    // shop.
    return () => subscription.remove();
  });

  // The item types keep cards and bill cells apart, as they differ in layout. The footer loads
  // nothing until `hasLoaded` is set, so a second page is not asked for ahead of the first. While
  // the list is empty, `hasLoaded` also decides between "nothing owed" and the load state with its
  // retry. The `Error` given to that state has no text, because `load` has already shown the
  // message as a toast.
  return (
    <RefreshListView
      testID="owed_list"
      data={store.rows}
      keyExtractor={(_, index) => String(index)}
      getItemType={({ originData }) => (isCustomerRow(originData) ? 'customer' : 'bill')}
      refreshState={shownState(store)}
      showsVerticalScrollIndicator={false}
      onHeaderRefresh={() => load(store)}
      onFooterRefresh={() => store.hasLoaded && load(store, false)}
      ListHeaderComponent={
        <View style={styles.header}>
          {ListHeaderComponent}
          <Controls store={store} />
        </View>
      }
      ListEmptyComponent={
        store.hasLoaded ? (
          <EmptyView desc={t('_goodsDetail.nothingOwed')} />
        ) : (
          <LoadStatus error={store.failedPage && new Error()} onRetry={() => load(store)} />
        )
      }
      renderItem={({ item, item: { originData } }) =>
        isCustomerRow(originData) ? (
          <OwedCustomerCard store={store} row={originData} />
        ) : (
          <TableListCell
            item={item}
            numberOfLine={1}
            style={styles.bill}
            onClick={() => openSaleBill(originData.id, originData)}
            onExpandItemClick={() => showExpandSlide(item, () => store.loadBillLines(originData.id))}
          />
        )
      }
    />
  );
});

/**
 * Supplies the store that `OwedList` takes from `useLocalStore`. The check in `GoodsOweStaticView`
 * stands outside it, so nothing is requested where the list is not shown.
 */
const OwedListWithStore = withLocalStore(OwedList, GoodsOweStaiticStore);

/**
 * The owed goods of a style under the host's content. The warehouse mode shows only that content, as do shops without
 * separate deliveries, whose sales bills owe nothing.
 */
export function GoodsOweStaticView(props: OwedViewProps) {
  // Both hooks run before the early return, since React needs the same order of hooks in each
  // render.
  const { isWms } = useGlobalData(AppStore);
  const isSeparate = useGlobalData(BizParamsStore).getUseSaleSeparate();
  // The list would otherwise do the scrolling, so the host's content needs a `ScrollView` of its
  // own here.
  if (isWms || !isSeparate) return <ScrollView>{props.ListHeaderComponent}</ScrollView>;
  return <OwedListWithStore {...props} />;
}

/**
 * May stand below the components, as they read this constant while rendering, when the module has
 * long been evaluated.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    header: { paddingTop: 8 },
    controls: { marginTop: 8, backgroundColor: colors.primaryBackgroundColor },
    title: {
      paddingTop: 11,
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    sorting: { paddingRight: space.hSpacingSm, flexDirection: 'row', alignItems: 'center' },
    sortBar: { flex: 1 },
    total: {
      margin: 8,
      padding: 6,
      alignSelf: 'flex-start',
      borderRadius: 4,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
      backgroundColor: '#f4f4f4',
    },
    bill: { marginTop: 10 },
  });
