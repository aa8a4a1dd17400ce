/*
 * Builds the list of fields that a sales bill shows, from the bill, the account's parameters and
 * the caller's flag for restocked returns. A saved bill, meaning one that exists and is not
 * pending, locks the shop and reveals the waybill number. The clerk locks are worked out first, in
 * a function that can also be called by itself, and go to the two clerk items.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { LabelTypeEnum } from '@client/contract/colorTags';
import type { SaleBillRecord } from '@client/contract/saleBills';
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
  textItem,
} from '@/billing/items/itemMakers';
import type { AccountBanksSvc } from '@/billing/money/AccountBanksSvc';
import { addressItem, salesPayItems, tagsItem } from '@/billing/sales/salesItems';
import { isPendingBill } from '@/billing/screen/billMenu';
import { BizParamsStore } from '@/core/params/BizParamsStore';

const params = () => container.resolve(BizParamsStore);

/** A clerk field is locked by the bill itself, or on a saved bill by the account's rule. */
export function getDeliverDisabledState(bill?: SaleBillRecord) {
  const mayEdit = params().canEditSaleDeliver(bill !== undefined && !isPendingBill(bill));
  // Either reason is enough: isread '1' locks the field even if the account may edit, and without
  // that right the bill's own status no longer matters.
  const isLocked = (key: string) => !mayEdit || bill?.formFieldStatus?.[key]?.isread === '1';
  return { deliverDisabled: isLocked('deliver'), deliver2Disabled: isLocked('deliver2') };
}

/** The form items of a sales bill, in display order. */
export function saleBillItems(
  bill: SaleBillRecord | undefined,
  accounts: AccountBanksSvc,
  { isReturnRestocked }: { isReturnRestocked: boolean },
): BillFormItem[] {
  const { accessary, basicPersonal } = BillFormSectionType;
  const { deliverDisabled, deliver2Disabled } = getDeliverDisabledState(bill);
  const isSaved = bill !== undefined && !isPendingBill(bill);
  // A restocked return shows the shop whatever the parameter says. If neither applies, the item is
  // left out of the list, not merely hidden.
  const choosesShop = params().isOn('sales_remote_deliver_mode') || isReturnRestocked;
  // The second clerk, the waybill number and the charges stay in the list when they are hidden.
  // The second clerk appears only on a bill that already has one.
  return [
    customerItem(bill),
    staffItem(bill, { groupName: basicPersonal, disabled: deliverDisabled }),
    discountItem(bill),
    chargesItem({ hidden: !params().isShowMoney() }),
    ...salesPayItems(bill, accounts, { withAgency: true }),
    dateItem(bill),
    ...(choosesShop
      ? [
          shopItem(bill, {
            title: i18n.t(isReturnRestocked ? 'shop' : 'deliveringShop'),
            groupName: accessary,
            disabled: isSaved,
          }),
        ]
      : []),
    choiceItem(bill, {
      key: 'deliver2',
      title: `${i18n.t('clerk')} 2`,
      groupName: accessary,
      hidden: !isIdSet(bill?.deliver2),
      disabled: deliver2Disabled,
    }),
    addressItem(bill),
    textItem(bill, {
      key: 'logistics',
      source: 'logis_billno',
      placeholder: i18n.t('bookShipment'),
      title: i18n.t('saleWaybillNo'),
      type: BillFormItemType.choose,
      groupName: accessary,
      hidden: !isSaved,
    }),
    tagsItem(bill, LabelTypeEnum.saleInOweMode),
    remarkItem(bill),
    filesItem(bill),
  ];
}
