import type { BillType } from '../BillType';
import { type BillPartner, fieldText } from '../billRecord';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type { ItemRefusal } from '../items/BillItems';
import type { BillFormItem } from '../items/billFormItem';
import type { BillLine } from '../lines/billLine';
import type { ChargeItem } from '../lines/chargeLines';
import type { SumGroups } from '../money/bottomSums';
import type { VertifyData } from '../money/payFill';
import { PayKey } from '../money/payWays';
import type { EarlierPaymentForm } from '../widgets/pay/EarlierPayments';

/** What a bill form hands to the settlement page. The form stays the owner of all bill data. */
export interface BillSettlementParams {
  billType: BillType;
  /** The form's own record of the customer or provider. The page adds a missing balance to it. */
  customer?: BillPartner;
  /**
   * The stored bill that the next save edits. It cannot verify itself. A new bill has one after a save whose response was
   * lost.
   */
  getBillId(): string | undefined;
  /**
   * The order whose goods the bill delivers or receives. The page names its deposit, and other credit of the partner, while
   * the bill does not use it.
   */
  orderId?: string;
  /** Observable, and changed in place by the form. */
  payItems: readonly BillFormItem[];
  /** What the bill has received before. Default: nothing. */
  earlier?: EarlierPaymentForm;
  /** The stored-value item, shown after the pay ways. */
  balancePayItem?: BillFormItem;
  vertifyData?: VertifyData;
  /** What other bills have offset on the bill being edited. It is not due again. */
  offsetByOthers?: number;
  /** The sums when the page opens. */
  bottomSumItems: SumGroups;
  bottomText?: string;

  /** Saves the bill behind a loading toast and opens the success page, or shows the failure. Never rejects. */
  save(): Promise<void>;
  /** Observable. */
  isSaving?(): boolean;
  /** True while `save` would only ask for the stored-value code, so the page has to stay. */
  disableCloseWhenSave?(): boolean;

  /** Takes a typed amount into a pay item, which may change another one. */
  completeHandler(key: string, fields: Pick<BillFormItem, 'value' | 'paramValue'>): ItemRefusal | undefined;
  onFormItemTitleClick(item: BillFormItem): void;
  /** For a pay item of type `choose`, whose amount is entered on a page of its own. */
  onFormItemValueClick?(item: BillFormItem): void;
  selectFormItemAccountAtIndex(item: BillFormItem, index: number): void;
  handleUnPay(): void;
  vertifyChange?(data: VertifyData): void;
  /** Observable. In a split view the form can change its verification while the page is open. */
  getVertifyData?(): VertifyData;
  getSumItems(): SumGroups;
  getBottomSumItems(): SumGroups;

  getSpecialSkus?(): BillLine[];
  onSpecialGoodsChange?(charges: ChargeItem[]): void;
  /** Called after the kinds of other charges were edited on their own page. */
  specialGoodsEditCompleteHandler?(): void;

  setVerifycode?(code: string): void;
  getUnpaySum?(): number;
  refreshBalancePayItem?(): void;
}

/** The parameters that every form passes, short of `save`. */
export function settlementParamsOf(store: CoreBillFormStore): Omit<BillSettlementParams, 'save'> {
  return {
    billType: store.billType,
    customer: store.customer,
    getBillId: () => store.id || fieldText(store.storedAttempt, 'pk') || undefined,
    payItems: store.payItems,
    earlier: store,
    vertifyData: store.vertifyData,
    offsetByOthers: store.offsetByOthers,
    bottomSumItems: store.bottomSumItems,
    isSaving: () => store.isSaving,
    completeHandler: (key, fields) => store.enterPayment(key, fields),
    onFormItemTitleClick(item) {
      if (item.key !== PayKey.agency) store.onClickPayWayFormItem(item);
    },
    selectFormItemAccountAtIndex: (item, index) => store.selectFormItemAccountAtIndex(item, index),
    handleUnPay: () => store.clearPayWaysMoney(),
    vertifyChange: (data) => store.saveVertifyData(data),
    getVertifyData: () => store.vertifyData,
    getSumItems: () => store.getSumItems(),
    getBottomSumItems: () => store.getBottomSumItems(),
    getSpecialSkus: () => store.getSpecialSkus(),
    onSpecialGoodsChange(charges) {
      store.setSpecialGoods(charges);
      store.handleTotalSumToPayway();
    },
  };
}
