/*
 * Adds a batch action to the purchase section that gathers the goods of several checked bills and
 * opens a sales bill with them. `openCopy` handles the screen side, meaning the loading state, the
 * message and the navigation, while `copyToSaleOrder` loads the bills and builds the form's
 * parameters, so it can run without a screen.
 */
import { container } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { BillLine } from '@/billing/lines/billLine';
import { adaptCopies, copyLines } from '@/billing/lines/copyLines';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { BillCenterKindStore } from '../BillCenterKindStore';
import { mergeCopiedLines } from './mergeCopiedLines';

const { t } = i18n;

/** The purchases, of which several can be copied into one sales bill. */
export class BillCenterPurchageStore extends BillCenterKindStore {
  protected get allBatchActions() {
    return [
      {
        title: t('_billCenter.copyToSale'),
        right: permissionMap.purchase.copy,
        run: () => this.openCopy(),
      },
    ];
  }

  private async openCopy(): Promise<void> {
    const { ok, value: copy } = await runWithLoading(() => this.copyToSaleOrder());
    if (!ok) return;
    // Undefined covers both cases, nothing checked and only voided bills checked.
    if (!copy) return toast.show(t('_billCenter.noneSelected'));
    // Selection mode ends only once there is a copy. After a failure or the message above, the
    // checked bills stay as they are for another try.
    this.changeSelectMode(false);
    master_navigate('SaleBillForm', copy);
  }

  /** What a sales bill with the goods of the checked bills opens with. Resolves with nothing if no valid one is checked. */
  async copyToSaleOrder(): Promise<BillFormParams | undefined> {
    // A snapshot, so that a change of the selection during the requests below does not affect the
    // loop.
    const bills = [...this.selectItems];
    if (!bills.length) return undefined;
    container.resolve(BuryingPointSvc).pointUMEvent('BatchCopyToSale');

    const lines: BillLine[] = [];
    // The bills are fetched one after another, which keeps their lines in the order of the
    // selection. One failed request rejects the whole copy.
    for (const { key } of bills) {
      const { details, invalidflag } = await container
        .resolve(PurchaseFlowApi)
        .fetchPurchaseBillForm({ jsonparam: { pk: String(key) } });
      // The state is taken from the bill just fetched, not from the list row, so a bill voided
      // since the list was loaded is left out too.
      if (invalidflag !== BillState.disabled) lines.push(...copyLines(details));
    }
    if (!lines.length) return undefined;
    const dropDiscounts = !container.resolve(BizParamsStore).isProductDiscount();
    // Lines are merged before they are adapted: 2.5 and 1 of the same SKU become a single line of
    // 3.5. Discounts are dropped when product discounts are switched off.
    return {
      skus: adaptCopies(mergeCopiedLines(lines), { dropDiscounts, asReturn: false }),
      isFromCopy: true,
      routeOfCopiedBill: 'SaleBillForm',
      isCopyFormPurchage: true,
    };
  }
}
