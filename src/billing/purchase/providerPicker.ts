import { sameId } from '@client/base/util/sameId';
import { pickProvider } from '../items/itemPickers';
import type { ProviderBillStore } from './ProviderBillStore';

/** The picker of the provider's item. The lines take the provider's discount. */
export const providerPicker = (
  store: Pick<ProviderBillStore, 'customerItemValue' | 'chooseProvider' | 'customerDidChanged'>,
) =>
  pickProvider(async ({ originData: provider }) => {
    if (sameId(provider?.id || '', store.customerItemValue)) return;
    const chosen = store.chooseProvider(provider);
    await store.customerDidChanged();
    await chosen;
  });
