/*
 * Turns a customer record into titled text rows for display. A fixed set of fields comes first,
 * then the optional fields that the field view admits, then the custom properties. The values of
 * the first two groups pass through one function with special cases for phones, the special flag
 * and id card pictures. Empty rows are dropped last, so that one rule covers all three groups.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { CustomerRecord } from '@client/contract/customers';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { customPropItems } from '@/components/form-edit/customPropItems';
import type { UserStore } from '@/core/session/UserStore';
import { customerOptionalFields } from '../partner-form/optionalFields';

const { t } = i18n;

export const MASKED_PHONE = '***********';

export interface InfoRow {
  key: string;
  title: string;
  /** Of "idCardFiled": the file ids of the front and the back, joined by ",". */
  value: string;
}

/**
 * Pairs of record key and title key, in display order. They are not checked against the field
 * view, only for being filled.
 */
const FIELDS = [
  ['phone', '_customer.phone'],
  ['show_pricetype', 'priceType'],
  ['discount', 'discount'],
  ['show_typeid', '_customer.customerClass'],
  ['show_invid', 'shop'],
  ['show_sellerid', 'clerk'],
  ['show_superid', '_partner.superior'],
  ['addr', 'addr'],
  ['rem', 'remark'],
] as const;

/** The filled fields of a customer that the user's field view shows. Without a view all are shown. */
export function infoRowsOf(
  customer: CustomerRecord,
  { customerProps, customerPropsTds }: Pick<UserStore, 'customerProps' | 'customerPropsTds'>,
  seesPhone: boolean,
): InfoRow[] {
  const record: Record<string, unknown> = { ...customer };
  // Keys are compared whole: the view "addr,rem" shows "rem" but not "re".
  const isShown = (key: string) => !customerPropsTds || customerPropsTds.split(',').includes(key);

  function textFor(key: string): string {
    const text = textOf(record[key]);
    // An empty phone stays empty, so its row is dropped instead of showing a mask.
    if (key === 'phone' || key === 'buyerPhone') return text && !seesPhone ? MASKED_PHONE : text;
    if (key === 'special') return text === '1' ? t('Yes') : '';
    if (key !== 'idCardFiled') return text;
    // One picture is enough. With only a front "12" the value is "12,", with only a back ",12", so
    // the position still tells the sides apart.
    const sides = [customer.idCardFiled1, customer.idCardFiled2];
    return sides.some(Boolean) ? sides.join() : '';
  }

  const optional = customerOptionalFields
    .filter(({ showKey }) => isShown(showKey))
    .map(({ key, text }) => [key, text] as const);
  return [
    ...[...FIELDS, ...optional].map(([key, text]) => ({ key, title: t(text), value: textFor(key) })),
    ...customPropItems(customerProps, record)
      .map(({ key = '', title = '', value }) => ({ key, title, value: textOf(value) }))
      .filter(({ key }) => isShown(key)),
  ].filter(({ value }) => value);
}
