/*
 * Shows the page of goods waiting to be picked: search and filters on top, orders with their lines
 * in the middle, action buttons below. One PickingGoodsStore per page holds the orders, the choice
 * and the current tab, and the parts read it and call it instead of passing state among
 * themselves. Layout effects open the store for a warehouse and then hand it the location
 * settings, while delivery events and finished changes make it reload. In smart picking mode an
 * order can also be turned into a bill directly from its row, which then opens a detail page.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { i18n } from '@client/base/i18n/i18n';
import { palettes } from '@client/base/theme/palettes';
import type { WaitingLine, WaitingOrder } from '@client/contract/ordersToPick';
import { ListFilterSaveKey, PickingBillFlag, PickingOrderType } from '@client/contract/warehouse';
import { Radio } from '@client/vek-component/controls/Radio';
import { Tag } from '@client/vek-component/controls/Tag';
import { ThrottleButton } from '@client/vek-component/controls/ThrottleButton';
import type { Entity } from '@client/vek-component/form/fieldValues';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { useCustomForm } from '@client/vek-component/form/useCustomForm';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { SystemParamsStore } from '@client/vek-component/params/SystemParamsStore';
import { GlobalData } from '@client/vek-component/provider/GlobalData';
import { ListControls } from '@client/vek-component/refresh-list/ListControls';
import { useKitTheme } from '@client/vek-component/theme/useKitTheme';
import { observer } from 'mobx-react-lite';
import { type Ref, useImperativeHandle, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useHostPages } from '../host/useHostPages';
import { alertNothingToPick } from './alertNothingToPick';
import { type AuditTab, resolveBottomMode } from './detailAudit';
import { OrdersToPickList } from './OrdersToPickList';
import { PickingGoodsStore, type WaitingPickingParams } from './PickingGoodsStore';
import { showChangedSkuResultModal } from './showChangedSkuResultModal';
import { showChangeSkuModal } from './showChangeSkuModal';
import { useSpecifyLocatPriority } from './specifyLocats';
import { WaitingFootBar } from './WaitingFootBar';

/**
 * These colours are read once from the default palette, so the order tags keep them under any
 * theme, unlike the start button, which asks the theme hook.
 */
const { dangerColor, orangeColor, tagBorderColor } = palettes.default;

/**
 * What the search page hands back. Of customers only the first item is used, while goods are
 * passed on as a whole list.
 */
interface SearchSelection {
  type: 'goods' | 'customer';
  items: Entity[];
}

interface WaitingPickingGoodsListProps extends WaitingPickingParams {
  /** Says whether the user has checked lines or changed quantities, which are lost with the page. */
  choiceRef?: Ref<{ readonly hasChanges: boolean }>;
}

/** The goods that a warehouse has to pick. The lines that the user chooses become picking bills or are delivered. */
export const WaitingPickingGoodsList = withLocalStore(
  observer(function WaitingPickingGoodsList({ choiceRef, ...params }: WaitingPickingGoodsListProps) {
    const store = useLocalStore<PickingGoodsStore>();
    // The handle is the store itself, so a parent that reads hasChanges gets the value of that
    // moment, not a copy from the last render.
    useImperativeHandle(choiceRef, () => store, [store]);
    const { navigation } = useHostPages();
    const [form] = useCustomForm<FormValues>();
    const { specifyLocatOn, specifyLocatPageOn } = useSpecifyLocatPriority(params.invInfo?.id);
    const { isWmsMode, isSaleSeparate, allowOrderSwitch } = params;
    const reload = () => void store.reloadOrders();
    const canStartPicking = useCanStartPicking(store);

    // The rest props form a new params object on every render, so the effect depends on the
    // warehouse id instead; with params as a dependency the store would be opened after each
    // render. Other changed params alone don't open it again. This effect stands before the next
    // one so that the store is opened before it receives the location settings.
    useLayoutEffect(() => store.open(params), [store, params.invInfo?.id]);
    useLayoutEffect(
      () => store.setLocatPriority({ specifyLocatOn, specifyLocatPageOn }),
      [store, specifyLocatOn, specifyLocatPageOn],
    );
    // A sales delivery changed elsewhere can alter what is left to pick, so the list is loaded
    // again.
    useEvent(DeviceEventEmitter, EventTypes.SaleDeliverBillDidChangedEvent, reload);

    const search = () =>
      navigation.navigate('GatherFunction', {
        isSelectSearch: true,
        isMultiple: true,
        showMultiple: true,
        showOwe: store.currentOrderType === PickingOrderType.owedGoods && Boolean(isSaleSeparate),
        // An empty customer selection is ignored and keeps the present search, whereas an empty
        // goods selection is still passed on to the store.
        onSelectCallBack: ({ type, items }: SearchSelection) => {
          if (type === 'customer' && items[0]) store.searchCustomer(items[0]);
          if (type === 'goods') store.setFilterValueFromStylePicker(items);
        },
      });

    return (
      <View style={styles.page}>
        <ListControls
          store={store}
          form={form}
          saveKey={ListFilterSaveKey.WaitPickingList}
          searchBar={{
            placeholder: i18n.t('searchPickingGoodsOrCustomer'),
            onPick: search,
            clearContent: () => store.clearSearch(),
          }}
        >
          {allowOrderSwitch && <OrderTypeTabs store={store} />}
          {store.isDetailAuditView && <AuditTabs store={store} />}
        </ListControls>
        <View style={styles.page}>
          <OrdersToPickList<WaitingOrder, WaitingLine>
            // The rows keep their own state, which belongs to one tab.
            key={`${store.currentOrderType}_${store.auditTab}`}
            store={store}
            // An approval takes whole lines; only picking takes less.
            isReadOnly={store.isDetailAuditView && !canStartPicking}
            shopTitle={i18n.t('shopField')}
            tagsOf={(order) => <OrderTags order={order} />}
            actionOf={(order) => canStartPicking && <StartPickingButton store={store} order={order} />}
            linePropsOf={(line) => ({
              isChangeSku: line.changeSku,
              locatNames: isWmsMode ? undefined : line.locatNames,
              // Tapping the style name leads to the SKU dialogs, which depend on whether the line
              // was already changed.
              onClickStyleName: () => changeSku(store, line),
            })}
          />
        </View>
        <WaitingFootBar store={store} />
      </View>
    );
  }),
  PickingGoodsStore,
);

/**
 * A line whose SKU was already changed opens the result dialog, where a successful cancel reloads
 * the orders. Any other line opens the dialog for choosing a new SKU, starting from the quantity
 * now chosen for the line rather than its planned one.
 */
function changeSku(store: PickingGoodsStore, line: WaitingLine) {
  const { orderId, orderDetId } = line;
  if (line.changeSku) {
    void showChangedSkuResultModal({ orderId, orderDetId, onCancelSuccess: () => void store.reloadOrders() });
    return;
  }
  void showChangeSkuModal({
    line,
    num: store.choice.quantityOf(line),
    invId: store.params.invInfo?.id ?? '',
    onConfirm: (chosen) => void store.changeSku(line, chosen),
  });
}

interface ChoiceTab<Key> {
  key: Key;
  title: string;
  testID: string;
}

/** Tabs that warn the user before a switch discards the checked lines. */
function ListTabs<Key extends number>(props: {
  store: PickingGoodsStore;
  tabs: readonly ChoiceTab<Key>[];
  current: Key;
  testID: string;
  onSwitch(key: Key): void;
}) {
  const { store, tabs, current, testID, onSwitch } = props;
  // Pressing the current tab does nothing, so it can't discard the choice. With checked lines the
  // switch waits in the alert's callback; without them it happens at once.
  function press(key: Key) {
    if (key === current) return;
    if (store.hasCheckedItems) alertHelper.alert(i18n.t('switchingClearsChoice'), () => onSwitch(key));
    else onSwitch(key);
  }
  return (
    <View testID={testID}>
      <Radio
        datas={tabs.map((tab) => ({ ...tab, isSelected: tab.key === current }))}
        onSelectChanged={({ key }) => press(key)}
      />
    </View>
  );
}

const OrderTypeTabs = observer(function OrderTypeTabs({ store }: { store: PickingGoodsStore }) {
  return (
    <ListTabs
      store={store}
      testID="wait_picking_ordertype_switch"
      current={store.currentOrderType}
      tabs={[
        {
          key: PickingOrderType.owedGoods,
          title: i18n.t('owedGoodsType'),
          testID: 'wait_picking_ordertype_owe_btn',
        },
        {
          key: PickingOrderType.saleOrder,
          title: i18n.t('salesOrder'),
          testID: 'wait_picking_ordertype_order_btn',
        },
      ]}
      onSwitch={(type) => store.switchOrderType(type)}
    />
  );
});

const AuditTabs = observer(function AuditTabs({ store }: { store: PickingGoodsStore }) {
  return (
    <ListTabs<AuditTab>
      store={store}
      testID="wait_picking_audittab_switch"
      current={store.auditTab}
      tabs={[
        { key: 0, title: i18n.t('auditPending'), testID: 'wait_picking_audittab_pending_btn' },
        { key: 1, title: i18n.t('auditDone'), testID: 'wait_picking_audittab_done_btn' },
      ]}
      onSwitch={(tab) => store.switchAuditTab(tab)}
    />
  );
});

/**
 * An undefined wholePickable shows no tag at all, so an order without that information isn't
 * labelled. Partial gives the orange tag, and any other defined value counts as fully pickable.
 */
function OrderTags({ order: { deliverCancelTag, wholePickable } }: { order: WaitingOrder }) {
  const isPartial = wholePickable === PickingBillFlag.Partial;
  return (
    <>
      {deliverCancelTag === 1 && <Tag size="small" title={i18n.t('cancelDeliver')} color={dangerColor} />}
      {wholePickable !== undefined && (
        <Tag
          size="small"
          title={i18n.t(isPartial ? 'partlyPickable' : 'fullyPickable')}
          color={isPartial ? orangeColor : tagBorderColor}
        />
      )}
    </>
  );
}

/** Whether each order has a button that starts its picking. Not while the orders wait for approval. */
function useCanStartPicking({ wmsAuditParam, auditTab }: PickingGoodsStore): boolean {
  const { isWmsPickingSmartMode } = useGlobalData(SystemParamsStore);
  // Only 'verify' holds picking back. With approval on, tab 0 gives no button, but tab 1 resolves
  // to 'cancelVerify' and may have one, as may 'legacy'.
  const isUnapproved = resolveBottomMode(wmsAuditParam, auditTab) === 'verify';
  // Smart mode and the host app must both agree. Without a provider the name is undefined and the
  // result is false.
  return isWmsPickingSmartMode && !isUnapproved && GlobalData.provider?.appName === 'vavuzo';
}

/** Creates the picking bill of one order and opens it. */
const StartPickingButton = observer(function StartPickingButton(props: {
  store: PickingGoodsStore;
  order: WaitingOrder;
}) {
  const { store, order } = props;
  const { colors } = useKitTheme();
  const { navigation } = useHostPages();

  async function start() {
    // Just this order's lines are looked at, so lines checked in other orders don't count for this
    // button.
    const checked = store.choice.chosenOf(order.items ?? []);
    // One line above zero is enough to go on. No checked lines and checked lines that are all at 0
    // both stop here, and the alert tells the two apart by the length of the list.
    if (!checked.some(({ quantity }) => quantity > 0)) return alertNothingToPick(checked);
    // A bill started from a row covers one order, so combining is turned off whatever the store's
    // flag says.
    const created = await store.createPickingOrder({
      list: [order],
      extraParams: { combineFlag: false, pickingSmartMode: 1 },
    });
    if (!created) return;
    const { pickWaveIds: waveId, pickBillIds: pickingbillIds } = created;
    // Printing is awaited before the detail page opens, so a rejected print also prevents the
    // navigation.
    await store.printCreated(pickingbillIds, navigation);
    // The detail page receives this callback so that it can have the list reloaded once the bill
    // changes.
    const refresh = () => void store.reloadOrders();
    // The two pages take different params: the WMS page finds its work by the wave id alone, the
    // other also gets the bill ids. The auto-start flag is named differently in each, so the names
    // can't be swapped.
    if (store.params.isWmsMode)
      navigation.navigate('VAVUzo_PickingGoodsDetail', { waveId, refresh, isAutoStartPicking: false });
    else
      navigation.navigate('VAVUzo_PickingNoLoc', {
        pickingbillIds,
        waveId,
        refresh,
        autoStartPicking: false,
      });
  }

  // Disabled until the list is ready, as the footer buttons are, so that no bill is made from
  // orders still being loaded.
  return (
    <ThrottleButton
      aria-label={i18n.t('startPicking')}
      disabled={!store.listRefreshReady}
      style={styles.start}
      onPress={start}
    >
      <IconFont name="kaishijianhuo" size={20} color={colors.primaryThemeColor} />
    </ThrottleButton>
  );
});

/**
 * The page style is used twice: for the whole screen and for the list's wrapper, which takes the
 * height left between controls and footer.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  start: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
