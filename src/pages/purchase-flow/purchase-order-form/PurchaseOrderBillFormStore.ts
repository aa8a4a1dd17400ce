/*
 * Holds a purchase order while it is written or edited, and adds to the shared provider bill what
 * is particular to orders. A stored order is requested by its id, its lines pass through toLine
 * and its fields through buildItems. On saving, sendBill builds the body from the store's state,
 * and getSuccessConfig describes the page that follows. Menu and sums are getters, worked out from
 * the current state when they are read.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import type { BillSaveResult } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import type { PurchaseOrderRecord } from '@client/contract/purchaseOrders';
import { purchaseOrderProfile } from '@/billing/billProfiles';
import type { MenuEntry } from '@/billing/CoreBillFormStore';
import type { BillLine } from '@/billing/lines/billLine';
import { orderSums, type SumGroups } from '@/billing/money/bottomSums';
import { withRealPrice } from '@/billing/money/priceLine';
import { ProviderBillStore } from '@/billing/purchase/ProviderBillStore';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { billBody } from '@/billing/save/billBody';
import { successConfig } from '@/billing/save/successConfig';
import { withSelvoFlag } from '@/billing/selvoUtils';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { purchaseOrderItems } from './purchaseOrderItems';
import { purchaseOrderMenu } from './purchaseOrderMenu';

@injectable()
export class PurchaseOrderBillFormStore extends ProviderBillStore<PurchaseOrderRecord> {
  /**
   * Assigned once the base constructor has returned, so code that runs in that constructor cannot
   * use it yet.
   */
  readonly api = container.resolve(PurchaseOrderApi);

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configure({ ...purchaseOrderProfile, title: i18n.t('_billing.purchaseOrderBilling') });
  }

  protected buildItems(order?: PurchaseOrderRecord) {
    return purchaseOrderItems(order, this.accountBanksSvc);
  }

  protected requestBill(pk: string) {
    return this.api.fetchPurchaseOrderForm({ doc_sign: 1, jsonparam: { pk, isPend: '0', action: 'edit' } });
  }

  /**
   * The real price is settled on the server's line first, and the base class then converts the
   * result.
   */
  protected toLine(serverLine: BillLine): BillLine {
    return super.toLine(withRealPrice(serverLine));
  }

  get navRightItems(): MenuEntry[] {
    return purchaseOrderMenu(this);
  }

  /**
   * Two settings decide on the money: the general switch to show it, and the right of this user.
   */
  get bottomSumItems(): SumGroups {
    return orderSums(this, {
      showMoney: this.bizParamStore.isShowMoney(),
      moneyRight: this.hasMoneyRight,
      byGroup: this.useByGroup,
      isPurchase: true,
    });
  }

  /** Intended: on an order the balance does not depend on the general right to see money. */
  protected get canSeeBalance(): boolean {
    return this.hasRight(permissionMap.basicMessage.provider.credit);
  }

  /** Each line keeps its own discount. */
  caculateGoodsPrice() {
    // Called without arguments, this fixes both flags of the base method. With them a line of 12
    // pieces at 20 and a discount of 0.9 stays at 18 each, 216 in all.
    super.caculateGoodsPrice(false, true);
  }

  /** Ends the saved order: what has not been received will not come. */
  async finishBill(): Promise<void> {
    // The id must be that of a saved order. If the server refuses, the method rejects here and no
    // change is announced.
    await this.api.finishBill({ pk: this.id });
    this.emitChanged(this.getModel().pk);
  }

  protected sendBill(extra: SaveExtra) {
    // The first id that is set wins, so an edited order keeps its own invid and only a new one
    // takes the user's. The later spreads overrule the earlier fields, and extra, coming last,
    // overrules them all.
    const body = {
      invid: [this.storedBill?.invid, this.usertStore.user?.invid].find(isIdSet),
      roundoffNew: '1',
      ...billBody(this, { requiredText: 'billFieldEmptySuffix' }),
      ...extra,
    };
    // The flag is added to the finished body, from the lines as they stand in the form.
    return this.api.savePurchaseOrderForm({ jsonparam: withSelvoFlag(body, this.selvoInfo, this.skus) });
  }

  /**
   * The list fields come after the shared configuration and replace its own: the way back leads to
   * the bill center, opened at the purchase orders, while billing again opens this form.
   */
  getSuccessConfig(result: BillSaveResult): BillSuccessConfig {
    const { t } = i18n;
    return {
      ...successConfig(this, result, {
        title: t('someOneSuccess', { name: t('goodsOrder') }),
        amountTitles: [t('totalSum'), t('_billing.payWayTotal')],
        isOrder: true,
        partner: { title: t('provider'), subValue: this.balanceText },
        takeLabel: t('goodsOrder'),
        printType: PrintType.purchaseOrder,
        billAgain: 'PurchaseOrderBillForm',
      }),
      listScreen: 'BillCenter',
      payload: { listScreen: { type: BillCenterItemType.purchageOrder } },
    };
  }
}
