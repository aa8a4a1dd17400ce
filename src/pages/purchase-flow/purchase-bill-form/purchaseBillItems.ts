/*
 * Puts together the form items of a purchase bill, filled from the stored bill or, for a new one,
 * from undefined. The place in the array is the place on the form.
 */
import { container } from '@client/base/container/storeContainer';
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
  staffItem,
} from '@/billing/items/itemMakers';
import type { AccountBanksSvc } from '@/billing/money/AccountBanksSvc';
import { shelfItems } from '@/billing/shelf/ShelfMode';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { receivingShopItem } from '../receivingShopItem';

/** The form items of a purchase bill, in display order. */
export function purchaseBillItems(
  bill: PurchaseBillRecord | undefined,
  accounts: AccountBanksSvc,
): BillFormItem[] {
  const params = container.resolve(BizParamsStore);
  // Both settings are needed. If either is off, the discount is left out altogether, while the
  // charges item stays in the list, hidden, so code that looks it up still finds it.
  const seesPrices = params.isShowMoney() && params.isSensitivePurprice();
  return [
    providerItem(bill),
    staffItem(bill, { groupName: BillFormSectionType.basicPersonal }),
    ...shelfItems(),
    ...(seesPrices ? [discountItem(bill)] : []),
    chargesItem({ hidden: !seesPrices }),
    ...payWayItems(bill, accounts),
    dateItem(bill),
    receivingShopItem(bill, 'deliverInvid'),
    remarkItem(bill),
    filesItem(bill),
  ];
}
