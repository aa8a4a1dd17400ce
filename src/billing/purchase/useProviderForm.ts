import { sameId } from '@client/base/util/sameId';
import type { BillPartner } from '../billRecord';
import { pickProvider } from '../items/itemPickers';
import type { BillFormConfig } from '../screen/BillFormConfig';
import type { BillFormParams } from '../screen/BillFormParams';
import { useBillOpening } from '../screen/useBillOpening';
import type { GoodsEntry } from '../screen/useGoodsEntry';
import type { ProviderBillStore } from './ProviderBillStore';
import { purchaseOpening } from './purchaseOpening';

/**
 * Opens a bill that buys from a provider. Returns the part of the screen's config that these forms share, and the
 * picker of the provider's item.
 */
export function useProviderForm(store: ProviderBillStore, params: BillFormParams, entry: GoodsEntry) {
  useBillOpening(store, params, purchaseOpening(store, params));

  async function changeProvider(provider: BillPartner | undefined) {
    if (sameId(provider?.id || '', store.customerItemValue)) return;
    const chosen = store.chooseProvider(provider);
    await store.customerDidChanged();
    await chosen;
  }

  return {
    config: {
      goodsBar: { onAddClick: entry.openGoodsList, onScanClick: entry.openScanPage },
      panes: entry.panes,
    } satisfies Partial<BillFormConfig>,
    pickProvider: pickProvider(({ originData }) => changeProvider(originData)),
  };
}
