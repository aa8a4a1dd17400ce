import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import { withPermissionValue } from '@client/base/util/appUtils';
import { isIdSet } from '@client/base/util/isIdSet';
import type { Id } from '@client/contract/session';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { fieldText } from '../billRecord';
import { type Amount, idsOf } from '../lines/billLine';
import type { AccountBanksSvc } from '../money/AccountBanksSvc';
import { accountFieldOf, isPayAmountText, PAY_WAYS } from '../money/payWays';
import {
  type BillFormItem,
  BillFormItemType,
  BillFormSectionType,
  type BillItemFields,
  getFormItem,
  getPayItem,
  sameValue,
} from './billFormItem';

/** A loaded bill; nothing for a new one. */
type Bill = object | undefined;

/** Item fields that replace the maker's own, and where the bill holds the value. */
export interface ItemOptions extends BillItemFields {
  /** The bill's field; default: the item's key. */
  source?: string;
  /** The bill's field with the name of a chosen record; default: "show_" and `source`. */
  shownSource?: string;
}

/** A record chosen on a picker page. `initial` is chosen on a new bill. */
export function choiceItem(
  bill: Bill,
  options: ItemOptions & { key: string; title: string },
  initial?: { id?: Id; name?: string },
): BillFormItem {
  const { source = options.key, shownSource = `show_${source}`, ...fields } = options;
  const { id, name } = bill
    ? { id: fieldText(bill, source), name: fieldText(bill, shownSource) }
    : (initial ?? {});
  return getFormItem({
    type: BillFormItemType.choose,
    placeholder: i18n.t('selectOne', { name: fields.title }),
    ...(isIdSet(id) && { value: name ?? '', paramValue: id }),
    ...fields,
  });
}

/** An item that sends what it shows. `initial` is its value while the bill has none. */
export function textItem(
  bill: Bill,
  options: ItemOptions & { key: string; title: string },
  initial = '',
): BillFormItem {
  const { source = options.key, shownSource, ...fields } = options;
  return getFormItem({
    placeholder: i18n.t('inputOne', { name: fields.title }),
    ...sameValue(fieldText(bill, source) || initial),
    ...fields,
  });
}

export const customerItem = (bill: Bill, options?: ItemOptions) =>
  choiceItem(bill, { key: 'dwid', title: i18n.t('customer'), ...options });

/** A loaded provider's name is masked for users who may not see providers. */
export function providerItem(bill: Bill, options?: ItemOptions): BillFormItem {
  const item = choiceItem(bill, { key: 'dwid', title: i18n.t('provider'), ...options });
  const isShown = !item.value || container.resolve(BizParamsStore).isSensitiveProvide();
  return Object.assign(item, { value: withPermissionValue(item.value, isShown) });
}

/** Fields that show a partner's balance under its item; below 0 the partner owes. */
export function balanceFields(balance: Amount | undefined): BillItemFields {
  if (balance === undefined) return { subTitle: '', customerSubInfoObj: undefined };
  const owes = numberOf(balance) < 0;
  const amount = container.resolve(BizParamsStore).moneyText(Math.abs(numberOf(balance)));
  const text = punctuate`${owes ? i18n.t('debt') : i18n.t('balance')}：${amount}`;
  return { subTitle: text, customerSubInfoObj: { balance: text, balanceFlag: owes } };
}

/** Starts with the user. */
export const staffItem = (bill: Bill, options?: ItemOptions) =>
  choiceItem(bill, { key: 'deliver', title: i18n.t('clerk'), ...options }, container.resolve(UserStore).user);

/** Starts with the user's shop. */
export function shopItem(bill: Bill, options?: ItemOptions): BillFormItem {
  const { invid, invname } = container.resolve(UserStore).user ?? {};
  return choiceItem(bill, { key: 'invid', title: i18n.t('shop'), ...options }, { id: invid, name: invname });
}

/** Starts with today. */
export const dateItem = (bill: Bill, options?: ItemOptions) =>
  textItem(
    bill,
    {
      key: 'prodate',
      title: i18n.t('businessDate'),
      type: BillFormItemType.date,
      groupName: BillFormSectionType.accessary,
      placeholder: i18n.t('selectDate'),
      ...options,
    },
    dateUtil.currentDate(),
  );

export const remarkItem = (bill: Bill, options?: ItemOptions) =>
  textItem(bill, {
    key: 'remark',
    title: i18n.t('remark'),
    type: BillFormItemType.textAreaLabel,
    groupName: BillFormSectionType.accessary,
    ...options,
  });

/** The bill discount; hidden outside the bill-discount mode. */
export const discountItem = (bill: Bill, options?: ItemOptions) =>
  textItem(
    bill,
    {
      key: 'maindiscount',
      title: i18n.t('billDiscount'),
      keyboardType: 'decimal-pad',
      groupName: BillFormSectionType.secondary,
      placeholder: i18n.t('discountHint'),
      hidden: !container.resolve(BizParamsStore).isBillDiscount(),
      ...options,
    },
    '1',
  );

/** Attached pictures: their ids are sent, their thumbnails shown. */
export function filesItem(bill: Bill, options: ItemOptions = {}): BillFormItem {
  const { key = 'fileid', source = key, shownSource, ...fields } = options;
  const ids = idsOf(fieldText(bill, source));
  const docSvc = container.resolve(DocSvc);
  return getFormItem({
    key,
    title: i18n.t('picture'),
    type: BillFormItemType.imagePicker,
    groupName: BillFormSectionType.accessary,
    value: ids.map((id) => docSvc.docURLThumbsFromFileIDs(id)[0]).join(','),
    paramValue: ids.join(','),
    ...fields,
  });
}

/** The store writes the charges' text into the item with the profile's `chargesKey`. */
export const chargesItem = (fields?: BillItemFields) =>
  getFormItem({
    key: 'specialSKUs',
    title: i18n.t('_billing.otherCharges'),
    type: BillFormItemType.choose,
    groupName: BillFormSectionType.secondary,
    ...fields,
  });

/**
 * One item per pay way, with the bill's amount and account. A pay way that holds an amount is always shown, and one whose
 * accounts are all hidden is not. Otherwise `shown` decides by key, then the account's settings; aggregate and agency payment
 * have no such setting and are hidden unless `shown` names them.
 */
export function payWayItems(
  bill: Bill,
  accounts: AccountBanksSvc,
  shown: Partial<Record<string, boolean>> = {},
): BillFormItem[] {
  const params = container.resolve(BizParamsStore);
  return PAY_WAYS.map(({ key, title, showId }) => {
    const field = accountFieldOf(key);
    const amount = numberOf(fieldText(bill, key));
    const savedId = field && fieldText(bill, field);
    // An account that has been disabled since stays on the bill that was paid into it.
    const account = isIdSet(savedId)
      ? (accounts.accountsFor(key).find(({ id }) => String(id) === savedId) ?? {
          id: savedId,
          name: fieldText(bill, `show_${field}`),
        })
      : undefined;
    const fields = {
      key,
      title: title(),
      keyboardType: 'numeric' as const,
      valueCheckProcessHandler: isPayAmountText,
      hidden:
        !amount &&
        (accounts.isHidden(key) ||
          !(shown[key] ?? (showId !== undefined && params.isShowPayWayById(showId)))),
      ...sameValue(amount || ''),
      account,
    };
    return getPayItem(fields, () => accounts.defaultAccountFor(key));
  });
}
