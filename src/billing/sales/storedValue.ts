import { BalancePayItemKey, PayKey } from '../money/payWays';
import type { BillSettlementParams } from '../save/settlementParams';
import type { CustomerBillStore } from './CustomerBillStore';
import { hideVerificationCodeModal, showVerificationCodeModal } from './verificationCodeModal';

/** Asks for the customer's code, where the account demands one. */
export function balancePayItemTitleClickHandler(store: CustomerBillStore) {
  kwlog(`balanceItem customerId: ${store.customerItemValue}`);
  if (!store.asksForVerifycode) return;
  showVerificationCodeModal({
    dwid: store.customerItemValue,
    onConfirm(code) {
      store.setVerifycode(code);
      hideVerificationCodeModal();
    },
  });
}

/** A save check: false, after asking for the code, while a payment from stored value lacks one. */
export function hasVerifycode(store: CustomerBillStore): boolean {
  if (!store.checkNeedVerifycode()) return true;
  balancePayItemTitleClickHandler(store);
  return false;
}

/** The pay actions of a form with stored value, for its settlement page and its own pay-way block. */
export function storedValuePay(store: CustomerBillStore) {
  const refreshing =
    <Args extends unknown[], Result>(change: (...args: Args) => Result) =>
    (...args: Args) => {
      const result = change(...args);
      store.refreshBalancePayItem();
      return result;
    };

  return {
    balancePayItem: store.balancePayItem,
    completeHandler: refreshing(store.enterPayment.bind(store)),
    handleUnPay: refreshing(() => store.clearPayWaysMoney()),
    vertifyChange: refreshing(store.saveVertifyData.bind(store)),
    onFormItemTitleClick(item) {
      if (item.key === BalancePayItemKey) {
        store.payment.payFromBalance();
        balancePayItemTitleClickHandler(store);
      } else if (item.key !== PayKey.agency) store.onClickPayWayFormItem(item);
      store.refreshBalancePayItem();
    },
    disableCloseWhenSave: () => store.checkNeedVerifycode(),
    setVerifycode: (code) => store.setVerifycode(code),
    getUnpaySum: () => store.unpaySum,
    refreshBalancePayItem: () => store.refreshBalancePayItem(),
  } satisfies Partial<BillSettlementParams>;
}
