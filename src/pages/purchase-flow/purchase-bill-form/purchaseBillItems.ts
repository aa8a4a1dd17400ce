import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { PurchaseBillRecord } from '@client/contract/purchaseBills';
import { type BillFormItem, BillFormSectionType } from '@/billing/items/billFormItem';
import {
  chargesItem,
  dateItem,
  discountItem,
  filesItem,
  payWayItems,
  providerItem,
  remarkItem,
  shopItem,
  staffItem,
} from '@/billing/items/itemMakers';
import type { AccountBanksSvc } from '@/billing/money/AccountBanksSvc';
import { shelfItems } from '@/billing/shelf/ShelfMode';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** The form items of a purchase bill, in display order. */
export function purchaseBillItems(
  bill: PurchaseBillRecord | undefined,
  accounts: AccountBanksSvc,
): BillFormItem[] {
  const params = container.resolve(BizParamsStore);
  const seesPrices = params.isShowMoney() && params.isSensitivePurprice();
  const { accessary, basicPersonal } = BillFormSectionType;
  return [
    providerItem(bill),
    staffItem(bill, { groupName: basicPersonal }),
    ...shelfItems(),
    ...(seesPrices ? [discountItem(bill)] : []),
    chargesItem({ hidden: !seesPrices }),
    ...payWayItems(bill, accounts),
    dateItem(bill),
    shopItem(bill, {
      key: 'deliverInvid',
      title: i18n.t('purchaseReceivingShop'),
      groupName: accessary,
      hidden: !params.userStore.isMultiShop,
    }),
    remarkItem(bill),
    filesItem(bill),
  ];
}
