/*
 * Builds the items of the form from a loaded order, or from nothing for a new one. Shared makers
 * produce the single items, while the business parameters and the state of the order decide here
 * which of them appear or can be changed. The form's pickers are found by the item keys, so a key
 * changed here has to change there too.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { LabelTypeEnum } from '@client/contract/colorTags';
import type { SaleOrderRecord } from '@client/contract/saleOrders';
import type { DictEntry } from '@client/contract/session';
import { type BillFormItem, BillFormItemType, BillFormSectionType } from '@/billing/items/billFormItem';
import {
  chargesItem,
  choiceItem,
  customerItem,
  dateItem,
  discountItem,
  filesItem,
  remarkItem,
  shopItem,
  staffItem,
} from '@/billing/items/itemMakers';
import type { AccountBanksSvc } from '@/billing/money/AccountBanksSvc';
import { addressItem, salesPayItems, tagsItem } from '@/billing/sales/salesItems';
import { isPendingBill } from '@/billing/screen/billMenu';
import { optionId } from '@/components/form-edit/formItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** The form items of a sale order, in display order. */
export function saleOrderItems(
  order: SaleOrderRecord | undefined,
  accounts: AccountBanksSvc,
  orderTypes: readonly DictEntry[],
): BillFormItem[] {
  const params = container.resolve(BizParamsStore);
  const { accessary, basicPersonal } = BillFormSectionType;
  // A held order does not count as saved, so its delivering shop can still be chosen; after a real
  // save that item is disabled.
  const isSaved = order !== undefined && !isPendingBill(order);
  const choosesShop = params.isOn('sales_remote_deliver_mode');
  // With the shop parameter off, the shop item is left out of the array, whereas the charges and
  // the order type stay in it and are only hidden. An order that already has a type shows it even
  // when the parameter for several types is off. A type id missing from the dictionary gives an
  // empty text.
  return [
    customerItem(order, { key: 'clientid' }),
    staffItem(order, { key: 'sellerid', groupName: basicPersonal }),
    discountItem(order),
    chargesItem({ key: 'specialGoods', hidden: !params.isShowMoney() }),
    ...salesPayItems(order, accounts),
    dateItem(order),
    ...(choosesShop
      ? [shopItem(order, { title: i18n.t('deliveringShop'), groupName: accessary, disabled: isSaved })]
      : []),
    choiceItem(order, {
      key: 'orderType',
      title: i18n.t('orderType'),
      type: BillFormItemType.diy,
      groupName: accessary,
      value: orderTypes.find((type) => sameId(optionId(type), order?.orderType))?.name ?? '',
      hidden: !params.isMultiOrderType() && !isIdSet(order?.orderType),
    }),
    addressItem(order),
    tagsItem(order, LabelTypeEnum.saleOrder),
    remarkItem(order),
    filesItem(order),
  ];
}
