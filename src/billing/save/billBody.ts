import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import type { BillBody } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import type { StoredAttempt } from '../draft/draftRecord';
import { DISCOUNT_KEY } from '../items/billDiscount';
import { type BillFormItem, BillFormItemType } from '../items/billFormItem';
import { type BillLine } from '../lines/billLine';
import type { VertifyData } from '../money/payFill';
import { accountFieldOf, BalancePayItemKey } from '../money/payWays';

export interface BodySource {
  readonly hashkey: string;
  readonly basicItems: readonly BillFormItem[];
  readonly basicPersonalItems: readonly BillFormItem[];
  readonly secondaryItems: readonly BillFormItem[];
  readonly accessaryItems: readonly BillFormItem[];
  readonly payItems: readonly BillFormItem[];
  readonly skuDetails: readonly BillLine[];
  readonly specialSKUs: readonly BillLine[];
  /** No goods are left that the charges could lower, so they are not sent. */
  readonly dropsDeductions?: boolean;
  readonly vertifyData: VertifyData;
  readonly hasMoneyRight: boolean;
  readonly totalnum: number;
  readonly totalsum: number;
  readonly paywayTotal: number;
  readonly finpayBalance: number;
  /** See `CoreBillFormStore`. */
  readonly storedAttempt?: StoredAttempt;
  getModel(): StoredAttempt;
}

export interface BodyOptions {
  /** The items to send; a later one replaces an earlier one of its key. Default: all visible ones. */
  items?: readonly BillFormItem[];
  /** Items without a value are sent, too. */
  sendEmptyItems?: boolean;
  /** When given, an empty required item throws an error of its title followed by this text. */
  requiredText?: TextKey;
  /** "billid": the loaded record is an order, and the bill is added against it. Default: "pk". */
  loadedAs?: 'pk' | 'billid';
  /** The goods lines. Default: `skuDetails`. */
  lines?: readonly BillLine[];
  /** Applied to goods lines and charges. */
  mapLine?(line: BillLine): BillLine;
  /** A chosen account is sent also when its pay item is empty. Default: true. */
  accountsAtZero?: boolean;
  /** Default: true. */
  sendHashKey?: boolean;
  /** For a bill without payments: the totals to send, whatever the money right. No pay field is sent then. */
  totals?: readonly ('totalnum' | 'totalsum')[];
}

/** An edit must be able to empty these. */
const ALWAYS_SENT = ['remark', 'rem', 'fileid'];

/** Colour tags are sent only if the form knows them: their item then has a list, also once the user has removed them all. */
const mayEmpty = ({ key, type, value }: BillFormItem) =>
  ALWAYS_SENT.includes(key) || (type === BillFormItemType.tag && Array.isArray(value));

export const missingItem = (items: readonly BillFormItem[]) =>
  items.find(({ isRequired, paramValue }) => isRequired && !paramValue);

function itemFields(items: readonly BillFormItem[], { sendEmptyItems, requiredText }: BodyOptions) {
  const missing = missingItem(items);
  if (requiredText && missing) throw new Error(`${missing.title}${i18n.t(requiredText)}`);
  return Object.fromEntries(
    items
      .filter((item) => sendEmptyItems || item.paramValue || mayEmpty(item))
      .map(({ key, paramValue }) => [key, paramValue]),
  );
}

function payFields(items: readonly BillFormItem[], { accountsAtZero = true }: BodyOptions) {
  const fields: Record<string, Id> = {};
  for (const { key, title, paramValue, subTitleValue } of items) {
    if (key === BalancePayItemKey) continue;
    if (hasUnclearComma(paramValue)) throw new Error(punctuate`${title}：${i18n.t('enterValidAmount')}`);
    // Text that is still being typed ("12.", "-") is sent as the number that the totals read in it.
    fields[key] = paramValue === '' ? '' : numberOf(paramValue);
    const accountField = accountFieldOf(key);
    if (accountField && subTitleValue && (accountsAtZero || numberOf(paramValue))) {
      fields[accountField] = subTitleValue;
    }
  }
  return fields;
}

function moneyFields(form: BodySource, options: BodyOptions, edited?: StoredAttempt) {
  if (options.totals) return Object.fromEntries(options.totals.map((key) => [key, form[key]]));
  if (!form.hasMoneyRight) return {};
  return {
    totalnum: form.totalnum,
    totalsum: form.totalsum,
    finpay_paysum: form.paywayTotal,
    finpay_balance: form.finpayBalance,
    ...payFields(form.payItems, options),
    ...(edited?.settledByOthers !== undefined && {
      seenSettled: edited.settledByOthers,
      agencyReceiptNo: edited.agencyReceiptNo,
    }),
  };
}

/** The `jsonparam` of a save. Without the money right it has no totals and no pay fields. */
export function billBody(form: BodySource, options: BodyOptions = {}): BillBody {
  const {
    items = [...form.basicItems, ...form.basicPersonalItems, ...form.secondaryItems, ...form.accessaryItems],
    lines = form.skuDetails,
    mapLine = (line) => line,
    loadedAs = 'pk',
    sendHashKey = true,
  } = options;
  const loaded = form.getModel();
  const edited = form.storedAttempt ?? (loadedAs === 'pk' && loaded.pk ? loaded : undefined);
  const source = loadedAs === 'billid' && loaded.pk ? loaded : undefined;
  // Not every user sees the bill discount, and the company may have switched it off since.
  const hasDiscountItem = items.some(({ key }) => key === DISCOUNT_KEY);
  return {
    ...(edited?.maindiscount && !hasDiscountItem && { maindiscount: edited.maindiscount }),
    ...itemFields(items, options),
    ...(sendHashKey && { hashkey: form.hashkey }),
    action: edited ? 'edit' : 'add',
    ...(edited && { pk: String(edited.pk), ...(edited.version && { version: edited.version }) }),
    ...(source && { billid: String(source.pk), ...(source.version && { sourceVersion: source.version }) }),
    ...form.vertifyData,
    ...moneyFields(form, options, edited),
    details: [...lines, ...(form.dropsDeductions ? [] : form.specialSKUs)].map((line) => mapLine(line)),
  };
}
