import { container } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { numberOf } from '@client/base/math/numberOf';
import { CustomerApi } from '@/core/api/CustomerApi';
import type { Navigation } from '@/core/navigation/Navigation';

/**
 * Lets the user choose the bills to settle, and then replaces that page with the payment form. `reload` is called after a
 * payment, and at once if somebody else has changed the balance since the page was loaded.
 */
export async function collectPayment(
  navigation: Navigation,
  { id, name, balance: seenBalance }: { id: string; name: string; balance: string },
  reload: () => void,
): Promise<void> {
  const api = container.resolve(CustomerApi);
  const { ok, value } = await runWithLoading(() => api.fetchCustomerBalanceAndScore({ dwid: id }));
  if (!ok) return;
  const { balance = seenBalance } = value;
  if (numberOf(balance) !== numberOf(seenBalance)) reload();
  const customer = { id, name, balance };
  navigation.navigate('VertifyListNew', {
    customer,
    isCustomer: true,
    dwid: id,
    completeHanlder: (vertifyData) =>
      navigation.replace('CollectPayment', {
        customer,
        vertifyData,
        isFromBill: false,
        completeCallBack: reload,
      }),
  });
}
