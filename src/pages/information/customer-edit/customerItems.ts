/*
 * Builds the list of form items for a customer from the record and a set of options.
 * `partnerItems` gives makers bound to the record, and each group of items is wrapped by `inGroup`
 * with its group code. A last pass over the flat list attaches the key that decides whether an
 * optional field is shown. The options carry what the record can't tell, such as the price types
 * and whether phones are hidden.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { CustomerRecord } from '@client/contract/customers';
import type { DictEntry } from '@client/contract/session';
import { type InputValidator, inputRules } from '@client/vek-component/form-edit-cell/InputValidatorType';
import { ChooseItemType, DropDownType, FormItemType } from '@/components/form-edit/formItem';
import { companyFields, customerOptionalFields } from '../partner-form/optionalFields';
import { type ItemProps, inGroup, partnerItems } from '../partner-form/partnerItems';

const { t } = i18n;

/**
 * Builds the check for the discount field, where undefined means accepted. Once the amount rule
 * has passed, 0 is refused as not positive, 0.8 and 1 are accepted, and 1.2 is accepted only with
 * `mayExceedOne`.
 */
const discountRule =
  (mayExceedOne: boolean): InputValidator =>
  (text) => {
    // An empty discount is allowed, so it must leave before the number checks. `Number('')` is 0
    // and would be refused as not positive.
    if (!text) return undefined;
    // The amount rule comes first, so its message wins over the two range messages below.
    const fault = inputRules.moneyAmount(text);
    if (fault) return fault;
    if (Number(text) <= 0) return { errorMsg: t('discountMustBePositive') };
    return Number(text) > 1 && !mayExceedOne ? { errorMsg: t('bill.discountAboveOne') } : undefined;
  };

/**
 * The position sets the saved role code: owner is '1', buyer '2' and accounts '3'. Reordering the
 * titles would give existing contacts another role, and a new role belongs at the end.
 */
const linkmanRoles = () =>
  [t('_partner.roleOwner'), t('_partner.roleBuyer'), t('_partner.roleAccounts')].map((title, index) => ({
    title,
    roleType: String(index + 1),
  }));

/**
 * What the form's caller has to work out beforehand. `usesDiscount` changes just the hint under
 * the discount, which can still be typed in, and `priceTypes` reaches the drop-down as bare `sid`
 * values.
 */
interface CustomerItemOptions {
  /**
   * Lets a discount such as 1.2 pass. When false, 1 is the highest value accepted.
   */
  discountMayExceedOne: boolean;
  /** Whether bills take the customer's discount. */
  usesDiscount: boolean;
  /** The price types on offer. */
  priceTypes: readonly DictEntry[];
  /** The hidden numbers are still saved. */
  hidesPhones: boolean;
  /** The handlers of the address item. */
  address: ItemProps;
}

/** The items of the customer form, without the custom properties. */
export function customerItems(customer: Partial<CustomerRecord>, options: CustomerItemOptions): ItemProps[] {
  // The makers are bound to this record, so a changed customer needs a new call.
  const make = partnerItems(customer);
  // Hidden phone items stay in the list with their `hidden` flag, which is how their values remain
  // part of the form. In the address item `options.address` is spread last, so an `extraItems`
  // there replaces the record's address book.
  const items = [
    ...inGroup('1', [
      make.name(),
      make.input('nickName', t('_partner.nickName')),
      make.input('vipcode', t('_partner.customerCode')),
    ]),
    ...inGroup('2', [
      make.phone('dwxxextendPhonePrefix', {
        hidden: options.hidesPhones,
        type: FormItemType.contacts,
        dropdownItems: linkmanRoles(),
        extraItems: customer.dwxxLinkmanList?.map(({ id, name, phone, roleType }) => ({
          id,
          inputVal1: name,
          inputVal2: phone,
          roleType,
        })),
      }),
      make.input('buyerPhone', t('_partner.buyerPhone'), {
        keyboardType: 'phone-pad',
        hidden: options.hidesPhones,
      }),
    ]),
    ...inGroup('3', [
      make.chosen('pricetype', t('priceType'), {
        type: FormItemType.dropDown,
        dropDownType: DropDownType.pricename,
        extInfo: options.priceTypes.map(({ sid }) => ({ sid, value: '1' })),
      }),
      make.input('discount', t('discount'), {
        keyboardType: 'decimal-pad',
        valueCheckProcessHandler: discountRule(options.discountMayExceedOne),
        hint: options.usesDiscount ? undefined : t('_customer.discountUnused'),
      }),
      make.chosen('typeid', t('_customer.customerClass'), { chooseType: ChooseItemType.category }),
      make.shop(),
      make.chosen('sellerid', t('clerk'), { chooseType: ChooseItemType.staff }),
      make.chosen('superid', t('_partner.superior'), {
        chooseType: ChooseItemType.customer,
        extInfo: { pk: customer.pk },
      }),
    ]),
    ...inGroup('4', [
      make.textarea('addr', t('addr'), { extraItems: customer.addressBook, ...options.address }),
    ]),
    ...inGroup('5', [make.birthday(), make.special(t('specialCustomer'))]),
    ...inGroup(
      '6',
      companyFields.map((field) => make.optional(field)),
    ),
    ...inGroup('9', [make.textarea('rem', t('remark')), make.idCard('idCardFiled1')]),
  ];
  // Runs over all groups at once, so an item needs no show key of its own. An item whose key isn't
  // among the optional fields gets undefined here, which also overwrites a `propShowKey` set by
  // its maker.
  return items.map((item) => ({
    ...item,
    propShowKey: customerOptionalFields.find(({ key }) => key === item.key)?.showKey,
  }));
}
