import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { persistDraftAfterPricing } from '../draft/persistDraftAfterPricing';
import { type BillLine, isOtherCharge, isPriceEmptyOrZero } from '../lines/billLine';
import { withFullRest } from '../lines/restQuantity';
import { discountInForce } from '../money/pricing';
import type { BillFormParams } from '../screen/BillFormParams';
import type { OpeningSteps } from '../screen/useBillOpening';
import { shouldDisableQuickBillForSelvo, shouldRefreshGoodsPrice } from '../selvoUtils';
import type { CustomerBillStore } from './CustomerBillStore';

/** Purchase prices and discounts mean nothing to a customer. */
async function priceCopiedPurchase(store: CustomerBillStore) {
  await store.loadMatsFormDB();
  store.updateLines((line, { matModel }) =>
    matModel
      ? { ...line, discount: numberOf(matModel.discount) || 1, specialpriceflag: matModel.special ?? '0' }
      : line,
  );
  await store.refreshCustomerPrices({ isChosen: () => true });
}

/** These lines come without prices, so goods on special offer need theirs, too. After a failure the stored draft stays. */
async function pricePartnerLines(store: CustomerBillStore) {
  try {
    await store.refreshCustomerPrices({ isChosen: () => true });
    persistDraftAfterPricing(store, kwlog);
  } catch (error) {
    kwlog(`kwlog:selvoRefreshGoodsPrice:${error}`);
    kwlog('kwlog:selvoRefreshGoodsPrice 取价失败，未补写草稿');
  }
}

/** Puts the lines of a copy, of a partner's bill or of the owed-goods editor into a new bill. */
async function applySelvoSkus(store: CustomerBillStore, lines: readonly BillLine[], params: BillFormParams) {
  const { selvo, isFromCopy = false, isCopyFormPurchage } = params;
  store.setSelvo(selvo);
  const withRest = (line: BillLine) => (isOtherCharge(line) ? line : withFullRest(line));
  await store.setSkus(
    isFromCopy && store.isChgRestNum ? lines.map(withRest) : lines,
    shouldDisableQuickBillForSelvo(selvo, isFromCopy),
  );
  if (params.isReturn) store.shareDeductions();
  store.handleTotalSumToPayway();
  if (isCopyFormPurchage) await priceCopiedPurchase(store);
  else if (shouldRefreshGoodsPrice(selvo)) await pricePartnerLines(store);
}

async function offerMissingPrices(store: CustomerBillStore) {
  const unpriced = store.spus.filter(({ details }) => details.some(({ price }) => isPriceEmptyOrZero(price)));
  if (!unpriced.length) return;
  const name = unpriced.map((group) => group.show_mat_propdres_styleid).join(',');
  if (await askToConfirm(i18n.t('fetchMissingPrices', { name })))
    await store.refreshGoodsPrice({
      refillPay: true,
      isChosen: ({ price }) => isPriceEmptyOrZero(price),
      fieldsOf: ({ discount }, goods) => ({ discount: discountInForce(goods, store.pricing) || discount }),
    });
}

/** The opening steps of a form that sells. `onCustomer` runs when the route's customer is on the bill. */
export function salesOpening(
  store: CustomerBillStore,
  params: BillFormParams,
  onCustomer?: () => unknown,
): OpeningSteps {
  return {
    takeLines: (lines) => applySelvoSkus(store, lines, params),
    afterPendingLoaded: () => offerMissingPrices(store),
    async afterNew() {
      if (!params.customerItem) return;
      const { title, name = title, ...customer } = params.customerItem;
      await store.chooseCustomer({ ...customer, name });
      // A copy comes without its discounts, unless they belong to the goods or it is a return.
      if (params.isFromCopy && !params.isReturn) store.takeCustomerDiscount();
      await store.caculatePriceDiscountForCustomerChanged(false);
      await onCustomer?.();
    },
  };
}
