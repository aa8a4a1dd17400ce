import { container } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { isRefusal } from '@client/base/request/KWError';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { SkuPriceBizType } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import {
  type BillLine,
  getSKUKey,
  isPriceEmptyOrZero,
  joinSkuKey,
  type StyleGroup,
} from '@/billing/lines/billLine';
import { hasSkuPrices } from '@/billing/money/pricing';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';

interface LastSale {
  price?: Id;
  discount?: Id;
}

type PaidPriceOf = (line: BillLine) => Pick<BillLine, 'price' | 'discount'> | undefined;

/** The prices in one shop, or in all without `shopid`. */
async function loadPricesIn(
  { dwid, shopid }: { dwid: Id; shopid?: Id },
  groups: readonly StyleGroup[],
): Promise<PaidPriceOf> {
  const paid = new Map<string, ReturnType<PaidPriceOf>>();
  if (!isIdSet(dwid)) return () => undefined;
  const add = (key: string, { price, discount }: LastSale) => {
    if (!isPriceEmptyOrZero(price)) paid.set(key, { price, discount: numberOf(discount) || 1 });
  };
  const api = container.resolve(SaleFlowApi);

  async function loadStyles(styleIds: readonly string[]) {
    if (!styleIds.length) return;
    const { dataList = [] } = await api.fetchLastPriceBatch({ dwid, shopid, styleids: styleIds.join() });
    for (const row of dataList) add(String(row.styleid), row);
  }
  async function loadSizes(styleId: string) {
    const jsonParam = { styleId, dwId: dwid, shopId: shopid, bizType: SkuPriceBizType.sale };
    const { data } = await api.fetchSkuLastPrice({ jsonParam });
    for (const row of data?.rows ?? []) add(joinSkuKey(styleId, row.colorId, row.sizeId), row);
  }

  const bySize = groups.filter(({ matModel }) => hasSkuPrices(matModel));
  const byStyle = groups.filter((group) => !bySize.includes(group));
  const idsOf = (some: typeof groups) => some.map((group) => String(group.mat_propdres_styleid));
  await Promise.all([loadStyles(idsOf(byStyle)), ...idsOf(bySize).map(loadSizes)]);
  return (line) => paid.get(getSKUKey(line)) ?? paid.get(String(line.mat_propdres_styleid));
}

/**
 * Finds the price and discount at which the customer last bought a piece in the order's shop. Nothing for goods that he has
 * not bought. A warehouse that enters an order itself is its shop, and has mostly sold nothing: then the last sale in any
 * shop counts for the goods that it has not sold to him.
 */
export async function loadPaidPrices(
  { dwid, shopid, invid }: { dwid: Id; shopid: Id; invid: Id | undefined },
  groups: readonly StyleGroup[],
): Promise<PaidPriceOf> {
  const inShop = await loadPricesIn({ dwid, shopid }, groups);
  if (!sameId(shopid, invid)) return inShop;
  const unsold = groups.filter(({ details }) => details.some((line) => !inShop(line)));
  const inAnyShop = await loadPricesIn({ dwid }, unsold).catch((error): PaidPriceOf => {
    // The service may require a shop.
    if (isRefusal(error)) return () => undefined;
    throw error;
  });
  return (line) => inShop(line) ?? inAnyShop(line);
}
