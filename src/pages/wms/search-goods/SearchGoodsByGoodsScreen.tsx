/*
 * Shows the styles of the user's warehouse and lets the user search, filter, sort and scan them,
 * or put several on one location. The store holds the list, the filters and the selected styles,
 * while the screen holds just the selection mode. Codes from the scanner and from the camera end
 * in the same scan function, which leaves the search to the store and reports failures. Choosing
 * the batch location action turns the rows into checkboxes and swaps the totals for the location
 * bar, until the user cancels or the new location is saved.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { ListFilterSaveKey } from '@client/contract/warehouse';
import { toError } from '@client/platform/crash-report/toError';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { alert } from '@client/vek-component/dialogs/kitAlert';
import { ListFilterView } from '@client/vek-component/filter/ListFilterView';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { useCustomForm } from '@client/vek-component/form/useCustomForm';
import { BottomSummary } from '@client/vek-component/list/BottomSummary';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { SortBar } from '@client/vek-component/list/SortBar';
import { handleSortBarClick } from '@client/vek-component/list/sortItems';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { LocationTypes } from '@client/vek-component/scan/localParseCode';
import { SoundToast } from '@client/vek-component/scan/SoundToast';
import { PROVIDER_SELECT_CONFIG } from '@client/vek-component/select/selectConfigs';
import { showSelectPage } from '@client/vek-component/select/showSelectPage';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { detail_navigate } from '@/core/navigation/masterDetailNav';
import { openScanner } from '@/core/scan/openScanner';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import { showStorageDistributionModal } from '../storage-distribution/showStorageDistributionModal';
import { GoodsSearchBar } from './GoodsSearchBar';
import { LocatedGoodsCell } from './LocatedGoodsCell';
import { SearchGoodsByGoodsStore } from './SearchGoodsByGoodsStore';
import { SetLocationBar } from './SetLocationBar';

const SearchGoodsByGoods = observer(function SearchGoodsByGoods() {
  const store = useLocalStore<SearchGoodsByGoodsStore>();
  const { t } = useTranslation();
  const [form] = useCustomForm<FormValues>();
  // Separate from the selected styles in the store: the mode can be on with nothing selected yet.
  const [isSelecting, setSelecting] = useState(false);

  // Mode and selection end together. Otherwise the styles would still be ticked when the mode is
  // next turned on.
  function endSelecting() {
    setSelecting(false);
    store.unselectAll();
  }

  async function scan(code: string) {
    try {
      // The store plays the success sound itself, so this function only has failures to report.
      const { type } = await store.scanGoodsCode(code);
      // A location type counts as searched even if no location was found, because that was already
      // reported during the lookup. Any type other than these and goodsCode fails here.
      const isSearched = type === 'goodsCode' || LocationTypes.includes(type);
      if (!isSearched) SoundToast.fail(t('goodsNotFound'));
    } catch (error) {
      const { message } = toError(error);
      // The store throws goodsNotFound as a key, which is translated here. Other messages are
      // shown as they come.
      SoundToast.fail(message === 'goodsNotFound' ? t('goodsNotFound') : message);
    }
  }
  useScannerCodes(scan);
  const openCamera = () => openScanner(scan);

  function chooseBatchAction() {
    // The menu returns an index, so the titles and the lookup below use this same array.
    const { batchActionItems } = store;
    showBottomModalMenus(
      { topTitle: t('batchActions'), options: batchActionItems.map(({ title }) => title) },
      (index) => {
        // Each key other than batchSetLocation leads to the barcode page, so a further action
        // needs a branch of its own.
        if (batchActionItems[index]?.key === 'batchSetLocation') setSelecting(true);
        else detail_navigate('PrintBarCodeBatch');
      },
    );
  }

  const handleBatchSetLocation = () =>
    detail_navigate('ShippingSpaceList', {
      mode: 'select',
      async completeHanlder(rows) {
        // Just the first chosen row counts. An empty choice changes nothing and leaves the
        // selection mode on.
        const [row] = rows ?? [];
        if (!row) return;
        // Intended: a position without an id is sent as 0.
        const { ok } = await runWithLoading(() => store.setLocation(row.originData?.sid ?? 0), {
          success: t('warehouseChangesSaved'),
          failure: ({ message }) => alert(message),
        });
        // After a failure the mode and the ticked styles stay, so the user can try another
        // location at once. The selection must not be cleared earlier, since store.setLocation
        // reads it to build the request.
        if (!ok) return;
        endSelecting();
        await store.reload();
      },
    });

  // Ignores the field name and works on dwIds, the one filter of type custom in the store's
  // configs. A second custom filter would have to be told apart by that name. With nothing chosen
  // yet, the page starts from an empty list.
  const chooseProviders = (_name: string, setValue: (value: unknown) => void) =>
    showSelectPage({
      ...PROVIDER_SELECT_CONFIG,
      isMultiSelect: true,
      title: t('_customer.chooseProvider'),
      value: (form.getFieldValue('dwIds') as { id: string; name: string }[] | undefined) ?? [],
      onChange: setValue,
    });

  // Read while rendering, so the observer draws the totals again when the store replaces them. In
  // the same way, passing selectedStyleIds as extraData below makes the screen follow the
  // selection, and tells the list that rows depend on more than their item.
  const { stockSum } = store;
  return (
    <HeaderPage
      titleItem={t('_warehouse.findGoods')}
      rightItem={
        <View style={styles.actions}>
          <HeaderIcon name="scan" label={t('_scan.title')} onPress={openCamera} />
          {isSelecting && <HeaderWord text={t('cancel')} onPress={endSelecting} />}
          {!isSelecting && store.batchActionItems.length > 0 && (
            <HeaderWord text={t('batchActions')} onPress={chooseBatchAction} />
          )}
        </View>
      }
    >
      <GoodsSearchBar takesCodes store={store} />
      <ListFilterView
        showFilterBtn
        form={form}
        saveKey={ListFilterSaveKey.WMSSearchGoods}
        configs={store.filterConfigs}
        value={store.filterValue}
        topLeftNode={
          <SortBar
            items={store.sortOptions}
            onItemClick={(item) => store.setSortOptions(handleSortBarClick(store.sortOptions, item))}
          />
        }
        handleClickCell={chooseProviders}
        onChange={(values) => store.setFilterValue(values)}
      />
      <RefreshList
        initFetch
        data={store.list}
        extraData={[isSelecting, store.selectedStyleIds]}
        pagination={store.pagination}
        keyExtractor={({ styleId, styleCode }, index) => `${styleId}_${styleCode}_${index}`}
        ListEmptyComponent={<EmptyView />}
        renderItem={({ item }) => (
          <LocatedGoodsCell
            info={item}
            showCheckbox={isSelecting}
            isSelected={store.selectedStyleIds.has(item.styleId)}
            onToggleSelect={() => store.toggleSelectStyle(item.styleId)}
            onExpand={() =>
              showStorageDistributionModal({
                styleId: item.styleId,
                info: item,
                // Lets the dialog bring the list up to date, as the row's stock and locations were
                // loaded before it opened.
                refresh: () => store.reload(),
              })
            }
          />
        )}
      />
      {isSelecting ? (
        <SetLocationBar store={store} onSetLocation={handleBatchSetLocation} />
      ) : (
        <BottomSummary
          items={[
            { title: t('stock'), value: numberUtil.toThousands(stockSum.invNum) },
            { title: t('pickableStock'), value: numberUtil.toThousands(stockSum.availableNum) },
            { title: t('lockedStock'), value: numberUtil.toThousands(stockSum.lockNum) },
          ]}
        />
      )}
    </HeaderPage>
  );
});

/**
 * Pairs the page with its store class; useLocalStore inside the page returns that store.
 */
export const SearchGoodsByGoodsScreen = withLocalStore(SearchGoodsByGoods, SearchGoodsByGoodsStore);

const styles = StyleSheet.create({ actions: { flexDirection: 'row', alignItems: 'center' } });
