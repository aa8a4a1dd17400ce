import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import type { BillFormParams } from '../screen/BillFormParams';
import type { OpeningSteps } from '../screen/useBillOpening';
import { shouldRefreshPriceAsPurprice } from '../selvoUtils';
import type { ProviderBillStore } from './ProviderBillStore';

/** The opening steps of a form that buys. Lines from a sale or a partner's bill take purchase prices. */
export function purchaseOpening(
  store: Pick<
    ProviderBillStore,
    | 'setSelvo'
    | 'setOnlySkus'
    | 'handleTotalSumToPayway'
    | 'refreshPriceAsPurprice'
    | 'takeDiscountOfLines'
    | 'chooseProvider'
  >,
  params: BillFormParams,
): OpeningSteps {
  return {
    async takeLines(lines) {
      const { selvo, isFromCopy, isCopyFormSale } = params;
      store.setSelvo(selvo);
      await store.setOnlySkus(lines, isFromCopy);
      store.handleTotalSumToPayway();
      if (!shouldRefreshPriceAsPurprice(isCopyFormSale, selvo)) {
        // That of a style may be the discount of its last purchase.
        return isFromCopy && store.takeDiscountOfLines();
      }
      await runWithLoading(() => store.refreshPriceAsPurprice(), {
        loading: i18n.t('updatingPurchasePrices'),
      });
    },
    afterNew() {
      const { dwid, dwName } = params.dwItem ?? {};
      return dwid && store.chooseProvider({ id: dwid, name: dwName });
    },
  };
}
