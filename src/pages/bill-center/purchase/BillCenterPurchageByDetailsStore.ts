/*
 * Lists the lines of purchase bills by taking over the shared purchase line report and adding what
 * the bill centre needs: where a line's picture is found and which bill it belongs to.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { PurchaseLineRow } from '@client/contract/purchaseBills';
import { purchaseKind } from '@/billing/kinds/purchase';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { purchaseLineReport } from '@/pages/purchase-flow/purchaseLineReport';
import { ByDetailsListStore } from '../by-details/ByDetailsListStore';

@injectable()
export class BillCenterPurchageByDetailsStore extends ByDetailsListStore<PurchaseLineRow> {
  constructor(api: PurchaseFlowApi, params: BizParamsStore) {
    // The shared report is spread first, so the entries after it win if it ever defines the same
    // names.
    super(purchaseKind, {
      ...purchaseLineReport(api, params),
      pictures: { colorName: 'propdresColorid', styleCode: 'propdresStyleCode' },
      // The right is asked at each call. Without it the partner's name is left empty, so it cannot
      // show up through the bill.
      billOf: ({ mainid, mainBillno, mainDwxxNameshort }) => ({
        id: mainid,
        billno: mainBillno,
        partner: params.isSensitiveProvide() ? mainDwxxNameshort : '',
      }),
    });
  }
}
