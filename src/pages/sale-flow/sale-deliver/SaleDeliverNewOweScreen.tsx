import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { PressGuard } from '@client/base/util/PressGuard';
import { DeliverType } from '@client/contract/DeliverType';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { LineChoiceList } from '@client/vek-component/line-choice/LineChoiceList';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { DropDownList } from '@/components/drop-down/DropDownList';
import { showFilterDrawer } from '@/components/list-filter/showFilterDrawer';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { ShopDisplay } from '@/components/shop-selector/ShopDisplay';
import { AppStore } from '@/core/app/AppStore';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PrintSvc } from '@/core/print/PrintSvc';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { DeliveryFoot } from './DeliveryFoot';
import { deliveryPages } from './deliveryPages';
import { OwedHeadView } from './OwedHeadView';
import { openOtherSkus } from './openOtherSkus';
import { SaleDeliverNewBillStore } from './SaleDeliverNewBillStore';
import { useOwedDelivery } from './useOwedDelivery';
import { WaitDeliverButton } from './WaitDeliverButton';

const READ_INTERVAL_MS = 1000;

const OwedDeliveryPage = observer(function OwedDeliveryPage({
  navigation,
  route,
}: ScreenProps<'SaleDeliverNewOwe'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const store = useLocalStore<SaleDeliverNewBillStore>();
  const printSvc = useGlobalData(PrintSvc);
  const { isWms } = useGlobalData(AppStore);
  const buryingPointSvc = useGlobalData(BuryingPointSvc);
  const { filterStore, bizParamsStore, userStore, choice, bills } = store;
  const { customerItem, deliverType } = route.params ?? {};
  const actions = useOwedDelivery(store, navigation, printSvc);
  const [readGuard] = useState(() => new PressGuard(READ_INTERVAL_MS));
  const load = (refresh = true) => store.load(refresh).catch(alertHelper.alert);

  useEffect(() => {
    // "Continue delivery" leads back here without parameters, and the page stays as it was.
    if (store.bills.wasRequested && !customerItem) return;
    void runWithLoading(() => store.open(deliverType, customerItem));
  }, [store, deliverType, customerItem]);

  useBillChanges('stock', () => {
    if (bills.wasRequested) store.reloadShown().catch(alertHelper.alert);
  });

  async function search() {
    const isMultiple = await userStore.loadSearchMultipleValue();
    buryingPointSvc.sendBuyingPointMessage({ event: 'vek-other', key: 'gatherSelectSearch' });
    navigation.navigate('GatherFunction', {
      isSelectSearch: true,
      isMultiple,
      showMultiple: true,
      showOwe: store.pageMode === DeliverType.Sale,
      onSelectCallBack(selection) {
        store.setSelection(selection);
        void load();
      },
    });
  }

  const openFilter = () =>
    showFilterDrawer({
      store: filterStore,
      navigation,
      restore: true,
      pageKey: filterStore.pageKey,
      loadRememberOnMount: true,
      onConfirm(rows) {
        void load();
        filterStore.remember(rows).catch((error) => kwlog(`remember the filter: ${error}`));
      },
    });

  const isSale = store.pageMode === DeliverType.Sale;
  const filterCount = filterStore.describeFilters().length;
  // The period is nearly always set.
  const isFiltered = filterCount > 1 || Boolean(store.searchBillId);
  const pages = deliveryPages(store, navigation);
  const quantities = [
    { title: t('_deliver.fillOwed'), apply: () => store.updateCountBySale() },
    { title: t('_deliver.fillStock'), apply: () => store.updateCountByStock() },
    { title: t('_deliver.clearNums'), apply: () => store.clearCount() },
  ];

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('sendGoods')}
        rightItem={
          <View style={styles.header}>
            {!isSale && userStore.RFIDBill && (
              <HeaderIcon
                name="rfid"
                label={t('pXJ7FQ')}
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
      <ListSearchBar
        value={store.searchText}
        placeholder={t('searchGoodsOrCustomer')}
        filterCount={filterCount}
        onPick={() => void search()}
        onFilterClick={openFilter}
        clearContent={() => {
          store.setSelection({ type: 'goods', items: [] });
          void load();
        }}
        insertAfterDate={
          (userStore.isPDA || userStore.RFIDBill) && (
            <HeaderIcon name="scan" label={t('_scan.title')} onPress={actions.scan} />
          )
        }
      />
      <View style={styles.bar}>
        {store.sortItems.map(({ key, title, sortMode }) => (
          <Pressable
            key={key}
            role="button"
            hitSlop={8}
            style={styles.sort}
            onPress={() => void store.onSortItemClick().then(() => load())}
          >
            <EText style={styles.word}>{title}</EText>
            {/* The newest bill comes first unless the order is reversed. */}
            <IconFont
              name={sortMode === 1 ? 'sortBarArrowUp' : 'sortBarArrowDown'}
              size={10}
              color={colors.navKeyInfoColor}
            />
          </Pressable>
        ))}
        <DropDownList
          items={quantities}
          label={t('_deliver.quantities')}
          testID="fill-quantities"
          contentView={<EText style={styles.word}>{t('_deliver.quantities')}</EText>}
          dropdownExtStyle={styles.menu}
          onItemClickAtIndex={(index) => {
            quantities[index]?.apply();
          }}
        />
      </View>
      {bizParamsStore.isMultiDeliver() && (
        <View style={styles.bar}>
          <EText style={styles.label}>{t('MM1TlA')}</EText>
          <ShopDisplay
            shopData={(userStore.basicDictModel.sendInv ?? []).filter(({ id }) => Number(id) !== 0)}
            showAllShop={false}
            hideDefectiveLoc
            curShop={store.deliveShop?.id}
            testID="deliver-shop"
            onConfirm={({ name, value }) => {
              store.setDeliveShop({ id: String(value), name });
              store.reloadShown().catch(alertHelper.alert);
            }}
          />
        </View>
      )}
      {Boolean(store.styleIds) && (
        <Pressable
          role="switch"
          aria-checked={store.showOtherSpu}
          style={styles.notice}
          onPress={() => store.toggleOtherSpu()}
        >
          <EText style={[styles.word, !store.showOtherSpu && styles.off]}>{t('_deliver.allOfBill')}</EText>
        </Pressable>
      )}
      {Boolean(store.searchBillId) && (
        <Pressable
          role="button"
          style={styles.notice}
          onPress={() => {
            store.setBillId({ billId: '' });
            void load();
          }}
        >
          <EText style={styles.word}>
            {`${t('h9mLHg')}: ${t('billNo')} ${store.searchBillNo || store.searchBillId}  ×`}
          </EText>
        </Pressable>
      )}
      <View style={styles.page}>
        <LineChoiceList
          choice={choice}
          titles={{
            colorName: t('color'),
            sizeName: t('size'),
            invNum: t('inventory'),
            num: t('_list._tag.owe'),
          }}
          renderHead={(head) => (
            <OwedHeadView store={store} head={head} onLockPress={() => void actions.toggleLock(head.bill)} />
          )}
          lineProps={(line) => {
            const { sku, style } = line;
            const others = store.otherSkus.get(sku.id);
            const sent = others?.map(
              ({ colorName, sizeName, chooseNum }) => `${colorName} / ${sizeName} × ${chooseNum}`,
            );
            return {
              textAttr: {
                colorName: sku.colorName || style.name,
                sizeName: sku.sizeName,
                invNum: sku.invNum,
                num: sku.owingNum,
              },
              remark: [...(sent ?? []), sku.remark].filter(Boolean).join('\n'),
              replenishFlag: Number(sku.replenishFlag) === 1,
              isChangeSku: Boolean(others),
              ...(!Number(style.special) && { onClickStyleName: () => void openOtherSkus(store, line) }),
            };
          }}
          onRefused={({ tooHigh: [line] }) => {
            if (line && store.otherSkus.has(line.sku.id)) void openOtherSkus(store, line);
            else if (line) toast.show(t('PTS4Xw'), 2);
          }}
          refreshState={bills.refreshState}
          onHeaderRefresh={() => void load()}
          onFooterRefresh={() => void load(false)}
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

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    header: { flexDirection: 'row', alignItems: 'center' },
    menu: { width: 230, minHeight: 0 },
    bar: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      minHeight: 40,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    sort: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
    word: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    label: { flex: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    off: { color: colors.secondaryInfoColor },
    notice: {
      minHeight: 36,
      justifyContent: 'center',
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.lightOrangeBackgColor,
    },
  });
