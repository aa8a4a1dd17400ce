/*
 * Turns what sale orders still need from one provider into a new purchase order. requestBill
 * fetches the needs named by `params`, prices each line with the provider's discount and keeps the
 * needed quantity in originNum. The stock switch works from originNum and not from the current
 * quantity, so it can be turned on and off without losing the need. Saving sends just the lines
 * that have a quantity, and the success page can offer an export of the saved order.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import type { BillSaveResult } from '@client/contract/bills';
import type { OrderNeedParams, OrderNeedRecord } from '@client/contract/purchaseOrders';
import { action, makeObservable, observable } from 'mobx';
import { BillType } from '@/billing/BillType';
import { purchaseProfile } from '@/billing/billProfiles';
import type { LoadedBill } from '@/billing/billRecord';
import type { DraftRecord } from '@/billing/draft/draftRecord';
import { purchaseKind } from '@/billing/kinds/purchase';
import type { BillLine } from '@/billing/lines/billLine';
import { fromPlainLine } from '@/billing/lines/plainLine';
import { orderSums, type SumGroups } from '@/billing/money/bottomSums';
import { priceLine } from '@/billing/money/priceLine';
import { billWideDiscount } from '@/billing/money/pricing';
import { followingPurchaseRounding } from '@/billing/money/rounding';
import { ProviderBillStore } from '@/billing/purchase/ProviderBillStore';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { BillSuccessConfig, SuccessButton } from '@/billing/save/BillSuccessConfig';
import { billBody } from '@/billing/save/billBody';
import { successConfig } from '@/billing/save/successConfig';
import type { LeaveState } from '@/billing/screen/useLeaveGuard';
import { PurchaseFromSalesApi } from '@/core/api/PurchaseFromSalesApi';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { stockDeduction } from './calcDeductedSku';
import { orderFromSalesItems } from './orderFromSalesItems';

/**
 * The needs as requestBill returns them: the details are there even if the server sent none, and
 * they are already lines of the form.
 */
type Needs = LoadedBill & Pick<OrderNeedRecord, 'dwid' | 'invid'> & { details: BillLine[] };

interface NeedsDraft extends DraftRecord {
  deductInventory?: boolean;
}

/** The export templates of an order, by the system parameter "puremain_pdf_mode". */
const PDF_TARGETS: Partial<Record<string, string>> = { 0: '14437', 1: '144372', 2: '144373' };

/** A new purchase order for what sale orders need from one provider. */
@injectable()
export class PurchaseOrderBySaleOrderFormStore extends ProviderBillStore<Needs> {
  readonly api = container.resolve(PurchaseFromSalesApi);
  /** Which sale orders to buy for, and from whom. Set it before `loadForm`. */
  params?: OrderNeedParams;
  /** Goods in stock are not ordered. */
  @observable deductInventory = false;

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    // MobX needs this call in the class that declares the decorators. Without it, a change of
    // deductInventory would not redraw the switch.
    makeObservable(this);
    // The purchase profile is spread first, so that the entries after it win.
    this.configure({
      ...purchaseProfile,
      billType: BillType.PurchaseOrderByPurchase,
      prices: 'purchase',
      moneyRight: purchaseKind.moneyRight,
      title: i18n.t('purchaseBySalesOrder'),
      staffKey: 'respopid',
      chargesKey: 'flag',
      keepsPayments: true,
      keepsInput: true,
      rounding: followingPurchaseRounding,
    });
  }

  getAutoBackEnable(): LeaveState {
    // Before the form model exists there is nothing to lose. Afterwards the user can leave freely
    // as long as the form's hash still equals the stored one.
    const canBack = !this.formModel || this.getFormHash() === this.formHash;
    return { canBack, title: i18n.t('leaveUnsavedBill'), isCreate: false };
  }

  // Loading

  protected buildItems(needs?: Needs) {
    return orderFromSalesItems(needs, this.accountBanksSvc);
  }

  /**
   * Uses the purchase order service, since an order that has been saved is no longer a need of
   * sale orders.
   */
  requestStored(pk: string) {
    return container.resolve(PurchaseOrderApi).fetchPurchaseOrderForm({ jsonparam: { pk } });
  }

  protected async requestBill(): Promise<Needs> {
    // Fails before the server is asked, instead of requesting needs without a provider.
    if (!this.params) throw new Error('The sale orders to buy for are not set');
    const needs = await this.api.fetchPurchaseBillByOrderForm({ doc_sign: 1, jsonparam: this.params });
    // Missing details count as an empty list, so the form opens without lines. Lines with nothing
    // left to order are dropped here. The quantity can be text, and numberOf makes "0" equal to 0.
    const details = (needs.details ?? []).filter(({ num }) => numberOf(num) !== 0);
    const provider = await this.customerDao.getCustomerWithID(needs.dwid);
    // The discount belongs to the provider, so the provider's record has to be read before the
    // lines can be priced.
    const discount = billWideDiscount({ customer: provider });
    return {
      ...needs,
      details: details.map((line) => {
        // Splits at the first comma only: "A1,Coat, long" gives the code "A1" and the name "Coat,
        // long". The group in the pattern keeps the rest in the result. Without a comma the name
        // is undefined.
        const [code, name] = (line.show_styleid ?? '').split(/,(.*)/);
        // originNum holds the need as it was loaded, whatever is entered in num later.
        // recalcNumByInventory depends on it.
        const plain = { ...fromPlainLine(line, { code, name }), originNum: line.num };
        return priceLine(plain, this.sysSetting, discount);
      }),
    };
  }

  /**
   * The switch is stored along with the lines, because the quantities alone do not tell whether
   * the stock was deducted.
   */
  buildDraft(): NeedsDraft {
    return { ...super.buildDraft(), deductInventory: this.deductInventory };
  }

  /**
   * Sets the switch directly and not through setDeductInventory, which would recalculate and so
   * overwrite the quantities that the draft has just restored. A draft without the field counts as
   * switched off.
   */
  protected takeContent(draft: NeedsDraft) {
    super.takeContent(draft);
    this.deductInventory = Boolean(draft.deductInventory);
  }

  /** A new order is rounded by the account's settings, although its lines come from the server. */
  updateServerRound() {}

  // Stock

  @action setDeductInventory(isDeducted: boolean) {
    // Must be set first, since the recalculation reads the switch from this store.
    this.deductInventory = isDeducted;
    this.recalcNumByInventory();
  }

  /** Replaces the quantities that were entered. */
  recalcNumByInventory() {
    // Made anew for each run, because the function remembers how much stock earlier lines have
    // used. With 12 pieces in stock and two lines of one SKU that need 10 and 5, the first gets 0
    // and leaves 2, so the second gets 3.
    const deduct = stockDeduction(this);
    this.updateLines((line) => {
      const quantity = deduct(line);
      // Uses the quantity just worked out, not the old one on the line: 3 pieces at 40 give 120.
      // Decimal arithmetic avoids binary fractions, with which 0.1 * 3 would not be exactly 0.3.
      const total = numberUtil.toFixed(decimalMath.times(line.realprice, quantity.num), 2);
      return { ...line, ...quantity, total };
    });
  }

  // Saving

  /** The lines to send. */
  get orderedLines(): BillLine[] {
    // Read both by the check before saving and by the request body, so the two agree on what is
    // ordered. A line of zero pieces stays on the form and can still be given a quantity.
    return this.skuDetails.filter(({ num }) => numberOf(num) !== 0);
  }

  get bottomSumItems(): SumGroups {
    return orderSums(this, {
      showMoney: this.bizParamStore.isShowMoney(),
      moneyRight: this.hasMoneyRight,
      byGroup: this.useByGroup && this.isOnlyGroupSalegoods,
      isPurchase: true,
    });
  }

  /**
   * Later entries win: the user's shop and roundoffNew give way to fields of the same name in the
   * bill's body, and `extra` has the last word.
   */
  protected sendBill(extra: SaveExtra) {
    return this.api.savePurchaseBillByOrderForm({
      jsonparam: {
        invid: this.usertStore.user?.invid,
        roundoffNew: '1',
        ...billBody(this, { loadedAs: 'billid', lines: this.orderedLines }),
        ...extra,
      },
    });
  }

  getSuccessConfig(result: BillSaveResult): BillSuccessConfig {
    const { t } = i18n;
    const config = successConfig(this, result, {
      title: t('someOneSuccess', { name: t('goodsOrder') }),
      amountTitles: [t('totalSum'), t('_billing.payWayTotal')],
      isOrder: true,
      partner: { title: t('supplier') },
      takeLabel: t('goodsOrder'),
      billAgain: 'PurchaseOrderBillForm',
    });
    // The export button goes before the ones that successConfig has made. The list screen and its
    // payload follow the spread, so they replace whatever the common configuration holds under
    // these names.
    return {
      ...config,
      bottomItems: [...this.exportButtons(result), ...(config.bottomItems ?? [])],
      listScreen: 'BillCenter',
      payload: { listScreen: { type: BillCenterItemType.purchageOrder } },
    };
  }

  /** None where the business has chosen no template. */
  private exportButtons({ pk }: BillSaveResult): SuccessButton[] {
    // Keys of an object are text, so the parameter value "1" finds the entry written as 1 and
    // gives "144372". A mode that is not in the table finds nothing.
    const target = PDF_TARGETS[this.bizParamStore.value('puremain_pdf_mode') ?? ''];
    // The export names the order by its pk, so a result without one gets no button either.
    if (!target || !pk) return [];
    const { title } = this;
    return [
      {
        type: 'exportPdf',
        title: i18n.t('exportAsPdf'),
        payload: {
          target,
          title,
          excelTitle: title,
          exportPdf: 1,
          sessionid: this.usertStore.user?.sessionid,
          puremainid: pk,
        },
      },
    ];
  }
}
