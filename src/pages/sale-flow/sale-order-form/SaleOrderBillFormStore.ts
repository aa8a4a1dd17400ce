/*
 * Holds one sale order while its form is open and adds to the shared customer bill what is
 * particular to orders. A loaded order comes in through `requestBill`, its lines are converted by
 * `toLine`, and `sendBill` builds the request from the store's current state. The items, the menu
 * and the sums are worked out by functions that receive the order or the store, so the rules for
 * them stand there and not here.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import type { BillSaveResult } from '@client/contract/bills';
import { LabelTypeEnum } from '@client/contract/colorTags';
import { PrintType } from '@client/contract/printTypes';
import type { SaleOrderRecord } from '@client/contract/saleOrders';
import type { DictEntry } from '@client/contract/session';
import { saleOrderProfile } from '@/billing/billProfiles';
import type { BottomButton, MenuEntry } from '@/billing/CoreBillFormStore';
import type { Amount, BillLine } from '@/billing/lines/billLine';
import { orderSums, type SumGroups } from '@/billing/money/bottomSums';
import { billWideDiscount } from '@/billing/money/pricing';
import { CustomerBillStore } from '@/billing/sales/CustomerBillStore';
import { withTags } from '@/billing/sales/salesItems';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { billBody } from '@/billing/save/billBody';
import { successConfig } from '@/billing/save/successConfig';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { saleOrderItems } from './saleOrderItems';
import { saleOrderMenu } from './saleOrderMenu';

@injectable()
export class SaleOrderBillFormStore extends CustomerBillStore<SaleOrderRecord> {
  readonly orderApi = container.resolve(SaleOrderFlowApi);

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configure({
      ...saleOrderProfile,
      title: i18n.t('_billing.saleOrderBill'),
    });
  }

  setup() {
    // Set before the base setup, so that the setup already finds the flag.
    this.isChgRestNum = true;
    super.setup();
  }

  get savedBill() {
    // An order has its number in `orderno`; it is passed on as `billNo` beside the fields of the
    // base class.
    return { ...super.savedBill, billNo: this.getModel().orderno };
  }

  getOrderTypesDict(): DictEntry[] {
    // Without a dictionary of order types the list is empty, so callers need no check of their
    // own.
    return this.usertStore.basicDictModel.dict_orderType ?? [];
  }

  protected buildItems(order?: SaleOrderRecord) {
    return saleOrderItems(order, this.accountBanksSvc, this.getOrderTypesDict());
  }

  protected async requestBill(pk: string) {
    const order = await this.orderApi.fetchSaleOrderForm({ doc_sign: 1, jsonparam: { pk } });
    return withTags(order, LabelTypeEnum.saleOrder);
  }

  protected requestBillSilently(pk: string) {
    // Unlike `requestBill`, the silent load returns the order without passing it through
    // `withTags`.
    return this.orderApi.fetchSaleOrderFormSilently({ doc_sign: 1, jsonparam: { pk } });
  }

  /**
   * The server writes `restnum`, the lines of the form `restNum`. The field is taken out before
   * the base conversion and put back under the other spelling; a server line without it gets
   * `undefined`.
   */
  protected toLine({ restnum, ...serverLine }: BillLine & { restnum?: Amount }): BillLine {
    return { ...super.toLine(serverLine), restNum: restnum };
  }

  /** Lines enter without a second-sale mark; the check then sets it. */
  setSkus(lines: readonly BillLine[], skipQuickBill?: boolean, updateUnits?: boolean): Promise<void> {
    // The lines are copied, so the caller's objects keep the mark they came with.
    const unmarked = lines.map((line) => ({ ...line, repFlag: '0' }));
    return super.setSkus(unmarked, skipQuickBill, updateUnits);
  }

  caculateGoodsPrice(forceBillDiscount = false, keepDiscounts = false) {
    // `keepDiscounts` wins over `forceBillDiscount`: with it 0 is handed on, and the discount of
    // the whole bill is not even worked out.
    this.prices.takeDiscount(keepDiscounts ? 0 : billWideDiscount(this.pricing, forceBillDiscount));
  }

  get navRightItems(): MenuEntry[] {
    return saleOrderMenu(this);
  }

  get bottomSumItems(): SumGroups {
    // Both conditions must hold, so a warehouse sees no money even if the user's role allows it.
    const showMoney = this.bizParamStore.isShowMoney() && !this.appStore.isWms;
    return orderSums(this, { showMoney, byGroup: this.useByGroup });
  }

  get bottomBtnItems(): BottomButton[] {
    // The hold button is taken from the menu and so depends on the same right and order state as
    // there. If the menu lacks it, only the shared buttons remain.
    return [...this.navRightItems.filter(({ key }) => key === 'pending'), ...super.bottomBtnItems];
  }

  /**
   * Later keys win: shop and price type replace those of the shared body, and `extra` can replace
   * both. The shop is the first id that is set, the stored bill's before the user's. An order of
   * shop 2 therefore stays with shop 2 when a user of shop 1 edits it.
   */
  protected sendBill(extra: SaveExtra) {
    return this.orderApi.saveSaleOrderForm({
      jsonparam: {
        ...billBody(this),
        shopid: [this.storedBill?.shopid, this.usertStore.user?.invid].find(isIdSet),
        pricetype: this.priceTypeSid,
        ...extra,
      },
    });
  }

  getSuccessConfig(result: BillSaveResult): BillSuccessConfig {
    const { t } = i18n;
    return {
      ...successConfig(this, result, {
        title: t('someOneSuccess', { name: t('goodsOrder') }),
        amountTitles: [t('totalSum'), t('_billing.payWayTotal')],
        isOrder: true,
        partner: { title: t('customer') },
        takeLabel: t('goodsOrder'),
        printType: PrintType.SaleOrder,
        billAgain: 'SaleOrderBillForm',
      }),
      listScreen: 'BillCenter',
      payload: { listScreen: { type: BillCenterItemType.saleOrder } },
    };
  }
}
