import { i18n } from '@client/base/i18n/i18n';
import type { ManualPicking } from '@client/contract/pickingBills';
import type { PickingBillType } from '@client/contract/warehouse';
import { purchaseProfile } from '@/billing/billProfiles';
import type { LoadedBill } from '@/billing/billRecord';
import { type BillFormItem, BillFormItemType, BillFormSectionType } from '@/billing/items/billFormItem';
import { remarkItem } from '@/billing/items/itemMakers';
import type { BillKind } from '@/billing/kinds/defineKind';
import { purchaseKind } from '@/billing/kinds/purchase';
import { withCodes } from '@/billing/lines/lineCodes';
import { fromPlainLine } from '@/billing/lines/plainLine';
import type { SumGroups } from '@/billing/money/bottomSums';
import { ProviderBillStore } from '@/billing/purchase/ProviderBillStore';
import { type BodyOptions, billBody } from '@/billing/save/billBody';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { PickingApi } from '../picking/PickingApi';

export interface SavedPicking {
  version?: string;
}

/** The base of the forms on which the warehouse enters goods to pick, or goods that come back. */
export abstract class ManualPickingStore extends ProviderBillStore<LoadedBill, SavedPicking> {
  /** What a press on each of the form's items does. */
  abstract readonly pickers: BillFormConfig['pickers'];

  protected configureAs({ type, title }: BillKind, partnerKey?: string) {
    this.configure({
      ...purchaseProfile,
      billType: type,
      prices: 'purchase',
      moneyRight: purchaseKind.moneyRight,
      title: title && i18n.t(title),
      partnerKey,
      // Nothing is paid with these bills, so no pay item follows the total.
      keepsPayments: true,
      keepsCodes: true,
    });
  }

  /** Only the payments of a saved bill can be changed. */
  get showsPayments(): boolean {
    return this.payItems.length > 0 && this.hasMoneyRight && this.isEdit && !this.isFromPending;
  }

  /** Notes can be entered on lines only where they are saved. Prices are never. */
  readonly savesLineNotes: boolean = false;

  get confirmTitle(): string {
    return i18n.t('save');
  }

  /** Intended: on some forms the button of a new bill names the settlement, although it saves the bill. */
  protected get settlementTitle(): string {
    const saves = !this.hasMoneyRight || (this.isEdit && !this.isFromPending);
    return i18n.t(saves ? 'save' : '_billing._billingButton.settle');
  }

  /** Asks before saving what the user may not have meant. */
  confirmSave(): boolean | Promise<boolean> {
    return true;
  }

  get savedText(): string {
    return i18n.t('saved');
  }

  get bottomSumItems(): SumGroups {
    const groups = super.bottomSumItems;
    return this.showsPayments ? groups : groups.slice(0, 2);
  }

  protected ownRemarkItem(bill?: LoadedBill): BillFormItem {
    const groupName = BillFormSectionType.basic;
    return remarkItem(bill, { type: BillFormItemType.input, multiline: true, needCopy: true, groupName });
  }

  /** A picking bill has no prices, so its lines take the purchase prices. */
  protected async requestBill(id: string): Promise<LoadedBill> {
    const { data } = await PickingApi.pickingBillDetail({ id });
    const bill = {
      pk: id,
      billno: data?.billNo,
      remark: data?.remark,
      receiverId: data?.bizOwnerId,
      show_receiverId: data?.bizOwnerName,
      shopId: data?.invId,
      show_shopId: data?.invName,
      details: data?.details?.map((line) => ({
        ...fromPlainLine(
          { ...line, num: line.planNum, rem: line.remark, show_colorid: line.color, show_sizeid: line.size },
          { code: line.styleCode, name: line.styleName },
        ),
        uniCodes: line.uniCode,
      })),
    };
    return bill;
  }

  protected afterLoad(bill: LoadedBill) {
    super.afterLoad(bill);
    void this.prices.takeListPrices();
  }

  /** The body of a picking bill. Throws a message for the user if something is missing. */
  protected pickingBody(billType: PickingBillType, options?: BodyOptions): ManualPicking {
    const { action, pk, details, ...body } = billBody(this, {
      accountsAtZero: false,
      mapLine: withCodes,
      ...options,
    });
    if (!this.skus.length) throw new Error(i18n.t('addWarehouseGoodsFirst'));
    return {
      ...body,
      billType: String(billType),
      ...(pk && { action, pk }),
      items: details.map((line) => ({
        planNum: line.num,
        styleId: line.mat_propdres_styleid,
        colorId: line.mat_propdres_colorid,
        sizeId: line.mat_propdres_sizeid,
        uniCodes: line.uniCodes,
      })),
    };
  }
}
