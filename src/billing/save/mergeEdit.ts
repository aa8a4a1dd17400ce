import { numberOf } from '@client/base/math/numberOf';
import { isSameValue } from '@client/base/util/ownChanges';
import type { DraftRecord } from '../draft/draftRecord';
import { DISCOUNT_KEY } from '../items/billDiscount';
import { type BillFormItem, BillFormSectionType } from '../items/billFormItem';
import { isOtherCharge } from '../lines/billLine';
import { isPointsDiscount } from '../lines/chargeLines';
import { linesOf, regroup } from '../lines/groups';
import type { PayAmounts } from '../money/payDecision';
import { BalancePayItemKey, PayKey } from '../money/payWays';
import { billWideDiscount } from '../money/pricing';
import { ADDRESS_KEY } from '../sales/BillAddress';
import {
  comparedFields,
  type GoodsState,
  type MergeSettings,
  mergeGoods,
  type PriceTerms,
} from './mergeGoods';

/** What two states of a bill are compared by. Offsets are merged as a whole. A draft keeps it as JSON. */
export interface BillParts {
  /** `paramValue` by key of the form item, without the pay items. */
  items: Readonly<Record<string, string>>;
  priceType: string;
  /** Absent in drafts of earlier versions, which have a text called `goods`. */
  content?: GoodsState;
  payments: unknown;
  offsets: unknown;
}

/** What a merge needs to know of the form. */
export interface MergedForm extends MergeSettings {
  partnerKey?: string;
  /** The prices of the goods depend on the customer and the price type. */
  hasPartnerPrices: boolean;
}

type PricedDraft = Pick<DraftRecord, 'formData' | 'priceTypeSid' | 'customer'>;

function termsOf(
  { formData, priceTypeSid = '', customer }: PricedDraft,
  { partnerKey = '', hasPartnerPrices }: MergedForm,
): PriceTerms {
  const items = new Map(formData || []);
  return {
    prices: hasPartnerPrices ? `${items.get(partnerKey)?.paramValue} ${priceTypeSid}` : '',
    discount: billWideDiscount({ customer, maindiscount: items.get(DISCOUNT_KEY)?.paramValue || 1 }),
  };
}

export const contentOf = (draft: DraftRecord, form: MergedForm): GoodsState => ({
  ...termsOf(draft, form),
  lines: [...linesOf(draft.spu || []), ...(draft.specialSKU || [])],
});

const isPayItem = ({ groupName }: BillFormItem) => groupName === BillFormSectionType.payway;

const offsetsOf = ({ vertifyData = {} }: DraftRecord) => [
  numberOf(vertifyData.finpay_verifysum),
  vertifyData.finpay_verifybillids ?? '',
];

export function partsOf(draft: DraftRecord, form: MergedForm): BillParts {
  const { formData, priceTypeSid = '' } = draft;
  const items = (formData || []).map(([, item]) => item);
  const content = contentOf(draft, form);
  return {
    items: Object.fromEntries(
      items.filter((item) => !isPayItem(item)).map(({ key, paramValue }) => [key, String(paramValue)]),
    ),
    priceType: priceTypeSid,
    content: { ...content, lines: content.lines.map(comparedFields) },
    payments: items
      .filter((item) => isPayItem(item) && item.key !== BalancePayItemKey && numberOf(item.paramValue))
      .map(({ key, paramValue, account, value }) => [
        key,
        numberOf(paramValue),
        // The text of an agency's item names the company and its waybill.
        key === PayKey.agency ? String(value) : String(account?.id ?? ''),
      ]),
    offsets: offsetsOf(draft),
  };
}

/** What each pay way has paid. */
export const paidIn = ({ payments }: BillParts): PayAmounts =>
  new Map((payments as [key: string, amount: number][]).map(([key, amount]) => [key, amount]));

/** An item of the stored payment, with the account that the user has chosen. */
function withOwnAccount(
  item: BillFormItem,
  own: BillFormItem | undefined,
  { payments }: BillParts,
): BillFormItem {
  const [, , before = ''] = (payments as string[][]).find(([key]) => key === item.key) ?? [];
  return own?.account && String(own.account.id) !== before ? { ...item, account: own.account } : item;
}

export interface EditStates<Draft extends DraftRecord> {
  /** The bill as the user has loaded it. */
  loaded: BillParts;
  /** The bill as the user wants to save it. */
  mine: Draft;
  /** The bill as somebody else has stored it meanwhile. */
  stored: Draft;
}

/**
 * Of the draft of a loaded bill, what the user has changed. All else is as it is on the form now: a date is today's, and the
 * partner may have been corrected since. The lines are the draft's.
 */
export function ownInput(draft: DraftRecord, current: DraftRecord, form: MergedForm): DraftRecord {
  const { loadedParts: loaded } = draft;
  if (!loaded) return draft;
  const merged = mergeEdit({ loaded, mine: draft, stored: current }, form);
  const { customer, priceTypeSid, vertifyData } = merged;
  const payments = [...(draft.formData || [])].filter(([, item]) => isPayItem(item));
  const formData = [...merged.formData, ...payments];
  return { ...draft, formData, customer, priceTypeSid, vertifyData, loadedParts: current.loadedParts };
}

/** A discount from points stays with its customer. */
const withoutPoints = (state: GoodsState): GoodsState => ({
  ...state,
  lines: state.lines.filter((line) => !isOtherCharge(line) || !isPointsDiscount(line)),
});

/**
 * Puts on the stored bill what the user has changed. An offset, an address and the price type stay with their customer. The
 * stored payment stays, but for its accounts: `SavedPayment.addOwn` adds the user's money.
 */
export function mergeEdit<Draft extends DraftRecord>(
  { loaded, mine, stored }: EditStates<Draft>,
  form: MergedForm,
) {
  const { partnerKey = '' } = form;
  const [own, theirs] = [partsOf(mine, form), partsOf(stored, form)];
  const isOwn = (part: 'offsets' | 'priceType') => !isSameValue(own[part], loaded[part]);
  const hasOwnPartner = own.items[partnerKey] !== loaded.items[partnerKey];
  const isSamePartner = own.items[partnerKey] === theirs.items[partnerKey];
  const isOwnItem = (key: string) =>
    key === ADDRESS_KEY && !isSamePartner ? hasOwnPartner : own.items[key] !== loaded.items[key];
  const partner = hasOwnPartner ? mine : stored;
  const offsets = isOwn('offsets') ? mine : stored;
  const keepsOffsets = isSamePartner || offsets === partner;

  const ownItems = new Map(mine.formData || []);
  const formData = [...(stored.formData || [])].map(([key, item]): [string, BillFormItem] => {
    const own = ownItems.get(key);
    if (isPayItem(item)) return [key, withOwnAccount(item, own, loaded)];
    return [key, (isOwnItem(key) && own) || item];
  });
  const { customer } = partner;
  const isForOwnPartner = hasOwnPartner && !isSamePartner;
  const { priceTypeSid } = isForOwnPartner || isOwn('priceType') ? mine : stored;

  const goodsOf = (draft: Draft) => {
    const content = contentOf(draft, form);
    return isSamePartner || draft === partner ? content : withoutPoints(content);
  };
  const now = goodsOf(stored);
  const lines = mergeGoods(
    { loaded: loaded.content ?? now, mine: goodsOf(mine), stored: now },
    termsOf({ formData, priceTypeSid, customer }, form),
    form,
  );
  return {
    ...stored,
    formData,
    spu: regroup(
      lines.filter((line) => !isOtherCharge(line)),
      [...(stored.spu || []), ...(mine.spu || [])],
    ),
    specialSKU: lines.filter(isOtherCharge),
    selvoInfo: mine.selvoInfo ?? stored.selvoInfo,
    customer,
    priceTypeSid,
    vertifyData: keepsOffsets ? offsets.vertifyData : {},
  };
}
