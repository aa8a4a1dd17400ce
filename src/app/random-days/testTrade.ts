import { container } from '@client/base/container/storeContainer';
import { BillType } from '@/billing/BillType';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { sameValue } from '@/billing/items/billFormItem';
import { isOtherCharge } from '@/billing/lines/billLine';
import { PayKey } from '@/billing/money/payWays';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import type { Navigation } from '@/core/navigation/Navigation';
import { billButtons } from '@/pages/bill-detail-view/detail/billButtons';
import { NewBillDetailStore } from '@/pages/bill-detail-view/detail/NewBillDetailStore';
import { pageActions } from '@/pages/bill-detail-view/detail/pageActions';
import { CollectionRecordStore } from '@/pages/bill-settlement/collection/CollectionRecordStore';
import type { CollectPaymentParams } from '@/pages/bill-settlement/collection/CollectPaymentParams';
import { CollectPaymentStore } from '@/pages/bill-settlement/collection/CollectPaymentStore';
import { VertifyNewListStore } from '@/pages/bill-settlement/collection/VertifyNewListStore';
import { BillVertifyListStore } from '@/pages/bill-settlement/verification/BillVertifyListStore';
import { RechargeBillEditStore } from '@/pages/mine/finance/top-ups/RechargeBillEditStore';
import type { DocumentKind } from './testLedger';

// For tests: the client's forms and pages, used through their stores as a user would. Amounts are in cents.

export const money = (cents: number) => String(cents / 100);
export const centsOf = (amount: unknown) =>
  Math.round(Number(String(amount ?? 0).replace(/[^\d.-]/g, '')) * 100) || 0;

/** Opens a form for the document `id`, or for a new one, and leaves no draft behind. */
export async function withForm(
  form: CoreBillFormStore,
  id: string,
  use: () => Promise<unknown>,
): Promise<void> {
  form.setID(id);
  if (id) await form.loadForm();
  else form.setModel(null);
  await use();
  form.draft.cancelTimer();
  form.forceCleanCache();
}

/** Chooses the documents to offset in the list of the open ones. */
export async function offset(form: CoreBillFormStore, ids: readonly string[]): Promise<void> {
  const list = container.resolve(BillVertifyListStore);
  const { customerItemValue: dwid, billType, isEdit, id } = form;
  list.setRouteParam({ dwid, billId: isEdit ? id : undefined, billType, defaultCheckedIds: ids });
  form.saveVertifyData(await list.getVertifyData());
}

/** Sets the discount of the whole bill. */
export function discountBill(form: CoreBillFormStore, discount: number) {
  form.updateFormItemPropsForKey('maindiscount', sameValue(discount));
  form.prices.applyDiscount();
  form.handleTotalSumToPayway();
}

/** Adds a charge that is no goods, or takes one off the total. */
export function chargeFreight(form: CoreBillFormStore, amount: number) {
  const [value, negative] = [money(Math.abs(amount)), amount < 0 ? '1' : '0'];
  form.setSpecialGoods([{ id: '901', name: 'Freight', value, negative }]);
}

/** Adds a returned line for each line. */
export function returnGoods(form: CoreBillFormStore) {
  const returned = form.getCopySaleData('SaleBillForm', true).filter((line) => !isOtherCharge(line));
  void form.setSkus([...form.skus, ...returned]);
  form.handleTotalSumToPayway();
}

/** What a tap on Cash fills in. */
export function tapOnCash(form: CoreBillFormStore): number {
  form.clearPayWaysMoney();
  form.onClickPayWayFormItem(form.fromItemsMap.get(PayKey.cash)!);
  return centsOf(form.paywayTotal);
}

export function payInCash(form: CoreBillFormStore, amount: number) {
  form.clearPayWaysMoney();
  form.updateFormItemPropsForKey(PayKey.cash, sameValue(amount && money(amount)));
}

const billTypes: Partial<Record<DocumentKind, BillType>> = {
  sale: BillType.Sale,
  order: BillType.SaleOrder,
  purchase: BillType.Purchase,
  purchaseOrder: BillType.PurchaseOrder,
};

export async function openDocument({ id, kind }: { id: string; kind: DocumentKind }) {
  const page = container.resolve(NewBillDetailStore);
  page.setBill(id, billTypes[kind]);
  await page.load();
  return page;
}

/** Voids a document on its page. */
export async function voidDocument({ id, kind }: { id: string; kind: DocumentKind }): Promise<void> {
  if (kind === 'payment') return container.resolve(CollectionRecordStore).disable(id);
  if (kind === 'topUp') {
    const page = container.resolve(RechargeBillEditStore);
    await page.setID(id);
    return page.disableBill();
  }
  return (await openDocument({ id, kind })).disableBill();
}

/** The page on which a payment is entered. */
export class PaymentPage {
  private readonly store = container.resolve(CollectPaymentStore);

  constructor(params: CollectPaymentParams) {
    this.store.setRouteParams(params);
  }

  /**
   * Presses "Payment" or "Refund" on a document's page. Without the button there is no payment page, nor for a deposit
   * that is kept for an unpaid bill.
   */
  static of(page: NewBillDetailStore): PaymentPage | undefined {
    if (!billButtons(page, ['settle']).length) return undefined;
    const open = jest.spyOn(masterNavigator, 'push').mockImplementation(() => {});
    const navigation = { push() {} } as unknown as Navigation;
    pageActions(page, { navigation, reload: async () => {} }).settle();
    const [, params] = (open.mock.lastCall ?? []) as unknown as [string?, CollectPaymentParams?];
    open.mockRestore();
    return params && new PaymentPage(params);
  }

  /** Chooses a customer's documents, as the button on the customer's page does. */
  static async for(customer: { id: string; name: string }, ids: readonly string[]): Promise<PaymentPage> {
    const list = container.resolve(VertifyNewListStore);
    list.setRouteParam({ dwid: customer.id, defaultCheckedIds: ids });
    return new PaymentPage({ customer, vertifyData: await list.getVertifyData(), isFromBill: false });
  }

  /** What a tap on a pay way fills in; negative for a refund. */
  tap(way: string = PayKey.cash): number {
    this.store.clearPayWaysMoney();
    this.store.onClickPayWayFormItem(this.store.payItems.find(({ key }) => key === way)!);
    return centsOf(this.store.payTotal);
  }

  /** Types an amount without its sign. */
  type(way: string, amount: number) {
    this.store.clearPayWaysMoney();
    this.store.setAmount(way, money(Math.abs(amount)));
  }

  /** Collects less than what is due, or pays back less. */
  letOff(amount: number) {
    expect(this.store.setChargeMoney(money(Math.abs(amount)))).toBe(true);
  }

  async save(): Promise<void> {
    await this.store.save();
  }
}
