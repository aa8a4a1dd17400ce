/*
 * Builds the items that customer and provider forms share, and turns a phone item's prefix back
 * into a request field. The builders returned by `partnerItems` all read the one record they were
 * created with. Most go through `input` or `chosen`, which spread `props` last, so that a caller
 * can override any default.
 */
import { i18n } from '@client/base/i18n/i18n';
import { formatPhone } from '@client/base/util/appUtils';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { DropDownType, type FormItem, FormItemType, sameValue } from '@/components/form-edit/formItem';
import { namedValue } from '@/components/form-edit/namedValue';
import type { OptionalField } from './optionalFields';

export type ItemProps = Partial<FormItem>;

const { t } = i18n;
const DEFAULT_PREFIX = '+86';

/** Builders of the items that the customer and provider forms have in common, filled from `record`. */
export function partnerItems(record: Record<string, unknown>) {
  const input = (key: string, title: string, props?: ItemProps): ItemProps => ({
    key,
    title,
    placeholder: t('inputOne', { name: title }),
    ...sameValue(textOf(record[key])),
    ...props,
  });

  const chosen = (key: string, title: string, props: ItemProps): ItemProps => ({
    key,
    title,
    type: FormItemType.choose,
    placeholder: t('selectOne', { name: title }),
    ...namedValue(record, key),
    ...props,
  });

  return {
    input,
    chosen,
    name: (props?: ItemProps) => input('nameshort', t('name'), { isRequired: true, maxLength: 50, ...props }),
    // Only `value` gets the formatted number; `paramValue`, which the checks read, is left as it
    // was. `prefixKey` names the record's field for the dialling prefix: "+44" there becomes the
    // `subTitle`, and an empty one gives "+86".
    phone: (prefixKey: string, props?: ItemProps) =>
      input('phone', t('_customer.phone'), {
        keyboardType: 'phone-pad',
        subTitle: textOf(record[prefixKey]) || DEFAULT_PREFIX,
        value: formatPhone(textOf(record['phone'])),
        ...props,
      }),
    shop: () =>
      chosen('invid', t('shop'), { type: FormItemType.dropDown, dropDownType: DropDownType.invbyuser }),
    textarea: (key: string, title: string, props?: ItemProps) =>
      input(key, title, { type: FormItemType.textarea, ...props }),
    birthday: () =>
      chosen('birthday', t('_partner.birthday'), {
        type: FormItemType.date,
        value: textOf(record['birthday']),
      }),
    // An empty text becomes "0", so the switch starts with a definite value.
    special: (title: string): ItemProps => ({
      key: 'special',
      title,
      type: FormItemType.switch,
      ...sameValue(textOf(record['special']) || '0'),
    }),
    // The item's key stays the same whichever field `frontKey` reads; the second value has a fixed
    // field.
    idCard: (frontKey: string): ItemProps => ({
      key: 'idCardFiled',
      title: t('_partner.idCard'),
      type: FormItemType.idCard,
      paramValue: textOf(record[frontKey]),
      paramValue1: textOf(record['idCardFiled2']),
    }),
    // The two keys can differ: the postcode is read from `dwxxextendPostcode`, but its visibility
    // goes by `dwxxextendPstcode`.
    optional: ({ key, text, showKey }: OptionalField, props?: ItemProps) =>
      input(key, t(text), { propShowKey: showKey, ...props }),
  };
}

/**
 * Returns copies, so the items passed in stay without the group.
 */
export const inGroup = (groupName: string, items: readonly ItemProps[]): ItemProps[] =>
  items.map((item) => ({ ...item, groupName }));

/** The dialling prefix of a phone item as a field of the request, if one is chosen. */
export const prefixField = (name: string, { subTitle }: Readonly<FormItem>) =>
  subTitle?.startsWith('+') ? { [name]: subTitle } : {};
