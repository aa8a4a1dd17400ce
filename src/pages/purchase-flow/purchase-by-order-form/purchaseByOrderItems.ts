import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { PurchaseByOrderRecord } from '@client/contract/purchaseBills';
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
import { shelfItems } from '@/billing/shelf/ShelfMode';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** The form items of a purchase that receives an order, in display order. */
export function purchaseByOrderItems(
  order: PurchaseByOrderRecord | undefined,
  accounts: AccountBanksSvc,
): BillFormItem[] {
  const params = container.resolve(BizParamsStore);
  return [
    providerItem(order, { disabled: true, arrowHidden: true }),
    staffItem(order, { groupName: BillFormSectionType.basicPersonal }),
    ...shelfItems(),
    chargesItem({ key: 'flag', hidden: !params.isShowMoney() || !params.isSensitivePurprice() }),
    ...payWayItems(order, accounts),
    dateItem(order),
    shopItem(order, {
      title: i18n.t('purchaseReceivingShop'),
      groupName: BillFormSectionType.accessary,
      hidden: !params.userStore.isMultiShop,
    }),
    remarkItem(order),
  ];
}
