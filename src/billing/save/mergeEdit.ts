import { numberOf } from '@client/base/math/numberOf';
import { isSameValue } from '@client/base/util/ownChanges';
import type { DraftRecord } from '../draft/draftRecord';
import { linesHashOf } from '../draft/formHash';
import { type BillFormItem, BillFormSectionType } from '../items/billFormItem';
import { BalancePayItemKey } from '../money/payWays';

/** What two states of a bill are compared by. Goods with charges, payments and offsets are merged as a whole. */
export interface BillParts {
  /** `paramValue` by key of the form item, without the pay items. */
  items: ReadonlyMap<string, string>;
  goods: string;
  payments: unknown;
  offsets: unknown;
}

const isPayItem = ({ groupName }: BillFormItem) => groupName === BillFormSectionType.payway;

export function partsOf({ spu, specialSKU, formData, vertifyData = {} }: DraftRecord): BillParts {
  const items = (formData || []).map(([, item]) => item);
  const lines = [...(spu || []).flatMap(({ details }) => details), ...(specialSKU || [])];
  return {
    items: new Map(
      items.filter((item) => !isPayItem(item)).map(({ key, paramValue }) => [key, String(paramValue)]),
    ),
    goods: linesHashOf(lines),
    payments: items
      .filter((item) => isPayItem(item) && item.key !== BalancePayItemKey && numberOf(item.paramValue))
      .map(({ key, paramValue, account }) => [key, numberOf(paramValue), String(account?.id ?? '')]),
    offsets: [numberOf(vertifyData.finpay_verifysum), vertifyData.finpay_verifybillids ?? ''],
  };
}

export interface EditStates<Draft extends DraftRecord> {
  /** The bill as the user has loaded it. */
  loaded: BillParts;
  /** The bill as the user wants to save it. */
  mine: Draft;
  /** The bill as somebody else has stored it meanwhile. */
  stored: Draft;
  partnerKey?: string;
}

/** Puts on the stored bill what the user has changed. A payment that only followed the total gives way to another one. */
export function mergeEdit<Draft extends DraftRecord>({
  loaded,
  mine,
  stored,
  partnerKey,
}: EditStates<Draft>) {
  const [own, theirs] = [partsOf(mine), partsOf(stored)];
  const isOwn = (part: 'goods' | 'payments' | 'offsets') => !isSameValue(own[part], loaded[part]);
  const isOwnItem = (key: string) => own.items.get(key) !== loaded.items.get(key);
  const isPaidByOthers = !isSameValue(theirs.payments, loaded.payments);
  const paysOwn = isOwn('payments') && !(isPaidByOthers && mine.paymentNote?.isUntouched);

  const ownItems = new Map(mine.formData || []);
  const formData = [...(stored.formData || [])].map(([key, item]): [string, BillFormItem] => [
    key,
    ((isPayItem(item) ? paysOwn : isOwnItem(key)) && ownItems.get(key)) || item,
  ]);
  const merged: Draft = { ...(paysOwn ? mine : stored), formData };
  const goods = isOwn('goods') ? mine : stored;
  const partner = partnerKey && isOwnItem(partnerKey) ? mine : stored;
  return Object.assign(merged, {
    spu: goods.spu,
    specialSKU: goods.specialSKU,
    selvoInfo: goods.selvoInfo,
    customer: partner.customer,
    priceTypeSid: partner.priceTypeSid,
    vertifyData: (isOwn('offsets') ? mine : stored).vertifyData,
  });
}
