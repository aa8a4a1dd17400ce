import type { Navigation } from '@/core/navigation/Navigation';

/** Lets the user choose the bills to settle, and then replaces that page with the payment form. */
export function collectPayment(
  navigation: Navigation,
  customer: { id: string; name: string; balance: string },
  completeCallBack: () => void,
): void {
  navigation.navigate('VertifyListNew', {
    customer,
    isCustomer: true,
    dwid: customer.id,
    completeHanlder: (vertifyData) =>
      navigation.replace('CollectPayment', { customer, vertifyData, isFromBill: false, completeCallBack }),
  });
}
