/*
 * Lays out the rows of the order form from the loaded needs and the user's rights. The needs may
 * be undefined, so the rows can also be built before the bill has arrived.
 */
import { container } from '@client/base/container/storeContainer';
import type { OrderNeedRecord } from '@client/contract/purchaseOrders';
import { type BillFormItem, BillFormSectionType } from '@/billing/items/billFormItem';
import {
  chargesItem,
  dateItem,
  payWayItems,
  providerItem,
  remarkItem,
  shopItem,
  staffItem,
} from '@/billing/items/itemMakers';
import type { AccountBanksSvc } from '@/billing/money/AccountBanksSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** The form items of an order for sale orders, in display order. The goods decide on the provider. */
export function orderFromSalesItems(
  needs: Pick<OrderNeedRecord, 'dwid' | 'invid'> | undefined,
  accounts: AccountBanksSvc,
): BillFormItem[] {
  const params = container.resolve(BizParamsStore);
  const { accessary, basicPersonal } = BillFormSectionType;
  // Hidden rows are still part of the result and are merely marked. The charges need both the
  // right to money and the right to purchase prices, and the shop is shown to users who have a
  // choice of shops.
  return [
    providerItem(needs, { disabled: true, arrowHidden: true }),
    staffItem(undefined, { key: 'respopid', groupName: basicPersonal }),
    chargesItem({ key: 'flag', hidden: !params.isShowMoney() || !params.isSensitivePurprice() }),
    ...payWayItems(needs, accounts),
    dateItem(needs),
    shopItem(needs, { groupName: accessary, hidden: !params.userStore.hasShopChoice }),
    remarkItem(needs, { key: 'rem' }),
  ];
}
