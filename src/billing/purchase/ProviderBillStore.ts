import { container } from '@client/base/container/storeContainer';
import { logFailure } from '@client/base/log/logFailure';
import { numberOf } from '@client/base/math/numberOf';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isIdSet } from '@client/base/util/isIdSet';
import type { BillRecord, BillSaveResult } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { action, runInAction } from 'mobx';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import type { BillPartner, LoadedBill } from '../billRecord';
import { CoreBillFormStore } from '../CoreBillFormStore';
import type { DraftRecord } from '../draft/draftRecord';
import { DISCOUNT_KEY } from '../items/billDiscount';
import { sameValue } from '../items/billFormItem';
import { balanceFields } from '../items/itemMakers';
import { isSpecialPriceSKU } from '../lines/billLine';
import { billWideDiscount } from '../money/pricing';

/**
 * The base of the forms that buy from a provider, or return goods to one: the provider, their discount and balance,
 * and purchase prices. A form adds its items, requests, menu and success page.
 */
export abstract class ProviderBillStore<
  Bill extends LoadedBill = BillRecord,
  Result = BillSaveResult,
> extends CoreBillFormStore<Bill, Result> {
  private readonly providerRequests = new LatestRequest();
  private readonly balanceRequests = new LatestRequest();
  /** Settles when the chosen provider's discount is known. */
  private providerRead: Promise<void> = Promise.resolve();

  get hasProvider(): boolean {
    return isIdSet(this.customerItemValue);
  }

  protected get canSeeBalance(): boolean {
    const { credit } = permissionMap.basicMessage.provider;
    return this.bizParamStore.isShowMoney() && this.hasRight(credit);
  }

  /** "Debt: 120", for the success page. Empty without a provider, and for users who may not see it. */
  get balanceText(): string {
    return this.partnerItem?.subTitle ?? '';
  }

  // Life cycle

  setup() {
    super.setup();
    this.forgetProviderRequests();
  }

  protected takeContent(draft: DraftRecord) {
    super.takeContent(draft);
    this.forgetProviderRequests();
    void this.loadCustomerInfo();
  }

  protected afterLoad(_bill: Bill) {
    void this.loadCustomerInfo();
  }

  /** The success page shows the balance with the saved bill. */
  protected afterSaved(_result: Result): Promise<void> | void {
    return this.loadCustomerInfo();
  }

  private forgetProviderRequests() {
    this.providerRequests.start();
    this.balanceRequests.start();
  }

  // The provider

  /** Puts a provider on the bill, or removes the provider. The lines keep their prices. Never rejects. */
  @action async chooseProvider(chosen: BillPartner | undefined): Promise<void> {
    const provider = isIdSet(chosen?.id) ? chosen : undefined;
    if (this.hasProvider) this.prices.noteFormerPartner();
    this.updateFormItemPropsForKey(this.partnerItem?.key, {
      value: provider?.name ?? '',
      paramValue: provider?.id ?? '',
      ...balanceFields(undefined),
    });
    // A list's balance may be stale, or another shop's.
    this.saveCustomerItem(provider && { ...provider, balance: undefined });
    const verifiedBills = Boolean(this.vertifyData.finpay_verifybillids);
    // The verified bills belong to the previous provider.
    if (verifiedBills) this.saveVertifyData(undefined);
    if (verifiedBills || this.isNewReturn) this.handleTotalSumToPayway();
    this.providerRead = this.readProvider(provider).catch(logFailure('readProvider'));
    await Promise.all([this.providerRead, this.loadCustomerInfo()]);
  }

  private async readProvider(provider: BillPartner | undefined) {
    const isNewest = this.providerRequests.start();
    const record = provider && (await this.customerDao.getCustomerWithID(provider.id));
    if (!record || !isNewest()) return;
    runInAction(
      () => this.customer && this.saveCustomerItem({ ...this.customer, discount: record.discount }),
    );
  }

  /** Gives the lines the chosen provider's discount, in the mode that takes discounts from partners. */
  async customerDidChanged(): Promise<void> {
    await this.providerRead;
    if (!this.bizParamStore.isCustomerDiscount()) return;
    const isAgreed = this.prices.startPartnerPrices();
    const discount = billWideDiscount(this.pricing);
    this.prices.reprice((line, { matModel }) => (isAgreed(line, matModel) ? undefined : { discount }), {
      refillPay: true,
    });
  }

  /** Shows the provider's balance under their item. A failure leaves it unknown. */
  async loadCustomerInfo(): Promise<void> {
    const isNewest = this.balanceRequests.start();
    if (!this.hasProvider || !this.canSeeBalance) return;
    const info = await container
      .resolve(PurchaseFlowApi)
      .fetchCustomerBalanceAndScore({ dwid: this.customerItemValue, shopid: this.usertStore.user?.invid })
      .catch(logFailure('loadCustomerInfo'));
    if (!info || !isNewest()) return;
    runInAction(() => {
      if (this.customer) this.saveCustomerItem({ ...this.customer, balance: info.balance });
      this.updateFormItemPropsForKey(this.partnerItem?.key, balanceFields(info.balance));
    });
  }

  // Prices

  /** In the bill-discount mode, a copied or parked bill has the discount that its lines share. New goods take it, too. */
  takeDiscountOfLines() {
    const discounts = this.skus
      .filter((line) => !isSpecialPriceSKU(line))
      .map(({ discount }) => numberOf(discount) || 1);
    if (!this.bizParamStore.isBillDiscount() || new Set(discounts).size !== 1) return;
    this.updateFormItemPropsForKey(DISCOUNT_KEY, sameValue(String(discounts[0])));
  }

  /** Applies the discount in force. The first argument is part of the interface of all forms, and has no effect here. */
  caculateGoodsPrice(_updatePayWays = false, keepDiscounts = false) {
    this.prices.takeDiscount(keepDiscounts ? 0 : billWideDiscount(this.pricing));
  }

  /** For lines that come with sale prices. Each SKU's own purchase price comes first, without a discount. */
  refreshPriceAsPurprice(): Promise<void> {
    return this.prices.takeListPrices();
  }
}
