import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { sumField } from '@client/base/math/sumField';
import { groupBy } from '@client/base/util/groupBy';
import type { LocationGoods } from '@client/contract/locations';
import type { Id } from '@client/contract/session';
import { SALE_BACK_LOCAT_ID } from '@client/contract/warehouse';

export type GoodsLine = Pick<
  LocationGoods,
  'styleid' | 'colorid' | 'sizeid' | 'invNum' | 'matId' | 'styleCode' | 'color' | 'size' | 'styleName'
>;

/** The goods of one provider. */
export interface ReturnGroup {
  /** Empty for goods without a provider. */
  dwid: string;
  dwname?: string;
  skus: readonly GoodsLine[];
  /** "pending": a provider must be chosen. */
  status: 'idle' | 'pending' | 'done' | 'fail';
  /** The saved bill. */
  pk?: string;
  errMsg?: string;
  /** Kept until the bill is saved, so that a retry after a lost response returns nothing twice. */
  hashkey?: string;
}

export const filterPositiveStock = <Line extends Pick<GoodsLine, 'invNum'>>(lines: readonly Line[]): Line[] =>
  lines.filter(({ invNum }) => numberOf(invNum) > 0);

/** One group for each provider in the order of the lines, then one for the goods without a provider. */
export function groupGoodsByProvider(
  lines: readonly GoodsLine[],
  providerOf: (styleId: Id) => Id | undefined,
): ReturnGroup[] {
  const byProvider = groupBy(lines, ({ styleid }) => {
    const dwid = String(providerOf(styleid) ?? '');
    return dwid === '0' ? '' : dwid;
  });
  const others = byProvider.get('');
  byProvider.delete('');
  const groups: ReturnGroup[] = [...byProvider].map(([dwid, skus]) => ({ dwid, skus, status: 'idle' }));
  return others ? [...groups, { dwid: '', skus: others, status: 'pending' }] : groups;
}

export const hasPendingProvider = (groups: readonly ReturnGroup[]): boolean =>
  groups.some(({ dwid, status }) => !dwid || status === 'pending');

export const selectGroupsToGenerate = (groups: readonly ReturnGroup[]): ReturnGroup[] =>
  groups.filter(({ status }) => status !== 'done');

interface PriceOptions {
  /** The user may see purchase prices. */
  hasPriceRight: boolean;
  round: number;
  purPriceOf(line: GoodsLine): number | string | undefined;
}

export function buildReturnPrice(line: GoodsLine, { hasPriceRight, round, purPriceOf }: PriceOptions) {
  const num = -Math.abs(numberOf(line.invNum));
  if (!hasPriceRight) return { num };
  const price = numberUtil.toFixed(purPriceOf(line) || 0, round) || 0;
  return { num, price, realprice: price, total: decimalMath.times(price, num) };
}

interface BillOptions extends PriceOptions {
  shopid: Id;
}

/** The purchase return of a group, as the save takes it. */
export function buildPurchaseReturnJsonparam({ dwid, skus, hashkey }: ReturnGroup, options: BillOptions) {
  const details = skus.map((line) => ({
    mat_propdres_styleid: line.styleid,
    mat_propdres_colorid: line.colorid,
    mat_propdres_sizeid: line.sizeid,
    ...buildReturnPrice(line, options),
  }));
  return {
    shopid: options.shopid,
    action: 'add' as const,
    roundoffNew: '1',
    dwid,
    wmsLocatId: SALE_BACK_LOCAT_ID,
    details,
    ...(hashkey && { hashkey }),
    ...(options.hasPriceRight && {
      totalnum: sumField(details, 'num'),
      totalsum: decimalMath.plus(0, ...details.map(({ total }) => total)),
    }),
  };
}
