import { decimalMath } from '@client/base/math/decimalMath';
import { type BillFormItem, sameValue } from '../items/billFormItem';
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

/**
 * The balance takes the amount of the only pay way in use, as another pay way would. What it can't cover stays with that pay
 * way. Nothing changes if several pay ways are in use, or if the balance pays a part already.
 */
function payFromBalance(store: CustomerBillStore) {
  const { payment, storedValueLeft, unpaySum } = store;
  const { dueNow } = payment;
  const [[key] = [], ...others] = payment.amountsNow;
  if (!key || others.length || unpaySum || !dueNow || (dueNow > 0 && !storedValueLeft)) return;
  store.clearPayWaysMoney();
  const rest = decimalMath.minus(0, store.finpayBalance, store.unpaySum);
  if (rest > 0) store.enterPayment(key, sameValue(rest));
}

/** A press on the pay way to which the balance has left only the rest takes the whole amount back. */
function payWithout(store: CustomerBillStore, { key }: BillFormItem) {
  const { payment, finpayBalance, storedValueLeft, unpaySum } = store;
  const isOnlyWay = [...payment.amountsNow.keys()].every((used) => used === key);
  if (isOnlyWay && unpaySum && -finpayBalance === storedValueLeft) store.clearPayWaysMoney();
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
        payFromBalance(store);
        balancePayItemTitleClickHandler(store);
      } else if (item.key !== PayKey.agency) {
        payWithout(store, item);
        store.onClickPayWayFormItem(item);
      }
      store.refreshBalancePayItem();
    },
    disableCloseWhenSave: () => store.checkNeedVerifycode(),
    setVerifycode: (code) => store.setVerifycode(code),
    getUnpaySum: () => store.unpaySum,
    refreshBalancePayItem: () => store.refreshBalancePayItem(),
  } satisfies Partial<BillSettlementParams>;
}
