/*
 * Shows a search bar above a paged list of goods, both driven by one store that lives with the
 * screen. The bar changes the search in the store, the store loads pages, and the list draws them.
 * Expanding a cell opens the storage distribution modal for that style, which is handed a way to
 * reload the list.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { observer } from 'mobx-react-lite';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import { handleBarCode } from '../home/handleBarCode';
import { showStorageDistributionModal } from '../storage-distribution/showStorageDistributionModal';
import { GoodsSearchBar } from './GoodsSearchBar';
import { LocatedGoodsCell } from './LocatedGoodsCell';
import { SimpleSearchGoodsByGoodsStore } from './SimpleSearchGoodsByGoodsStore';

/** Finds goods and their locations in the warehouse application. */
export const SimpleSearchGoodsScreen = withLocalStore(
  observer(function SimpleSearchGoods() {
    const store = useLocalStore<SimpleSearchGoodsByGoodsStore>();
    const { t } = useTranslation();
    // This callback hands scanned codes to the handler shared with the home folder, and passes
    // nothing to the store itself.
    useScannerCodes((code) => handleBarCode(code));
    return (
      <HeaderPage titleItem={t('_warehouse.findGoods')}>
        <GoodsSearchBar takesCodes store={store} />
        <RefreshList
          initFetch
          data={store.list}
          pagination={store.pagination}
          keyExtractor={({ styleId }) => styleId}
          ListEmptyComponent={<EmptyView />}
          renderItem={({ item }) => (
            <LocatedGoodsCell
              info={item}
              onExpand={() =>
                showStorageDistributionModal({
                  styleId: item.styleId,
                  info: item,
                  // Lets the modal have the list loaded again, since `item` is only the row as it
                  // was when the cell was drawn.
                  refresh: () => store.reload(),
                })
              }
            />
          )}
        />
      </HeaderPage>
    );
  }),
  SimpleSearchGoodsByGoodsStore,
);
