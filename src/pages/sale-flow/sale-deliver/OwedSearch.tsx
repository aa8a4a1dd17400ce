/*
 * Draws the search bar above the owed goods, with rows for the order, the filling in of quantities
 * and the delivering shop, and notices for limits that are in force. All state lives in the store.
 * Handlers that narrow or reorder the list change the store first and then call load, whereas
 * filling in quantities works on the store alone and needs no load. Since the component is an
 * observer, what it reads from the store's observables is drawn again when they change.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { DeliverType } from '@client/contract/DeliverType';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { DropDownList } from '@/components/drop-down/DropDownList';
import { showFilterDrawer } from '@/components/list-filter/showFilterDrawer';
import { ShopDisplay } from '@/components/shop-selector/ShopDisplay';
import type { Navigation } from '@/core/navigation/Navigation';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SaleDeliverNewBillStore } from './SaleDeliverNewBillStore';

interface OwedSearchProps {
  store: SaleDeliverNewBillStore;
  navigation: Navigation;
  /**
   * Fetches the list again with what the store then holds. The handlers here don't catch its
   * rejection, so the function passed in has to deal with its own failures.
   */
  load(): Promise<unknown>;
  onScan(): void;
}

/** What the list of owed goods is limited to, its order, and the ways to fill in quantities. */
export const OwedSearch = observer(function OwedSearch({ store, navigation, load, onScan }: OwedSearchProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const buryingPointSvc = useGlobalData(BuryingPointSvc);
  const { filterStore, bizParamsStore, userStore } = store;
  // The keys of this map are strings, hence the conversion. The bill may not be loaded yet; the
  // notice below then appears without a number.
  const searchedBill = store.bills.byKey.get(String(store.searchBillId));

  // The setting for multiple selection is awaited first, because the search page receives it as a
  // parameter when it opens.
  async function search() {
    const isMultiple = await userStore.loadSearchMultipleValue();
    buryingPointSvc.sendBuyingPointMessage({ event: 'vek-other', key: 'gatherSelectSearch' });
    navigation.navigate('GatherFunction', {
      isSelectSearch: true,
      isMultiple,
      showMultiple: true,
      showOwe: store.pageMode === DeliverType.Sale,
      // Runs when the search page hands back its selection. The store is updated before the load
      // starts, so that the load can use it.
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
      pageKey: filterStore.pageKey,
      loadRememberOnMount: true,
      // The list loads at once, without waiting for the filter to be remembered. If remembering
      // fails, that is only logged and the filter still applies to this load.
      onConfirm(rows) {
        void load();
        filterStore.remember(rows).catch((error) => kwlog(`remember the filter: ${error}`));
      },
    });

  // In OwedCounts, clearing is a fill of its own: goods lines that are listed go to 0, while
  // charges keep their quantity and so do checked lines that a search hides.
  function clearQuantities() {
    store.clearCount();
    toast.success(t('quantitiesCleared'));
  }

  // Titles and actions share one array because the menu reports only the index of the pressed
  // item. As OwedCounts works it out, a single goods line that owes 10 with 4 in stock gets 10
  // from the first entry, 4 from the second as the smaller of the two, and 0 from the third.
  const quantities = [
    { title: t('_deliver.fillOwed'), apply: () => store.updateCountBySale() },
    { title: t('_deliver.fillStock'), apply: () => store.updateCountByStock() },
    { title: t('_deliver.clearNums'), apply: clearQuantities },
    {
      title: t(store.showInv ? '_deliver.hideStock' : '_deliver.showStock'),
      // Reads the flag at the moment of the press, so it flips the current state even if that has
      // changed since the menu was drawn.
      apply: () => void store.setShowInv(!store.showInv),
    },
  ];

  // The scan icon needs a PDA or an RFID user, and the shop row needs delivery from several shops
  // to be on. A press on the order waits for the store to finish before it loads, so that the new
  // order is in place.
  return (
    <>
      <ListSearchBar
        value={store.searchText}
        placeholder={t('searchGoodsOrCustomer')}
        filterCount={filterStore.describeFilters().length}
        onPick={() => void search()}
        onFilterClick={openFilter}
        clearContent={() => {
          // Clearing the search box is the same as selecting no goods: the empty selection
          // replaces the earlier one, and the list loads again.
          store.setSelection({ type: 'goods', items: [] });
          void load();
        }}
        insertAfterDate={
          (userStore.isPDA || userStore.RFIDBill) && (
            <HeaderIcon name="scan" label={t('_scan.title')} onPress={onScan} />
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
            // An index without an entry does nothing.
            quantities[index]?.apply();
          }}
        />
      </View>
      {bizParamsStore.isMultiDeliver() && (
        <View style={styles.bar}>
          <EText style={styles.label}>{t('owedGoodsDeliveringShop')}</EText>
          <ShopDisplay
            shopData={(userStore.basicDictModel.sendInv ?? []).filter(({ id }) => Number(id) !== 0)}
            showAllShop={false}
            hideDefectiveLoc
            curShop={store.deliveShop?.id}
            testID="deliver-shop"
            onConfirm={({ name, value }) => {
              // The shop is set before the reload. In OwedCounts its id also decides whose stock
              // the lines share, ahead of the shop of each bill.
              store.setDeliveShop({ id: String(value), name });
              // Calls the store's own reload instead of load, and shows a failure in an alert.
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
            // Lifts the limit to one bill before loading again.
            store.setBillId({ billId: '' });
            void load();
          }}
        >
          <EText style={styles.word}>
            {punctuate`${t('filteredBy')}：${t('billNo')} ${searchedBill?.billNo ?? ''}  ×`}
          </EText>
        </Pressable>
      )}
    </>
  );
});

/**
 * The off style follows the word style in the switch, so its colour wins while the other goods of
 * the bill are not shown.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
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
