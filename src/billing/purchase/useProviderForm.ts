import type { BillFormConfig } from '../screen/BillFormConfig';
import type { BillFormParams } from '../screen/BillFormParams';
import { useBillOpening } from '../screen/useBillOpening';
import type { GoodsEntry } from '../screen/useGoodsEntry';
import type { ProviderBillStore } from './ProviderBillStore';
import { providerPicker } from './providerPicker';
import { purchaseOpening } from './purchaseOpening';

/**
 * Opens a bill that buys from a provider. Returns the part of the screen's config that these forms share, and the
 * picker of the provider's item.
 */
export function useProviderForm(store: ProviderBillStore, params: BillFormParams, entry: GoodsEntry) {
  useBillOpening(store, params, purchaseOpening(store, params));

  return {
    config: {
      goodsBar: { onAddClick: entry.openGoodsList, onScanClick: entry.openScanPage },
      panes: entry.panes,
    } satisfies Partial<BillFormConfig>,
    pickProvider: providerPicker(store),
  };
}
