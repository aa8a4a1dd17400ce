import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type { GoodsChoice } from '@client/vek-component/picture-search/SearchGoodsByPic';
import { buryingPoint } from '@client/vek-component/tracking/buryingPoint';
import type { Navigation } from '@/core/navigation/Navigation';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type { QuickOrderGoods } from '../goods/addFromPictureSearch';
import type { EnteredStyle } from '../screen/useGoodsEntry';
import { showQuicklyOrder } from './QuicklyOrder';

export interface PictureOrderBill extends CoreBillFormStore {
  batchAddGoodsFromSearchGoodsByPic(goods: readonly QuickOrderGoods[], merge: boolean): Promise<void>;
}

export interface PictureOrder {
  navigation: Navigation;
  store: PictureOrderBill;
  /** Opens the form's colour and size page: for the style's group if the bill has one, else for its record. */
  onGotoSelectGoods(style: EnteredStyle, onAdded: (pieces: number) => void): void;
}

/** Opens the picture search for a bill. One chosen style opens its entry page, several the quick order. */
export function goToSearchGoodsByPic({ navigation, store, onGotoSelectGoods }: PictureOrder): void {
  function onGoodsSelect({ goods, isMultiSelect }: GoodsChoice) {
    const [record] = goods;
    if (!record) return;
    if (!isMultiSelect) {
      return onGotoSelectGoods(
        store.spus.find((group) => sameId(group.mat_propdres_styleid, record.id)) ?? record,
        // The search stays open, and does not show what is on the bill.
        (count) => count && toast.success(i18n.t('piecesAdded', { name: record.name, count })),
      );
    }
    showQuicklyOrder({
      store,
      goods,
      onConfirm(records, merge) {
        navigation.pop();
        runWithLoading(() => store.batchAddGoodsFromSearchGoodsByPic(records, merge));
      },
    });
  }

  buryingPoint('useImageSearch');
  const allowMultiSelect = !store.bizParamStore.isSaleGroup();
  navigation.navigate('SearchGoodsByPic', { scenario: 'sale', allowMultiSelect, onGoodsSelect });
}
