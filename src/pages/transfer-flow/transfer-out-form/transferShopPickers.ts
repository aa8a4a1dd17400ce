/*
 * Opens the shop choice for either end of a transfer, with options that depend on who sends.
 */
import { type ItemPicker, intoItem } from '@/billing/items/itemPickers';
import { openEntityPicker } from '@/components/entity-picker/openEntityPicker';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { TransferOutFormStore } from './TransferOutFormStore';

/** The user's shop and its separate stores. */
export const pickOutShop =
  (store: TransferOutFormStore): ItemPicker =>
  () =>
    openEntityPicker(master_navigate, 'ShopSelect', {
      isShowAllInv: true,
      filterOtherShop: true,
      options: { showSepStoreData: true, disableTopBlank: true },
      // An empty selection changes nothing. The choice goes through setOutShop, not straight into
      // the field, because the receiver may have to change with it.
      completeHanlder: ([row]) => row && store.setOutShop({ id: row.id, name: row.title }),
    });

/** Any shop, but only the user's own for goods that leave another one. */
export const pickInShop =
  (store: TransferOutFormStore): ItemPicker =>
  (item, form) => {
    // Read each time the picker opens, so a sender changed in the meantime counts.
    const isSentFromHere = store.isOwnShop(store.outShopId);
    openEntityPicker(master_navigate, 'ShopSelect', {
      isShowAllInv: true,
      filterOtherShop: !isSentFromHere,
      options: { showSepStoreData: isSentFromHere, disableTopBlank: true },
      completeHanlder: intoItem(item, form),
    });
  };
