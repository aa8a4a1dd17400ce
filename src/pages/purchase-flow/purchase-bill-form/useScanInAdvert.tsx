import { type Layer, type LayerHandle, layers } from '@client/base/dialogs/layers';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isNumber } from '@client/base/storage/shapes';
import { permissionMap } from '@client/contract/permissions';
import { SCAN_IN_ADVERT } from '@client/contract/purchaseBills';
import { useEffect, useRef } from 'react';
import { dismiss, showImageModal } from '@/billing/widgets/showImageModal';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { PurchaseBillFormStore } from './PurchaseBillFormStore';
import { ScanInAdvert } from './ScanInAdvert';

const SHOWN_AT = 'scanModalTime';
const DAY_MS = 24 * 60 * 60 * 1000;

/** Whether the advert was last shown longer ago than the interval that the server sets. Without one it is never due. */
async function isDue({ api }: PurchaseBillFormStore): Promise<boolean> {
  const { dataList = [] } = await api.fetchMsgCode();
  const intervalDay = Number(dataList.find(({ funcCode }) => funcCode === SCAN_IN_ADVERT)?.intervalDay);
  if (!intervalDay) return false;
  const shownAt = await loadStored(SHOWN_AT, isNumber);
  return shownAt === undefined || Date.now() - shownAt >= intervalDay * DAY_MS;
}

async function open(store: PurchaseBillFormStore) {
  await dismiss();
  if (store.hasRight(permissionMap.purchase.scanInStorage)) {
    master_navigate('ScanInStorage', { type: 'scanInStorage' });
  } else toast.show(i18n.t('notPermitted'));
}

/**
 * Tells users who enter a new purchase, every few days, that a supplier's bill can be scanned instead. Returns a function
 * that takes the code of one while the advert is open.
 */
export function useScanInAdvert(store: PurchaseBillFormStore, isNew: boolean) {
  const navigation = useNavigation();
  const advertLayer = useRef<Layer>(undefined);
  const isShown = isNew && !store.appStore.isVavUzo;

  useEffect(() => {
    if (!isShown) return;
    let advert: LayerHandle | undefined;
    isDue(store)
      .then((due) => {
        // It must not cover another page, goods, or a question such as that about the draft.
        if (!due || !navigation.isFocused() || store.spus.length || layers.staying.length) return;
        void localStorage.save({ key: SHOWN_AT, data: Date.now() });
        advert = showImageModal({ children: <ScanInAdvert />, onClick: () => open(store) });
        advertLayer.current = layers.front;
      })
      .catch((error) => kwlog(`fetchMsgCode: ${error}`));
    // The page can be left without a tap, by a push message for example.
    const close = () => void advert?.hide();
    const unsubscribe = navigation.addListener('blur', close);
    return () => {
      unsubscribe();
      close();
    };
  }, [store, navigation, isShown]);

  return (code: string): boolean => layers.front === advertLayer.current && store.openPageOf(code);
}
