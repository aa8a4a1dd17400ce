/*
 * Puts together the rows of the form for receiving an order, filled from the order where the maker
 * takes it. The order may still be undefined, so the list can be built before it has loaded.
 */
import { container } from '@client/base/container/storeContainer';
import type { PurchaseByOrderRecord } from '@client/contract/purchaseBills';
import { type BillFormItem, BillFormSectionType } from '@/billing/items/billFormItem';
import {
  chargesItem,
  dateItem,
  payWayItems,
  providerItem,
  remarkItem,
  staffItem,
} from '@/billing/items/itemMakers';
import type { AccountBanksSvc } from '@/billing/money/AccountBanksSvc';
import { shelfItems } from '@/billing/shelf/ShelfMode';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { receivingShopItem } from '../receivingShopItem';

/** The form items of a purchase that receives an order, in display order. */
export function purchaseByOrderItems(
  order: PurchaseByOrderRecord | undefined,
  accounts: AccountBanksSvc,
): BillFormItem[] {
  // The charges row needs both permissions: it is hidden as soon as `isShowMoney()` or
  // `isSensitivePurprice()` is false.
  const params = container.resolve(BizParamsStore);
  // The provider is fixed by the order, so its row is disabled and has no arrow.
  return [
    providerItem(order, { disabled: true, arrowHidden: true }),
    staffItem(order, { groupName: BillFormSectionType.basicPersonal }),
    ...shelfItems(),
    chargesItem({ key: 'flag', hidden: !params.isShowMoney() || !params.isSensitivePurprice() }),
    ...payWayItems(order, accounts),
    dateItem(order),
    receivingShopItem(order, 'invid'),
    remarkItem(order),
  ];
}
