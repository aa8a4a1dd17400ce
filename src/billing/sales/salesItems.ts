import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { logFailure } from '@client/base/log/logFailure';
import { sameId } from '@client/base/util/sameId';
import { type BillRecord, PayState } from '@client/contract/bills';
import type { LabelTypeEnum } from '@client/contract/colorTags';
import { getListSysLabel } from '@client/vek-component/color-tag/colorTagApi';
import { showColorTag } from '@/components/color-tag/showColorTag';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import {
  type BillFormItem,
  BillFormItemType,
  BillFormSectionType,
  type BillTag,
  getFormItem,
} from '../items/billFormItem';
import { payWayItems, textItem } from '../items/itemMakers';
import type { ItemPicker } from '../items/itemPickers';
import { idsOf } from '../lines/billLine';
import type { AccountBanksSvc } from '../money/AccountBanksSvc';
import { PayKey } from '../money/payWays';
import { ADDRESS_KEY } from './BillAddress';

const params = () => container.resolve(BizParamsStore);

/** Whether logistics companies collect money for the company. */
export const hasAgencyCollection = (store: Pick<BizParamsStore, 'value'>) =>
  store.value('sales_agency_mode') === '2';

/**
 * The pay ways of a sale. Payment by code is offered until one was started, agency collection only on request. A
 * refunded payment is left out: the service keeps it as a record.
 */
export function salesPayItems(
  bill: BillRecord | undefined,
  accounts: AccountBanksSvc,
  { withAgency = false } = {},
): BillFormItem[] {
  const byCode = params().isOn('sales_onlinePay_method') || params().isOn('sales_useOnlinePay');
  const isRefunded = bill?.finpay_paystat === PayState.refunded;
  const items = payWayItems(isRefunded ? { ...bill, [PayKey.aggregate]: '' } : bill, accounts, {
    [PayKey.aggregate]: byCode && (bill?.finpay_paystat ?? PayState.none) === PayState.none,
    [PayKey.agency]: withAgency && hasAgencyCollection(params()),
  });
  const agency = items.find(({ key }) => key === PayKey.agency);
  if (agency) Object.assign(agency, { type: BillFormItemType.choose, placeholder: i18n.t('setAgencyMoney') });
  return items;
}

export const addressItem = (bill: BillRecord | undefined) =>
  textItem(bill, {
    key: ADDRESS_KEY,
    title: i18n.t('addr'),
    type: BillFormItemType.textAreaLabel,
    groupName: BillFormSectionType.accessary,
  });

const tagFields = (tags: readonly BillTag[]) => ({
  value: tags.map(({ id, name, code }) => ({ id, name, code })),
  paramValue: tags.map(({ id }) => id).join(','),
});

/** The loaded bill with its tags, of which the service may have sent only the ids. Ids without a tag are kept. */
export async function withTags<Bill extends BillRecord>(bill: Bill, labelType: LabelTypeEnum): Promise<Bill> {
  const ids = idsOf(bill.labelIds);
  if (bill.labels?.length || !ids.length) return bill;
  const list = await getListSysLabel({ pageSize: 0, jsonParam: { labelType } }).catch(logFailure('withTags'));
  const tags = list?.data?.rows ?? [];
  return {
    ...bill,
    labels: ids.map((id) => tags.find((tag) => sameId(tag.id, id)) ?? { id, name: '', code: '' }),
  };
}

/**
 * Tags of another type are left out: the record may be the source of a copy. Without tags the item has no list, and is not
 * sent: the bill may have some that the service doesn't name.
 */
export function tagsItem(bill: BillRecord | undefined, labelType: LabelTypeEnum) {
  const tags = (bill?.labels ?? []).filter((tag) => Number(tag.labelType ?? labelType) === labelType);
  return getFormItem({
    key: 'labelIds',
    title: i18n.t('colorTag'),
    placeholder: i18n.t('selectHint'),
    type: BillFormItemType.tag,
    groupName: BillFormSectionType.accessary,
    ...(tags.length > 0 && tagFields(tags)),
  });
}

export const pickTags =
  (labelType: LabelTypeEnum): ItemPicker =>
  ({ key, value }, form) =>
    showColorTag({
      labelType,
      isInFilter: false,
      value: Array.isArray(value) ? value : [],
      onChange(tags) {
        if (tags.length || Array.isArray(value)) form.updateFormItemPropsForKey(key, tagFields(tags));
      },
    });
