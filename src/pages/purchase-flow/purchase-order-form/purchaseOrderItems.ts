/*
 * Builds a fresh array of form items from the order, the bank accounts, and the parameters and
 * rights held in the container. Nothing is kept between calls, so a changed right or parameter
 * shows once the array is built again. Charges and the shop stay in the array when the user may
 * not see them, with `hidden` set, so code that looks items up by key still finds them.
 */
import { container } from '@client/base/container/storeContainer';
import type { PurchaseOrderRecord } from '@client/contract/purchaseOrders';
import { type BillFormItem, BillFormSectionType } from '@/billing/items/billFormItem';
import {
  chargesItem,
  dateItem,
  filesItem,
  payWayItems,
  providerItem,
  remarkItem,
  shopItem,
  staffItem,
} from '@/billing/items/itemMakers';
import type { AccountBanksSvc } from '@/billing/money/AccountBanksSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { SensitiveStore } from '@/core/params/SensitiveStore';

/** The form items of a purchase order, in display order. */
export function purchaseOrderItems(
  order: PurchaseOrderRecord | undefined,
  accounts: AccountBanksSvc,
): BillFormItem[] {
  // Charges need both checks to pass: if either `isShowMoney` or `isSensitivePurprice` answers
  // false, the item is hidden.
  const params = container.resolve(BizParamsStore);
  const { accessary, basicPersonal } = BillFormSectionType;
  return [
    // A user who may not choose providers leaves that to another.
    providerItem(order, { isRequired: container.resolve(SensitiveStore).is_styleproviderid }),
    staffItem(order, { key: 'respopid', groupName: basicPersonal }),
    chargesItem({ key: 'specialGoods', hidden: !params.isShowMoney() || !params.isSensitivePurprice() }),
    ...payWayItems(order, accounts),
    dateItem(order),
    shopItem(order, { groupName: accessary, hidden: !params.userStore.hasShopChoice }),
    remarkItem(order, { key: 'rem' }),
    filesItem(order),
  ];
}
