/*
 * Shows the owed goods grouped by bill and lets the user choose lines to deliver, set aside or
 * print. The route parameters go into the store through an effect. The store then supplies the
 * bills, the choice and the totals that the list and the foot draw. What the user does with the
 * goods runs through the actions of useOwedDelivery, which share that store. Stock changes
 * reported from elsewhere reload what is shown, once a first request has been made.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { PressGuard } from '@client/base/util/PressGuard';
import { DeliverType } from '@client/contract/DeliverType';
import { LineChoiceList } from '@client/vek-component/line-choice/LineChoiceList';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import type { ListHandle } from '@client/vek-component/refresh-list/RefreshListView';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { DropDownList } from '@/components/drop-down/DropDownList';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { AppStore } from '@/core/app/AppStore';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PrintSvc } from '@/core/print/PrintSvc';
import { DeliveryFoot } from './DeliveryFoot';
import { deliveryPages } from './deliveryPages';
import { OwedHeadView } from './OwedHeadView';
import { OwedSearch } from './OwedSearch';
import { openOtherSkus } from './openOtherSkus';
import { SaleDeliverNewBillStore } from './SaleDeliverNewBillStore';
import { useOwedDelivery } from './useOwedDelivery';
import { WaitDeliverButton } from './WaitDeliverButton';

/**
 * In milliseconds, so 1000 is one second. It is handed to the guard around the tag reading button.
 */
const READ_INTERVAL_MS = 1000;

/**
 * The observer wrapper redraws the page when store values read here change. The store comes from
 * withLocalStore below, so this component cannot be used without that wrapper.
 */
const OwedDeliveryPage = observer(function OwedDeliveryPage({
  navigation,
  route,
}: ScreenProps<'SaleDeliverNewOwe'>) {
  const { t } = useTranslation();
  const store = useLocalStore<SaleDeliverNewBillStore>();
  const printSvc = useGlobalData(PrintSvc);
  const { isWms } = useGlobalData(AppStore);
  const { filterStore, bizParamsStore, userStore, choice, bills } = store;
  // The page can be opened without parameters, and then all four values are undefined.
  const { customerItem, deliverType, shopId, shopName } = route.params ?? {};
  const actions = useOwedDelivery(store, navigation, printSvc);
  // Kept in state so that one guard lives as long as the page. A guard made anew on each draw
  // would know nothing of the press before.
  const [readGuard] = useState(() => new PressGuard(READ_INTERVAL_MS));
  const list = useRef<ListHandle>(null);
  // Passing false asks for more instead of a fresh start, and unlike load below it leaves the
  // scroll position alone.
  const loadMore = () => store.load(false).catch(alertHelper.alert);
  // What is searched for starts at the top.
  const load = () =>
    store
      .load()
      .then(() => list.current?.scrollToOffset({ offset: 0, animated: false }))
      .catch(alertHelper.alert);

  // On the first run nothing was requested yet, so the store is opened even without parameters.
  // Later a run needs a customer or a shop to open it again. The single values are the
  // dependencies, not route.params, so a new parameter object with the same values does not reload
  // the page and drop what was entered.
  useEffect(() => {
    // "Continue delivery" leads back here without parameters, and the page stays as it was.
    if (store.bills.wasRequested && !customerItem && !shopId) return;
    void runWithLoading(() => store.open(deliverType, customerItem, { shopId, shopName }));
  }, [store, deliverType, customerItem, shopId, shopName]);

  useBillChanges(
    'stock',
    () => {
      // Before the first request there is nothing shown to reload, and the effect above does the
      // first loading.
      if (bills.wasRequested) store.reloadShown().catch(alertHelper.alert);
    },
    { sendsBills: true },
  );

  // Decides on the header: tag reading is offered only outside this mode, and the menu with more
  // pages only within it and without isWms.
  const isSale = store.pageMode === DeliverType.Sale;
  // The period is nearly always set.
  const isFiltered = filterStore.describeFilters().length > 1 || Boolean(store.searchBillId);
  // The menu takes its items from this array and opens a page by its index in the same array, so
  // the two must not be filtered or sorted apart.
  const pages = deliveryPages(store, navigation);

  // For an empty list the order of the checks matters: nothing is drawn while a refresh runs or
  // before the first request, then an error offers a retry, and only then is the list called
  // empty. Its text depends on isFiltered, where one described filter does not count but two do,
  // as does a bill searched for. In the foot, an action passed as undefined is not offered.
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('sendGoods')}
        onGoBack={askBeforeLeaving(store)}
        rightItem={
          <View style={styles.header}>
            {!isSale && userStore.RFIDBill && (
              <HeaderIcon
                name="rfid"
                label={t('scanRfidTags')}
                onPress={() => void readGuard.onPress(async () => actions.readTags())}
              />
            )}
            {bizParamsStore.isShowDistribute() && (
              <WaitDeliverButton
                count={store.disTotalNum}
                onPress={() =>
                  navigation.push('SaleWaitDeliverList', { isFromNewOwe: true, deliverType: store.pageMode })
                }
              />
            )}
            <HeaderIcon name="print" label={t('print')} onPress={() => void actions.print()} />
            {isSale && !isWms && (
              <DropDownList
                items={pages}
                label={t('more')}
                testID="owe_deliver_history_btn"
                contentView={<HeaderIcon name="more" />}
                dropdownExtStyle={styles.menu}
                onItemClickAtIndex={(index) => pages[index]?.open()}
              />
            )}
          </View>
        }
      />
      <OwedSearch store={store} navigation={navigation} load={load} onScan={actions.scan} />
      <View style={styles.page}>
        <LineChoiceList
          choice={choice}
          titles={{
            colorName: bizParamsStore.getColorName(),
            sizeName: bizParamsStore.getSizeName(),
            invNum: store.showInv ? t('stock') : undefined,
            num: t('_list._tag.owe'),
          }}
          renderHead={(head) => (
            <OwedHeadView store={store} head={head} onLockPress={() => void actions.toggleLock(head.bill)} />
          )}
          lineProps={(line) => {
            // The result is undefined when no other skus were chosen for this line, which also
            // decides isChangeSku below.
            const { sku, style } = line;
            const others = store.otherSkusOf(line);
            // Gives one text for each sku sent instead, such as "Red / M × 2" for a chooseNum of
            // 2. They are put above the line's own remark, one per row, and empty remarks are
            // dropped.
            const sent = others?.map(
              ({ colorName, sizeName, chooseNum }) =>
                `${joinTexts([colorName, sizeName], ' / ')} × ${chooseNum}`,
            );
            // An empty colour name falls back to the name of the style. The stock is left out here
            // under the same condition as its column title, so the two must change together.
            // Number() accepts flags sent as text or as number. A missing special becomes NaN,
            // which counts as not special just like 0, so the style name can be pressed.
            return {
              textAttr: {
                colorName: sku.colorName || style.name,
                sizeName: sku.sizeName,
                invNum: store.showInv ? sku.invNum : undefined,
                num: sku.owingNum,
              },
              remark: [...(sent ?? []), sku.remark].filter(Boolean).join('\n'),
              replenishFlag: Number(sku.replenishFlag) === 1,
              isChangeSku: Boolean(others),
              ...(!Number(style.special) && { onClickStyleName: () => void openOtherSkus(store, line) }),
            };
          }}
          onRefused={({ tooHigh: [line] }) => {
            // Only the first line that is too high is dealt with, and with none nothing happens. A
            // line split over other skus opens their dialog, since its quantity is made up there.
            // Any other line just gets a short message.
            if (line && store.otherSkusOf(line)) void openOtherSkus(store, line);
            else if (line) toast.show(t('overQuantityAllowed'), 2);
          }}
          refreshState={bills.refreshState}
          onHeaderRefresh={() => void load()}
          onFooterRefresh={() => void loadMore()}
          listRef={list}
          ListEmptyComponent={
            bills.refreshState === RefreshState.HeaderRefreshing ||
            !bills.wasRequested ? null : bills.error ? (
              <EmptyView
                emptyViewType="FAILED"
                actionTitle={t('retry')}
                onActionHandler={() => void load()}
              />
            ) : (
              <EmptyView {...(isFiltered ? { emptyViewType: 'SEARCH' } : { desc: t('_deliver.noGoods') })} />
            )
          }
        />
      </View>
      <DeliveryFoot
        choice={choice}
        owed={store.totalOwingNum}
        sent={store.checkedTotalNum}
        onSetAside={bizParamsStore.isShowDistribute() ? actions.setAside : undefined}
        onDeliver={store.permissionObj.saleDeliverSendGoods ? actions.deliver : undefined}
      />
    </View>
  );
});

/** Delivers the goods that customers are owed on sales bills or on sale orders, bill by bill. */
export const SaleDeliverNewOweScreen = withLocalStore(OwedDeliveryPage, SaleDeliverNewBillStore);

/**
 * The page style is used twice, for the whole screen and for the box around the list, which
 * thereby fills the height left between the search and the foot.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center' },
  menu: { width: 230, minHeight: 0 },
});
