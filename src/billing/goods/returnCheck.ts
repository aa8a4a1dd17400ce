import { i18n } from '@client/base/i18n/i18n';
import { punctuate, punctuatePairs } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import type { ReturnCheckRow, SkuQuantity } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import { skuNames } from '@/billing/lines/lineText';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { BillType } from '../BillType';
import { kindOf } from '../kinds/allKinds';
import { type Amount, type BillLine, getSKUKey, joinSkuKey } from '../lines/billLine';
import { plainIdsOf } from '../lines/plainLine';
import { baseQuantity } from '../money/lineAmount';
import { hasPartnerHistory } from './billKinds';

/** What a partner bought, by `getSKUKey`. */
export type Purchases = ReadonlyMap<string, ReturnCheckRow>;

export interface ExcessReturn<Line> {
  line: Line;
  bought: number;
}

type Params = Pick<BizParamsStore, 'isOn'>;

/** Quantities of the server are in pieces. */
export const skuQuantityOf = (line: BillLine): SkuQuantity => ({
  ...plainIdsOf(line),
  num: baseQuantity(line),
});

export const indexPurchases = (rows: readonly ReturnCheckRow[] = []): Purchases =>
  new Map(rows.map((row) => [joinSkuKey(row.styleid, row.colorid, row.sizeid), row]));

/** Returned quantities are positive on a sale return notice and negative on every other bill. */
export const isReturnedQuantity = (num: Amount, billType: BillType | undefined): boolean =>
  billType === BillType.SaleReturnNoti ? numberOf(num) > 0 : numberOf(num) < 0;

const comparesReturns = (params: Params) =>
  params.isOn('sales_backmat_alert') || params.isOn('sales_checkbacknum');

/** Whether the returned lines of a bill or of the colour and size page are compared with what the partner bought. */
export const checksReturnQuantities = (billType: BillType | undefined, params: Params): boolean =>
  Boolean(kindOf(billType)?.checksReturns) && comparesReturns(params);

/** The same question for a quantity that is set in a row of a goods list. */
export const isShowToastReturnCountExceedSale = ({
  dwid,
  num,
  billType,
  bizParamStore,
}: {
  dwid?: Id;
  num: Amount;
  billType?: BillType;
  bizParamStore: Params;
}): boolean =>
  isIdSet(dwid) &&
  numberOf(num) < 0 &&
  Boolean(kindOf(billType)?.checksReturns) &&
  hasPartnerHistory(billType) &&
  comparesReturns(bizParamStore);

/** Of lines that are all returns, those that return more than was bought. Intended: each line is compared on its own. */
export const findExcessReturns = <Line extends BillLine>(
  returned: readonly Line[],
  purchases: Purchases,
): ExcessReturn<Line>[] =>
  returned
    .map((line) => ({ line, bought: numberOf(purchases.get(getSKUKey(line))?.totalBuyNum) }))
    .filter(({ line, bought }) => decimalMath.minus(bought, Math.abs(baseQuantity(line))) < 0);

/** "[colour size]" */
export const skuLabel = (line: BillLine): string => `[${skuNames(line, ' ')}]`;

/** The warning, or nothing without excess returns. `nameOf` starts the entry of a line. */
export function excessReturnText(
  excess: readonly ExcessReturn<BillLine>[],
  nameOf = (line: BillLine) => `${i18n.t('itemPrefix')} ${skuLabel(line)} `,
): string | undefined {
  if (!excess.length) return undefined;
  const entries = excess.map(
    ({ line, bought }) =>
      punctuate`${nameOf(line)}${i18n.t('boughtPrefix')}${bought}，${i18n.t('returningPrefix')}${Math.abs(baseQuantity(line))}\n`,
  );
  return `${punctuatePairs(`${i18n.t('returnedMoreThanBought')}:`)}\n${entries.join('')}`;
}
