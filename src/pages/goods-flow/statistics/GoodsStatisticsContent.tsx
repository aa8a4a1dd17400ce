/*
 * Shows one style as a card above its stock, sales or purchases. The page opens the local store
 * for the given id and starts a load, showing only a load status until the store has a header.
 * From then on the store's page mode picks the body under the tabs, and a change of that mode
 * refreshes the figures. A changed bill repeats the load, refreshes the figures and rebuilds the
 * stock tab, while a changed goods record only repeats the load.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useLayoutEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import { useNavigation } from '@/core/navigation/useNavigation';
import { GoodsStatisticsCheckInvView } from '@/pages/select-mat-flow/shop-stock/GoodsStatisticsCheckInvView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PurchaseTab, SaleTab } from './FigureTabs';
import { GoodsStatisticStore, type StatisticTabName } from './GoodsStatisticStore';
import { GoodsOweStaticView } from './owed/GoodsOweStaticView';
import { StyleCard } from './StyleCard';

interface ContentProps {
  id: Id;
  initialTab?: StatisticTabName;
  /** The style's provider, for restocking. */
  dwItem?: { dwid?: Id; dwName?: string };
}

/**
 * The stock view is handed to the list below as its header, so both scroll as one. The shop that
 * the stock view reports through onOpened becomes the list's shopId, which is undefined until the
 * first report.
 */
const StockTab = observer(function StockTab({
  store,
  dwItem,
}: Pick<ContentProps, 'dwItem'> & { store: GoodsStatisticStore }) {
  const navigation = useNavigation();
  const [shopId, setShopId] = useState<string>();
  const stock = (
    <GoodsStatisticsCheckInvView
      navigation={navigation}
      propdresStyleid={store.pk}
      dwItem={dwItem}
      hideRestockBtn={store.appStore.isWms}
      isFromOwe={store.bizParamsStore.getUseSaleSeparate()}
      onOpened={setShopId}
    />
  );
  return <GoodsOweStaticView propdresStyleid={store.pk} shopId={shopId} ListHeaderComponent={stock} />;
});

const Content = observer(function Content({ id, initialTab, dwItem }: ContentProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();
  const store = useLocalStore<GoodsStatisticStore>();
  const [billChanges, setBillChanges] = useState(0);
  // Layout effects run before passive ones, so the store is open for this style before the refresh
  // effect below can fire. The arrow passes on what open returns, and React accepts only nothing
  // or a cleanup function there.
  useLayoutEffect(() => store.open(id, initialTab), [store, id, initialTab]);
  const { error, reload } = useLoaded(() => store.fetchGoodsInvData());

  const { header, tabs } = store;
  const mode = store.pageMode();
  const refresh = useCallback(
    () =>
      runWithLoading(() => store.refresh(), {
        loading: t('loadingStatistics'),
        // Without figures, the tab shows the failure itself.
        failure: ({ message }) => store.hasFigures && toast.show(message),
      }),
    [store, t],
  );
  // Falsy until the header is there, then equal to the mode. Because the effect compares this
  // value and not the header object, a reloaded header under an unchanged 'saleCondition' starts
  // no second refresh, whereas a switch to 'purchaseCondition' does.
  const shownMode = header && mode;
  useEffect(() => {
    if (shownMode) refresh();
  }, [shownMode, refresh]);

  useEvent(DeviceEventEmitter, EventTypes.GoodsDidChangedEvent, reload);
  useBillChanges('stock', () => {
    reload();
    // The count is the key of StockTab. Going from 0 to 1 makes React mount a new one, which drops
    // its chosen shop and builds its views afresh.
    setBillChanges((count) => count + 1);
    // No loading toast, because the bill's page is in front.
    store.refresh().catch(({ message }: Error) => toast.show(message));
  });

  // Must stay below all the hooks, since React needs the same hooks in the same order on every
  // render.
  if (!header) return <LoadStatus error={error} onRetry={reload} />;
  // Without this permission the total still shows, but as plain text that can't be pressed.
  const mayOpenStock = store.permissionSvc.hasPermission(permissionMap.goodsManage.totalInv.id);
  // A header without stat counts as 0 stock and 0 sales.
  const { invnum = 0, salesnum = 0 } = header.stat ?? {};
  const facts = [
    ...(header.marketdate ? [`${t('_filter.marketDate')} ${header.marketdate}`] : []),
    `${t('_goods.cumulativeSales')} ${numberUtil.toThousands(salesnum)}`,
  ];

  // The tabs need at least two entries to appear. Their active index is found by object identity,
  // so selectedTab has to be an element of the same tabs array.
  return (
    <View style={styles.page}>
      <StyleCard goods={header} facts={facts}>
        <Pressable
          role={mayOpenStock ? 'link' : undefined}
          disabled={!mayOpenStock}
          hitSlop={12}
          onPress={() => navigation.navigate('TotalGoodsInv', { pk: store.pk })}
        >
          <EText
            style={[styles.stock, mayOpenStock && styles.link]}
          >{`${t('totalStock')} ${numberUtil.toThousands(invnum)}`}</EText>
        </Pressable>
      </StyleCard>
      {tabs.length > 1 && (
        <TabsView
          items={tabs.map(({ tab, label }) => ({ key: tab, item: { title: t(label) } }))}
          activeItemIndex={tabs.indexOf(store.selectedTab)}
          onTabItemClick={(_, { key }) => store.selectTab(String(key))}
        />
      )}
      {mode === 'invCondition' && <StockTab key={billChanges} store={store} dwItem={dwItem} />}
      {mode === 'saleCondition' && <SaleTab store={store} refresh={refresh} />}
      {mode === 'purchaseCondition' && <PurchaseTab store={store} refresh={refresh} />}
      {mode === 'noPermission' && <NoPermissionView styles={styles.refused} />}
    </View>
  );
});

/** The stock, sales and purchases of one style. It fills its parent; give it the style's id as its key. */
export const GoodsStatisticsContent = withLocalStore(Content, GoodsStatisticStore);

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    stock: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    link: { color: colors.navKeyInfoColor, textDecorationLine: 'underline' },
    refused: { flexGrow: 0, height: 300 },
  });
