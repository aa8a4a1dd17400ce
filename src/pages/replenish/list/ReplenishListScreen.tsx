/*
 * Shows the goods that can be bought again as a pageable list, with a provider filter, a help link
 * and a floating cart button. The screen holds no data of its own: rows, totals, permissions and
 * the chosen default type are read from the `ReplenishStore`. It starts the first load itself,
 * once the last filter has been restored, and reloads when the cart or the stock changes. A press
 * on a row opens the sheet that puts its SKUs into the cart, and the settings icon opens the
 * choice of the default quantity.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import type { ReplenishStyle } from '@client/contract/replenish';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { showReplenishModal } from '../modal/showReplenishModal';
import { showReplenishSettingModal } from '../modal/showReplenishSettingModal';
import { ProviderFilter } from '../picker/ProviderFilter';
import { GoodsListItem } from './GoodsListItem';
import { ReplenishStore } from './ReplenishStore';
import { ShopingCarBtn } from './ShopingCarBtn';
import { TextInstruction } from './TextInstruction';

const SmartReplenish = observer(function SmartReplenish({ navigation }: ScreenProps<'SmartReplenishList'>) {
  const store = useLocalStore<ReplenishStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const load = useListLoad(store);
  const { haveGoodsSaleConditionAuth: showSales, hasAddShoppingCarAuth } = store;

  useEffect(() => {
    // The load waits for the restored filter, so that the first request already uses it. `finally`
    // starts the load even when restoring fails; with `then` alone, a failure would leave the list
    // empty. The store turns off `autoLoadEnable`, so this is where the first page is asked for.
    store.loadLastFilter().finally(() => load(true));
  }, [store, load]);

  // Shared by both listeners below. It handles a rejection here, because neither listener does
  // anything with the promise; a failed refresh is only logged.
  const reload = () => store.reloadShown().catch((error) => kwlog(`reloadShown: ${error}`));
  useEvent(EventBus, EventTypes.ReplenishCartDidChangedEvent, reload);
  useBillChanges('stock', reload);

  // Filters and the default type are read from the store at the moment of the press, not when the
  // row was rendered. The sheet therefore gets a snapshot, and the callback stays the same while
  // the filters change.
  const choose = useCallback(
    (style: ReplenishStyle) => {
      // A filter that is not set becomes an empty string below; `String(undefined)` alone would
      // send the text "undefined".
      const { invId, stockInvIds } = store.getFilterParam();
      showReplenishModal({
        style,
        showSales: store.haveGoodsSaleConditionAuth,
        invId: String(invId ?? ''),
        stockInvIds: String(stockInvIds ?? ''),
        replenishType: store.defaultReplenishType,
        navigation,
      });
    },
    [store, navigation],
  );
  // Without the permission to add to the cart, a row gets no press handler, so the sheet can't be
  // opened from here. Both permission values are dependencies, because a stale callback would keep
  // drawing rows for the old rights.
  const renderItem = useCallback(
    ({ item }: { item: TableListCellItem<ReplenishStyle> }) => (
      <GoodsListItem
        style={item.originData}
        showSales={showSales}
        onPress={hasAddShoppingCarAuth ? choose : undefined}
      />
    ),
    [showSales, hasAddShoppingCarAuth, choose],
  );

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={store.title}
        rightItem={
          store.hasSettingPermission && (
            <HeaderIcon
              name="settings"
              label={t('settings')}
              onPress={() =>
                showReplenishSettingModal({
                  value: store.defaultReplenishType,
                  // The promise is handed back to the settings sheet, which waits for it and
                  // closes only after it has succeeded.
                  save: (value) => store.setDefaultReplenishType(value),
                })
              }
            />
          )
        }
      />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <PageTableExtView
          store={store}
          underFloatingBar
          onRenderItemHandler={renderItem}
          insertTipView={
            <View style={styles.bar}>
              {store.canShowProvider && (
                <ProviderFilter
                  value={store.providerFilterValue}
                  loadProviders={() => store.loadProviders()}
                  onChange={(providers) => {
                    // The providers must be stored before the load starts, because the store
                    // builds its question from `providerFilterValue`. In the opposite order the
                    // request could still carry the previous choice.
                    store.setProviders(providers);
                    void load(true);
                  }}
                />
              )}
              <TextInstruction
                configs={[
                  { title: t('_replenish.helpFigures'), desc: t('_replenish.helpFiguresText') },
                  { title: t('_replenish.helpCart'), desc: t('_replenish.helpCartText') },
                ]}
              />
            </View>
          }
        />
        {hasAddShoppingCarAuth && (
          <ShopingCarBtn
            {...store.sum}
            style={styles.cart}
            onClick={() => navigation.navigate('ReplenishList')}
          />
        )}
      </PaneSafeAreaView>
    </View>
  );
});

/**
 * `useLocalStore` in the component depends on this wrapper, so the bare component is not exported.
 */
export const ReplenishListScreen = withLocalStore(SmartReplenish, ReplenishStore);

/**
 * The cart button is taken out of the layout and lies over the list, 24 above the bottom of the
 * safe area.
 */
const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    bar: {
      minHeight: 36,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    cart: { position: 'absolute', right: space.hSpacingSm, bottom: 24 },
  });
