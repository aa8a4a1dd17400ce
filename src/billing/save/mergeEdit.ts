import { numberOf } from '@client/base/math/numberOf';
import { isSameValue } from '@client/base/util/ownChanges';
import type { DraftRecord } from '../draft/draftRecord';
import { linesHashOf } from '../draft/formHash';
import { DISCOUNT_KEY } from '../items/billDiscount';
import { type BillFormItem, BillFormSectionType } from '../items/billFormItem';
import { BalancePayItemKey, PayKey } from '../money/payWays';
import { ADDRESS_KEY } from '../sales/BillAddress';

/**
 * What two states of a bill are compared by. Goods with charges, payments and offsets are merged as a whole. A draft keeps
 * it as JSON.
 */
export interface BillParts {
  /** `paramValue` by key of the form item, without the pay items. */
  items: Readonly<Record<string, string>>;
  priceType: string;
  goods: string;
  payments: unknown;
  offsets: unknown;
}

const isPayItem = ({ groupName }: BillFormItem) => groupName === BillFormSectionType.payway;

export function partsOf({
  spu,
  specialSKU,
  formData,
  priceTypeSid = '',
  vertifyData = {},
}: DraftRecord): BillParts {
  const items = (formData || []).map(([, item]) => item);
  const lines = [...(spu || []).flatMap(({ details }) => details), ...(specialSKU || [])];
  return {
    items: Object.fromEntries(
      items.filter((item) => !isPayItem(item)).map(({ key, paramValue }) => [key, String(paramValue)]),
    ),
    priceType: priceTypeSid,
    goods: linesHashOf(lines),
    payments: items
      .filter((item) => isPayItem(item) && item.key !== BalancePayItemKey && numberOf(item.paramValue))
      .map(({ key, paramValue, account, value }) => [
        key,
        numberOf(paramValue),
        // The text of an agency's item names the company and its waybill.
        key === PayKey.agency ? String(value) : String(account?.id ?? ''),
      ]),
    offsets: [numberOf(vertifyData.finpay_verifysum), vertifyData.finpay_verifybillids ?? ''],
  };
}

export interface EditStates<Draft extends DraftRecord> {
  /** The bill as the user has loaded it. */
  loaded: BillParts;
  /** It was a held bill then, whose payments were not received yet. */
  wasHeld: boolean;
  /** The bill as the user wants to save it. */
  mine: Draft;
  /** The bill as somebody else has stored it meanwhile. */
  stored: Draft;
  partnerKey?: string;
}

/**
 * Puts on the stored bill what the user has changed. A payment that only followed the total gives way to another one. The
 * price type and the bill's discount stay with the goods that have their prices from them, and an offset and an address with
 * their customer.
 */
export function mergeEdit<Draft extends DraftRecord>({
  loaded,
  wasHeld,
  mine,
  stored,
  partnerKey = '',
}: EditStates<Draft>) {
  const [own, theirs] = [partsOf(mine), partsOf(stored)];
  const isOwn = (part: 'goods' | 'offsets' | 'priceType') => !isSameValue(own[part], loaded[part]);
  const hasOwnGoods = isOwn('goods');
  const hasOwnPartner = own.items[partnerKey] !== loaded.items[partnerKey];
  const isSamePartner = own.items[partnerKey] === theirs.items[partnerKey];
  const isOwnItem = (key: string) => {
    if (key === ADDRESS_KEY && !isSamePartner) return hasOwnPartner;
    return own.items[key] !== loaded.items[key] || (key === DISCOUNT_KEY && hasOwnGoods);
  };
  const partner = hasOwnPartner ? mine : stored;
  const offsets = isOwn('offsets') ? mine : stored;
  const keepsOffsets = isSamePartner || offsets === partner;
  const isPaidByOthers = wasHeld || !isSameValue(theirs.payments, loaded.payments);
  const followsDroppedOffset = offsets === mine && !keepsOffsets;
  const paysOwn =
    !isSameValue(own.payments, wasHeld ? [] : loaded.payments) &&
    !((isPaidByOthers || followsDroppedOffset) && mine.payment?.isUntouched);

  const ownItems = new Map(mine.formData || []);
  const formData = [...(stored.formData || [])].map(([key, item]): [string, BillFormItem] => [
    key,
    ((isPayItem(item) ? paysOwn : isOwnItem(key)) && ownItems.get(key)) || item,
  ]);
  // An amount that only followed the total is collected by the company that is stored now.
  const merged: Draft = { ...(paysOwn && !mine.payment?.isUntouched ? mine : stored), formData };
  const goods = hasOwnGoods ? mine : stored;
  return Object.assign(merged, {
    spu: goods.spu,
    specialSKU: goods.specialSKU,
    selvoInfo: goods.selvoInfo,
    customer: partner.customer,
    priceTypeSid: (hasOwnGoods || isOwn('priceType') ? mine : stored).priceTypeSid,
    vertifyData: keepsOffsets ? offsets.vertifyData : {},
  });
}
