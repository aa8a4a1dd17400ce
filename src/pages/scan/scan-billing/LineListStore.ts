/*
 * Sets up the bill behind a scanning page for a caller that hands in lines and has no form. `open`
 * chooses a profile by the side of the bill's kind, fills in customer, discount and price type,
 * and then hands over the lines. The methods that would load or send a bill do nothing here.
 */
import { injectable } from '@client/base/container/storeContainer';
import { BillType } from '@/billing/BillType';
import { type BillProfile, purchaseProfile, salesProfile, stockProfile } from '@/billing/billProfiles';
import type { LoadedBill } from '@/billing/billRecord';
import { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { sameValue } from '@/billing/items/billFormItem';
import { customerItem, discountItem } from '@/billing/items/itemMakers';
import { kindOf } from '@/billing/kinds/allKinds';
import type { BillKind } from '@/billing/kinds/defineKind';
import { purchaseKind } from '@/billing/kinds/purchase';
import { transferOutKind } from '@/billing/kinds/transferOut';
import type { BillLine } from '@/billing/lines/billLine';
import type { ScanBillingParams } from '@/billing/scan/ScanBillingParams';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';

/** The profiles by side. Some kinds state neither prices nor a right to see them. */
const profiles: Record<BillKind['side'], BillProfile> = {
  sale: salesProfile,
  purchase: { ...purchaseProfile, prices: 'purchase', moneyRight: purchaseKind.moneyRight },
  stock: { ...stockProfile, prices: 'transfer', moneyRight: transferOutKind.moneyRight },
};

/** The bill of a caller that has lines but no form. It is neither saved nor drafted. */
@injectable()
export class LineListStore extends CoreBillFormStore {
  /**
   * Kept from `open`, because the caller's `checkOrWrapFunc` is needed later, for each batch of
   * scanned lines.
   */
  private params: ScanBillingParams = {};

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
  }

  open(params: ScanBillingParams) {
    const { billType = BillType.Sale, dwxxId = '', isChgRestNum, isScanByGroup, skus = [] } = params;
    this.params = params;
    const kind = kindOf(billType);
    // A bill type without a known kind gets the sale profile. Where a kind states its own prices
    // or right, these win over the profile's in the call below.
    const profile = profiles[kind?.side ?? 'sale'];
    this.configure({
      ...profile,
      billType,
      prices: kind?.prices ?? profile.prices,
      moneyRight: kind?.moneyRight ?? profile.moneyRight,
      partnerKey: 'dwid',
    });
    this.isChgRestNum = Boolean(isChgRestNum);
    this.setScanByGroup(Boolean(isScanByGroup));
    this.setModel(null);
    this.updateFormItemPropsForKey('dwid', { paramValue: dwxxId });
    // Only a missing discount becomes 1; a discount of 0 is kept.
    this.updateFormItemPropsForKey('maindiscount', sameValue(params.maindiscount ?? 1));
    // The caller passes only the customer's id, so the name stays empty.
    this.saveCustomerItem({ id: String(dwxxId), name: '' });
    this.priceTypeSid = String(params.priceTypeSid ?? '');
    // Not awaited, so `open` may return before the lines are in place.
    void this.setSkus(skus, true);
  }

  async completeScannedLines(lines: readonly BillLine[]): Promise<void> {
    // One line at a time: the next waits for the caller's function to finish, and a rejection
    // leaves the remaining lines unprocessed.
    for (const line of lines) await this.params.checkOrWrapFunc?.(line);
  }

  holdsUnsavedInput(): boolean {
    // Nothing is saved or drafted here, so leaving has no input to warn about.
    return false;
  }

  protected buildItems() {
    return [customerItem(undefined), discountItem(undefined)];
  }

  protected async requestBill(): Promise<LoadedBill> {
    return {};
  }

  protected async sendBill() {}
}
