import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { getNumRound } from '@client/base/util/appUtils';
import type { BillType } from '../BillType';
import { type BillLine } from '../lines/billLine';
import { DISCOUNT_DIGITS } from '../money/discountText';
import { SERVER_ROUNDING } from '../money/rounding';

export type FieldKey = 'groupnum' | 'num' | 'price' | 'discount' | 'realprice' | 'total' | 'rem';

export interface LineField {
  key: FieldKey;
  title: string;
  /** The text as it was typed or computed. */
  value: string;
  editable: boolean;
  /** A hidden field still takes part in the arithmetic. */
  hidden: boolean;
  /** Decimals of the value that is handed back; absent for a text. */
  decimalPlace?: number;
}

/** In display order, which is also the order of the checks. */
export type LineFields = readonly LineField[];

/** What a bill tells either line editor. */
export interface LineEditorOptions {
  sku: BillLine;
  billType?: BillType;
  /** Receives a copy of `sku` with the edited values. */
  onConfirm?(line: BillLine): void;
  /** Hides all amounts. */
  priceHidden?: boolean;
  /** Default: true, as for `discountEditable` and `canEditNum`. */
  canEditPirce?: boolean;
  discountHidden?: boolean;
  discountEditable?: boolean;
  /** Discounts above 1 are allowed. */
  discoThanOneOpen?: boolean;
  canEditNum?: boolean;
  /** The line can't be deleted on its bill. */
  isKept?: boolean;
  /** A quantity of 0 is handed back whatever the other values are. The caller deletes the line. */
  zeroDeletes?: boolean;
  /** A typed total sets the discount, so this holds only while the discount can be edited. */
  canEditTotal?: boolean;
  remarkHidden?: boolean;
  alwaysShowGroupField?: boolean;
}

export const GROUP_DIGITS = 2;

export const isQuantity = (key: FieldKey): boolean => key === 'num' || key === 'groupnum';

export const findField = (fields: LineFields, key: FieldKey) => fields.find((field) => field.key === key);

interface FieldSettings {
  priceDigits: number;
  /** Decimals of the real price and the total. Default: all that the server stores. */
  amountDigits?: { realprice: number; total: number };
  /** The account sells by the pack. */
  byGroup: boolean;
}

export function buildLineFields(options: LineEditorOptions, settings: FieldSettings): LineFields {
  const { sku, priceHidden = false, canEditNum = true, alwaysShowGroupField = false } = options;
  const { priceDigits, amountDigits } = settings;
  const discountHidden = priceHidden || Boolean(options.discountHidden);
  const discountEditable = !discountHidden && (options.discountEditable ?? true);
  const field = (key: FieldKey, title: string, rest: Partial<LineField>): LineField => ({
    key,
    title,
    value: String(sku[key] ?? ''),
    editable: false,
    hidden: false,
    ...rest,
  });

  const packs = field('groupnum', i18n.t('groupNum'), {
    editable: canEditNum,
    // A shown count must be at least 1, which returns and loose pieces are not.
    hidden: !alwaysShowGroupField && numberOf(sku.groupnum) < 1,
    decimalPlace: GROUP_DIGITS,
  });
  return [
    ...(alwaysShowGroupField || (settings.byGroup && numberOf(sku.numberOfGroup) > 0) ? [packs] : []),
    field('num', i18n.t('num'), { editable: canEditNum, decimalPlace: getNumRound() }),
    field('price', i18n.t('price'), {
      editable: !priceHidden && (options.canEditPirce ?? true),
      hidden: priceHidden,
      decimalPlace: priceDigits,
    }),
    field('discount', i18n.t('discount'), {
      value: String(numberOf(sku.discount) || 1),
      editable: discountEditable,
      hidden: discountHidden,
      decimalPlace: DISCOUNT_DIGITS,
    }),
    field('realprice', i18n.t('netPrice'), {
      hidden: discountHidden,
      decimalPlace: amountDigits?.realprice ?? Number(SERVER_ROUNDING.discountPriceRound),
    }),
    field('total', i18n.t('subtotal'), {
      editable: discountEditable && Boolean(options.canEditTotal),
      hidden: priceHidden,
      decimalPlace: amountDigits?.total ?? Number(SERVER_ROUNDING.skuPriceRound),
    }),
    field('rem', i18n.t('remark'), {
      editable: !options.remarkHidden,
      hidden: Boolean(options.remarkHidden),
    }),
  ];
}
