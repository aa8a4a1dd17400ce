/*
 * Shows one style of goods for entry: a head with the style and its tabs, then the colour and size
 * list or the stock view, and a foot with the notice and buttons. `SelectMatDetailScreen` picks a
 * wrapper by whether a store container already surrounds it, and the wrappers supply the stores
 * from which `SelectMatDetailScreenBase` renders. Setup hands the opening parameters to the detail
 * store, picks the tab and starts the load, and from then on the content follows `loadState`.
 * While the page is open, bill lines and the main discount flow into the store, and the entered
 * goods flow out through `onEntered`.
 */
import {
  StoreContainerContext,
  useLocalStore,
  withLocalStore,
  withModuleStore,
} from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { sameId } from '@client/base/util/sameId';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { autorun } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useContext, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { SelectMatDetailParams } from '@/billing/goods/pickingParams';
import { LabelledSwitch } from '@/components/labelled-switch/LabelledSwitch';
import { InSidePanelContext } from '@/components/side-panel/InSidePanelContext';
import type { Navigation } from '@/core/navigation/Navigation';
import { useSetUp } from '@/hooks/useSetUp';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { SelectMatDetailStore } from '../detail/SelectMatDetailStore';
import { SelectMatsStore } from '../list/SelectMatsStore';
import { GoodsStatisticsCheckInvView } from '../shop-stock/GoodsStatisticsCheckInvView';
import { ColorSizeList } from './ColorSizeList';
import { EntryFootBar } from './EntryFootBar';
import { EntryActions, EntryHeader } from './EntryHeader';
import { EntryNotice } from './EntryNotice';
import { loadMatData, reloadMatData, showChangedStyle } from './loadMatData';
import { SelectMatSPUHeader } from './SelectMatSPUHeader';

interface SelectMatDetailProps {
  navigation: Navigation;
  route: { params: SelectMatDetailParams };
  /** The page is embedded in a pad form: it has no header and no finish buttons. */
  fixedFontsSize?: boolean;
}

/**
 * Index of the stock tab in `tabs`. It must stay in step with the order of that array, where the
 * quantity tab comes first at 0.
 */
const STOCK_TAB = 1;

const SelectMatDetailScreenBase = observer(function SelectMatDetailScreenBase(props: SelectMatDetailProps) {
  const { navigation, route, fixedFontsSize = false } = props;
  const { params } = route;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<SelectMatDetailStore>();

  // The ref keeps the parameters of the first render, so a later change of `route.params` doesn't
  // alter the setup or the stock-only mode. Only the values read from `params` below follow the
  // host.
  const opening = useRef(params).current;
  const isSetUp = useSetUp(store, () => {
    store.setRouteParams(opening);
    // `onlyShowInv` selects the stock tab even when stock is hidden, and the content then says
    // that there is no permission. `gotoInvTab` is only a wish: with hidden stock the page stays
    // on the quantities.
    if (opening.onlyShowInv || (opening.gotoInvTab && !store.invHidden)) store.setActiveItemIndex(STOCK_TAB);
    loadMatData(store);
    return () => store.dispose();
  });

  // These three may change while the page is open, so they come from the current `params` and not
  // from `opening`.
  const { onEntered, getLines, maindiscount } = params;
  useEffect(() => store.followDiscount(maindiscount), [store, maindiscount]);
  // The autorun runs again when `loadState` or the lines on the bill change, so lines that are
  // there before the load ends are still followed once it is ready. The effect returns the
  // disposer of the autorun, which stops it on unmount. Without `getLines` nothing is followed.
  useEffect(
    () => getLines && autorun(() => store.loadState === 'ready' && store.followBill(store.billLines.onBill)),
    [store, getLines],
  );
  // Tells the host what is entered, and undefined for as long as the goods are not ready. The
  // effect depends on the identity of `onEntered`: a host that passes a new function on each
  // render restarts it each time, with an undefined report to the old function in between.
  useEffect(() => {
    if (!onEntered) return undefined;
    const stop = autorun(() => onEntered(store.loadState === 'ready' ? store.enteredGoods : undefined));
    return () => {
      // The autorun stops first, so no later change in the store can follow the final undefined
      // with entered goods.
      stop();
      onEntered(undefined);
    };
  }, [store, onEntered]);
  useEvent(EventBus, EventTypes.GoodsDidChangedEvent, (change) => {
    // With a map of picture ids, only the pictures have changed.
    const isChanged = sameId(change?.pk, store.selectedSPUId) && !change?.tempToRealMap;
    // A change that arrives during the load or after a failed one is ignored here.
    if (isChanged && store.loadState === 'ready') showChangedStyle(store);
  });
  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // on each render.
  if (!isSetUp) return null;

  const { loadState, activeItemIndex } = store;
  // With hidden stock there is one tab, yet `activeItemIndex` may still be 1 through
  // `onlyShowInv`. The content therefore checks `invHidden` itself.
  const tabs = store.invHidden ? [t('num')] : [t('num'), t('stock')];

  // One element for two places: it is either fixed above the content or passed into the scrolling
  // part, never both.
  const head = (
    <>
      <SelectMatSPUHeader store={store} />
      <DividerLineH />
      {!opening.onlyShowInv && (
        <View style={styles.tabRow}>
          <TabsView
            items={tabs.map((title) => ({ key: title, item: { title } }))}
            activeItemIndex={activeItemIndex}
            containerStyle={styles.fill}
            tabContainerStyle={styles.tabs}
            onTabItemClick={(index) => store.setActiveItemIndex(index)}
          />
          {store.bizParamsStore.isSaleGroup() && (
            <LabelledSwitch
              label={t('byGroup')}
              value={store.useByGroup}
              onChange={(on) => loadState === 'ready' && store.switchUseByGroup(on)}
            />
          )}
          {fixedFontsSize && <EntryActions store={store} />}
        </View>
      )}
      <DividerLineH />
    </>
  );
  // True for the quantity tab. It tests the index and not the permission, so it is false for a
  // stock tab that may not be seen.
  const mayEnter = activeItemIndex !== STOCK_TAB;
  // On a small screen the head scrolls away with the content to leave room for the rows. This
  // works only where the content takes a head: the loading rows, the failure view and the
  // no-permission view don't, so for them the head stays fixed above.
  const scrollsAsOne =
    store.appStore.screenSize === 'small' && loadState === 'ready' && (mayEnter || !store.invHidden);
  const scrollingHead = scrollsAsOne ? head : undefined;

  // The load state is settled before the tab, so both tabs share the same failure and loading
  // views, and the list and the stock view are rendered only when neither applies.
  function renderContent() {
    if (loadState === 'failed') {
      return (
        <EmptyView
          emptyViewType="FAILED"
          actionTitle={t('retry')}
          onActionHandler={() => reloadMatData(store)}
        />
      );
    }
    if (loadState === 'loading') {
      return (
        <View style={pageColumn}>
          <LoadingRows />
        </View>
      );
    }
    if (mayEnter) {
      return (
        <ColorSizeList
          store={store}
          usePoperKeyBoard={fixedFontsSize || deviceInfoUtil.isPadSize()}
          head={scrollingHead}
        />
      );
    }
    if (store.invHidden) return <EmptyView desc={t('noPermission')} />;
    return (
      <ScrollView contentContainerStyle={pageColumn}>
        {scrollingHead}
        <GoodsStatisticsCheckInvView
          {...{ navigation, fixedFontsSize }}
          hideRestockBtn
          showDetail={false}
          propdresStyleid={store.selectedSPUId}
          unitArray={store.unitArray}
        />
      </ScrollView>
    );
  }

  return (
    <View style={styles.page}>
      {!fixedFontsSize && <EntryHeader store={store} navigation={navigation} />}
      <EntryArea store={store}>
        {!scrollsAsOne && <View style={pageColumn}>{head}</View>}
        <View style={styles.fill}>{renderContent()}</View>
      </EntryArea>
      <View style={pageColumn}>
        {!opening.onlyShowInv && loadState === 'ready' && <EntryNotice store={store} />}
        {!opening.onlyShowInv && loadState !== 'failed' && (
          <EntryFootBar {...{ store, navigation, fixedFontsSize }} />
        )}
      </View>
    </View>
  );
});

/** Takes no entries while a confirm runs. A component of its own, because the content needn't render for that. */
const EntryArea = observer(function EntryArea({
  store,
  children,
}: {
  store: SelectMatDetailStore;
  children: ReactNode;
}) {
  const styles = useStyles(getStyles);
  // Only the area above the foot becomes inert. The style stops touches and leaves the look of the
  // content as it is.
  return <View style={[styles.fill, store.isConfirming && styles.inert]}>{children}</View>;
});

const WithEntryStore = withLocalStore(SelectMatDetailScreenBase, SelectMatDetailStore);

/**
 * The page for a host that has a store container, whose goods list store it uses if there is one. It reads its
 * parameters once per style: a host that shows the same style for other lines must change the `key`.
 */
export function SelectMatDetailScreenComponent(props: SelectMatDetailProps) {
  // The key remounts the page when the style changes, which gives the new style its own store and
  // a fresh setup instead of the state of the previous one.
  return <WithEntryStore key={props.route.params.styleid} {...props} />;
}

const WithListStore = withModuleStore(SelectMatDetailScreenComponent, SelectMatsStore);

/** The page of the route. It shares the store of an open goods list. */
export function SelectMatDetailScreen(props: SelectMatDetailProps) {
  // A module store cannot be nested in the store container of a page that hosts a pane.
  const Page = useContext(StoreContainerContext) ? SelectMatDetailScreenComponent : WithListStore;
  const { navigation } = props;
  const isInPanel = useContext(InSidePanelContext);
  // In a side panel `canGoBack` answers true whatever the navigator says. The override is put on a
  // copy, so the host's own `navigation` object keeps its answer.
  return <Page {...props} navigation={isInPanel ? { ...navigation, canGoBack: () => true } : navigation} />;
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    fill: { flex: 1 },
    inert: { pointerEvents: 'none' },
    tabRow: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      backgroundColor: colors.primaryBackgroundColor,
    },
    tabs: { borderBottomWidth: 0 },
  });
