/*
 * Shows the shops as a table and connects its gestures to the store, the split view and the shop
 * form. A tap opens the row's detail, the row's action passes through `askToOperateShop` before
 * the store runs it, and the add button checks the right before the form opens. Rows aren't
 * patched after a change: the list is loaded again when the change event arrives.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import type { Shop } from '@client/contract/shops';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { withListSplit } from '../organization/withListSplit';
import { ShopListViewStore } from './ShopListViewStore';
import { askToOperateShop } from './shopChanges';
import { useShopPages } from './useShopPages';

function ShopList() {
  const { t } = useTranslation();
  const store = useLocalStore<ShopListViewStore>();
  const load = useListLoad(store);
  const openRow = useOpenRowDetail();
  const { openForm } = useShopPages();
  useEvent(EventBus, EventTypes.ShopDidChangedEvent, () => load(true));
  useUnclearChanges(() => store.load(true));

  return (
    <PageTableScreen<Shop>
      title={t('_org.shops')}
      store={store}
      onItemClick={({ originData: { id } }) => openRow('ShopInfo', { id: String(id) }, id)}
      onMoreActionItemClick={(_, { originData: shop }) =>
        askToOperateShop(shop, () => store.disableShop(shop))
      }
      onAddBtnClick={() => store.checkAddShopPermission() && openForm()}
    />
  );
}

/**
 * `withLocalStore` has to enclose `ShopList`, which gets its store from `useLocalStore`.
 */
export const ShopListScreen = withListSplit(withLocalStore(ShopList, ShopListViewStore));
