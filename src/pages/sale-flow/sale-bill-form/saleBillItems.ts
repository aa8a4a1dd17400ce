import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { PayState } from '@client/contract/bills';
import type { SaleBillRecord } from '@client/contract/saleBills';
import { isPartnerId } from '@/billing/goods/billKinds';
import { type BillFormItem, BillFormItemType, BillFormSectionType } from '@/billing/items/billFormItem';
import {
  chargesItem,
  choiceItem,
  customerItem,
  dateItem,
  discountItem,
  filesItem,
  payWayItems,
  remarkItem,
  shopItem,
  staffItem,
  textItem,
} from '@/billing/items/itemMakers';
import type { AccountBanksSvc } from '@/billing/money/AccountBanksSvc';
import { PayKey } from '@/billing/money/payWays';
import { ADDRESS_KEY } from '@/billing/sales/BillAddress';
import { isPendingBill } from '@/billing/screen/billMenu';
import { BizParamsStore } from '@/core/params/BizParamsStore';

const params = () => container.resolve(BizParamsStore);
const isOn = (code: string) => params().hasSystemParamPermission(code).val === '1';

/** A clerk field is locked by the bill itself, or on a saved bill by the account's rule. */
export function getDeliverDisabledState(bill?: SaleBillRecord) {
  const mayEdit = params().canEditSaleDeliver(bill !== undefined && !isPendingBill(bill));
  const isLocked = (key: string) => !mayEdit || bill?.formFieldStatus?.[key]?.isread === '1';
  return { deliverDisabled: isLocked('deliver'), deliver2Disabled: isLocked('deliver2') };
}

function payItems(bill: SaleBillRecord | undefined, accounts: AccountBanksSvc): BillFormItem[] {
  const byCode = isOn('sales_onlinePay_method') || isOn('sales_useOnlinePay');
  const items = payWayItems(bill, accounts, {
    [PayKey.aggregate]: byCode && (bill?.finpay_paystat ?? PayState.none) === PayState.none,
    [PayKey.agency]: isOn('sales_agency_mode'),
  });
  const agency = items.find(({ key }) => key === PayKey.agency);
  if (agency) Object.assign(agency, { type: BillFormItemType.choose, placeholder: i18n.t('setAgencyMoney') });
  return items;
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
  const choosesShop = isOn('sales_remote_deliver_mode') || isReturnRestocked;
  return [
    customerItem(bill),
    staffItem(bill, { groupName: basicPersonal, disabled: deliverDisabled }),
    discountItem(bill),
    chargesItem({ hidden: !params().isShowMoney() }),
    ...payItems(bill, accounts),
    dateItem(bill),
    ...(choosesShop ? [shopItem(bill, { source: 'shopid', groupName: accessary, disabled: isSaved })] : []),
    choiceItem(bill, {
      key: 'deliver2',
      title: `${i18n.t('clerk')} 2`,
      groupName: accessary,
      hidden: !isPartnerId(bill?.deliver2),
      disabled: deliver2Disabled,
    }),
    textItem(bill, {
      key: ADDRESS_KEY,
      title: i18n.t('addr'),
      type: BillFormItemType.textAreaLabel,
      groupName: accessary,
    }),
    textItem(bill, {
      key: 'logistics',
      source: 'logis_billno',
      title: i18n.t('Q+NcxQ'),
      type: BillFormItemType.choose,
      groupName: accessary,
      hidden: !isSaved,
    }),
    remarkItem(bill),
    filesItem(bill),
  ];
}
