/*
 * Supplies the options of a drop-down item. Its `dropDownType` picks a function in `sources`,
 * which reads a list from the dictionary, builds one, or returns the item's own options.
 * `dropDownOptions` then gives every entry a string `value` and marks the one that equals the
 * item's `paramValue`.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { DictEntry, ShopEntry } from '@client/contract/session';
import { StorageType } from '@client/contract/values';
import { AppModeList } from '@/core/app/AppModeList';
import type { BasicDict } from '@/core/session/UserStore';
import { DropDownType, type FormItem, type FormOption, type MarkedOption, optionId } from './formItem';

interface OfferedPrice {
  sid?: string | number;
  value?: unknown;
}

/**
 * Leaves out the defective-goods storage. `Number` lets a `typeid` given as a string match too,
 * and a missing list stays undefined.
 */
const ownShops = (shops?: ShopEntry[]) =>
  shops?.filter(({ typeid }) => Number(typeid) !== StorageType.defective_storage);

/** A default price, then the price types; a list in `extInfo` says which of them are offered. */
function priceTypes({ extInfo }: FormItem, types: DictEntry[] = []): FormOption[] {
  const first = { id: '9', sid: '9', name: i18n.t('defaultPriceOption'), typename: '', extra1: '' };
  // Without a list in `extInfo` there is no restriction, and all price types follow the default.
  if (!Array.isArray(extInfo)) return [first, ...types];
  // Only entries with a truthy `value` count, and ids are compared as strings. With sid 2 at value
  // 10 and sid 3 at value 0, the result is the default price and type 2.
  const offered = new Set(
    extInfo.filter(({ value }: OfferedPrice) => value).map(({ sid }: OfferedPrice) => String(sid)),
  );
  return [first, ...types.filter(({ sid }) => offered.has(String(sid)))];
}

const accountType = (id: number, key: TextKey) => ({ id, typeid: id, name: i18n.t(key) });

const sources: Record<DropDownType, (dict: BasicDict, item: FormItem) => readonly FormOption[] | undefined> =
  {
    [DropDownType.invtype_list]: (dict) => dict.sql_invtype_list,
    [DropDownType.inv_type_list]: (dict) => dict.sql_inv_type_list,
    [DropDownType.pricename]: (dict, item) => priceTypes(item, dict.pricename),
    [DropDownType.dwtype_self]: (dict) => dict.dict_dwtype_self,
    [DropDownType.invbyuser]: (dict) => ownShops(dict.invbyuser),
    [DropDownType.inv]: (dict) => ownShops(dict.inv),
    [DropDownType.dep]: (dict) => dict.dep_list,
    [DropDownType.accountPay_type]: (dict) => dict.sql_accountpay_type_list,
    [DropDownType.account_type]: (dict) => dict.fin_account,
    [DropDownType.yesNo]: (dict) => dict.dict_yesno,
    [DropDownType.dep_Auth]: (dict) => dict.dep_auth_list,
    [DropDownType.role_list_Auth]: (dict) => dict.role_auth_list,
    // Built on each call, so the names are translated at that moment.
    [DropDownType.account_typeid]: () => [
      accountType(1, '_shop.bank'),
      accountType(3, 'weChatPay'),
      accountType(4, 'alipayAccount'),
      accountType(5, 'mobilePayment'),
    ],
    [DropDownType.role_list]: (dict) => dict.role_list,
    [DropDownType.busi_type]: (dict) => dict.sql_busi_type_list,
    // The id is the position in `AppModeList`, so reordering that list changes which mode a sent
    // id stands for.
    [DropDownType.app_mode]: () => AppModeList.map(({ title }, id) => ({ id, name: title })),
    [DropDownType.season]: (dict) => dict.sql_matseason,
    [DropDownType.year]: (dict) => dict.sql_year,
    [DropDownType.fabric]: (dict) => dict.dict_fabric,
    [DropDownType.theme]: (dict) => dict.dict_styleId,
    [DropDownType.shop]: (dict) => ownShops(dict.invbyuser),
    [DropDownType.custom]: (_, { dropdownItems }) => dropdownItems,
  };

/** The options of a drop-down item. Marks the dictionary's entries in place; `value` is what a choice sends. */
export function dropDownOptions(item: FormItem, dict: BasicDict): MarkedOption[] {
  // The test is for undefined because `invtype_list` is 0. An item without a type, or a list
  // missing from the dictionary, gives no options.
  const source = item.dropDownType === undefined ? undefined : sources[item.dropDownType](dict, item);
  return (source ?? []).map((option) => {
    const value = optionId(option);
    // The returned array is new, but its entries are the dictionary's own objects. Another call on
    // the same list overwrites their `selected`, so the marks hold for the latest item only. The
    // comparison is strict: a `paramValue` of "3" selects the option with id 3, but the number 3
    // does not.
    return Object.assign(option, { value, selected: item.paramValue === value });
  });
}
