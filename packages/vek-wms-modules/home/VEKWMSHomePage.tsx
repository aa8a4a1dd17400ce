/*
 * Shows three work lists for one warehouse under a header that can switch it. The route's
 * parameters name the first warehouse; the store loads its settings and the user's rights, and
 * only then sets `currentInv`, which replaces the load status with the tabs and lists. The store
 * also holds the chosen tab, which picks the list and the settings button in the header. Because
 * the lists are keyed by the warehouse id, switching to another warehouse mounts them anew, with
 * no state left from the former one.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import { useParams } from '@client/vek-component/flow/useParams';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { Page } from '@client/vek-component/layout/Page';
import { LazyShowView } from '@client/vek-component/list/LazyShowView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { NavigationHeader } from '@client/vek-component/navigation/NavigationHeader';
import { showShopSelectPage } from '@client/vek-component/select/showSelectPage';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import type { HostPages } from '../host/openLogistics';
import { HasSend } from '../send-goods/HasSend';
import { PendingSend } from '../send-goods/PendingSend';
import { SendGoodsSetting } from '../send-goods/SendGoodsSetting';
import { sendRights } from '../send-goods/sendRights';
import { WaitPickingSetting } from '../waiting-picking/showSettingModal';
import { WaitingPickingGoodsList } from '../waiting-picking/WaitingPickingGoodsList';
import { type HomeTab, VEKWMSViewStore } from './VEKWMSViewStore';

/** What the host passes to the package. */
export type WMSBizParams = Pick<HostPages, 'onCallClient'> & {
  /** The user's warehouse. */
  invId?: Id;
  /**
   * Stands in the header until `currentInv` is set, and becomes the name of the first warehouse.
   */
  invName?: string;
  /** The bill to pick, its date, and its warehouse, which takes precedence over the user's. */
  billNo?: string;
  prodate?: string;
  /**
   * Differs from `invId` only in case. With invid 9 and invId 4 the page starts in warehouse 9.
   */
  invid?: Id;
};

/** The first page of the package: the work lists of one warehouse. */
export const VEKWMSHomePage = withLocalStore(
  observer(function VEKWMSHomePage() {
    const store = useLocalStore<VEKWMSViewStore>();
    // Falls back to an empty object, so the page also opens without parameters.
    const bizParams = useParams<WMSBizParams>()?.bizParams ?? {};
    const { invId, invName = '', invid } = bizParams;
    const styles = useStyles(getStyles);
    const { colors } = useTheme();
    // The result drives the load status below: its error and retry matter only while no warehouse
    // is set. Once one is, a failed switch leaves the lists in place.
    const start = useLoaded(() => store.setCurrentInv({ id: invid ?? invId ?? '', name: invName }));
    const { currentInv, tabMode } = store;

    const tabs: { key: HomeTab; item: { title: string } }[] = [
      { key: 'waiting', item: { title: i18n.t('billToPick') } },
      { key: 'pending', item: { title: i18n.t('toDeliverStatus') } },
      { key: 'shipped', item: { title: i18n.t('deliveredStatus') } },
    ];
    // The position in `tabs` also selects the list in `WarehouseLists`, so both arrays must keep
    // the same order: 'pending' gives 1, the second tab and the second list.
    const activeIndex = tabs.findIndex(({ key }) => key === tabMode);

    // The header can be pressed while the first load still runs. That is harmless to the order of
    // results, since `setCurrentInv` drops the result of any request but the latest.
    const chooseWarehouse = () =>
      showShopSelectPage({
        title: i18n.t('selectWarehouse'),
        value: currentInv && [currentInv],
        // An empty selection changes nothing. Just the id and the name are passed on, as the store
        // keeps the object it gets as `currentInv`.
        onChange: ([inv]) => inv && runWithLoading(() => store.setCurrentInv({ id: inv.id, name: inv.name })),
      });

    return (
      <Page pageMode="safeArea" style={styles.page}>
        <NavigationHeader
          titleItem={
            <Pressable
              role="button"
              aria-label={i18n.t('selectWarehouse')}
              style={styles.warehouse}
              onPress={chooseWarehouse}
            >
              <EText numberOfLines={1} style={styles.name}>
                {currentInv?.name ?? invName}
              </EText>
              <IconFont name="transfer" size={16} color={colors.secondaryInfoColor} />
            </Pressable>
          }
          rightItem={tabMode === 'waiting' ? <WaitPickingSetting /> : <SendGoodsSetting />}
        />
        {currentInv ? (
          <>
            <TabsView
              items={tabs}
              activeItemIndex={activeIndex}
              onTabItemClick={(_, { key }) => store.setTabMode(key as HomeTab)}
            />
            <WarehouseLists key={currentInv.id} store={store} index={activeIndex} bizParams={bizParams} />
          </>
        ) : (
          <LoadStatus error={start.error} onRetry={start.reload} />
        )}
      </Page>
    );
  }),
  VEKWMSViewStore,
);

interface WarehouseListsProps {
  store: VEKWMSViewStore;
  /**
   * Position of the active tab, counted from 0 in the order of the components below.
   */
  index: number;
  bizParams: WMSBizParams;
}

/**
 * Being an observer of its own, it follows the settings it reads from the store. Choosing the same
 * warehouse again keeps the key, so the mounted lists receive the reloaded settings as props.
 */
const WarehouseLists = observer(function WarehouseLists({ store, index, bizParams }: WarehouseListsProps) {
  const { currentInv, reservePickedBill, allowOrderSwitch } = store;
  const { billNo, prodate, onCallClient } = bizParams;
  const { sendDirectly, assignPicker } = permissionMap.warehouse.picking;
  // Rights are asked through the store rather than compared directly, because `hasPermission` adds
  // the prefix 'wms' to the id in the warehouse application: '12' is then looked up as 'wms12'.
  const permission = sendRights((id) => store.hasPermission(id));
  // Shared by the lists of pending and shipped bills; the waiting list takes its settings as
  // separate props instead.
  const listParams = { invId: currentInv?.id, systemParams: { reservePickedBill }, onCallClient };
  return (
    <View style={{ flex: 1 }}>
      <LazyShowView
        currentIndex={index}
        components={[
          <WaitingPickingGoodsList
            key="waiting"
            invInfo={currentInv}
            isWmsMode={store.isWmsMode}
            isSaleSeparate={store.isSaleSeparate}
            defaultFold={store.defaultFold}
            allowOrderSwitch={allowOrderSwitch}
            billNo={billNo}
            prodate={prodate}
            permission={{
              hasSendGoodsPermission: store.hasPermission(sendDirectly.id),
              canAssignPicker: store.hasPermission(assignPicker.id),
            }}
          />,
          <PendingSend
            key="pending"
            bizParams={listParams}
            permission={permission}
            allowOrderSwitch={allowOrderSwitch}
          />,
          <HasSend key="shipped" bizParams={listParams} permission={permission} />,
        ]}
      />
    </View>
  );
});

/**
 * `flexShrink` lets a long warehouse name give way, so that the icon beside it keeps its room.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    page: { backgroundColor: colors.primaryGroupBackgroundColor },
    warehouse: { flex: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
    name: { flexShrink: 1, fontSize: fonts.sizeDisplay, fontWeight: '600', color: colors.primaryInfoColor },
  });
