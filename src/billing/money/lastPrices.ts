import { container } from '@client/base/container/storeContainer';
import { logFailure } from '@client/base/log/logFailure';
import { numberOf } from '@client/base/math/numberOf';
import { type SkuLastPrice } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import { runInAction } from 'mobx';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { lastPriceSourceOf, skuPriceBizTypeOf } from '../goods/billKinds';
import { ownPriceType } from '../goods/priceTypes';
import {
  type BillLine,
  getSKUKey,
  isPriceEmptyOrZero,
  isSpecialPriceSKU,
  joinSkuKey,
  type StyleGroup,
  waitsForLastPrice,
} from '../lines/billLine';
import { mapKeeping } from '../lines/groups';
import type { BillPrices } from './BillPrices';
import { billWideDiscount, creditsPaid, hasSkuPrices, type Pricing } from './pricing';
import { round } from './rounding';

/** What the price batches need of a sales form. */
export interface PricedForm {
  readonly id: string;
  readonly spus: StyleGroup[];
  readonly pricing: Pricing;
  readonly prices: Pick<BillPrices, 'reprice'>;
  updateGroups(change: (group: StyleGroup) => StyleGroup): void;
}

export interface BatchOptions {
  /** Default: true. */
  refillPay?: boolean;
  /** Only for lines that lack their last price. */
  onlyMissing?: boolean;
}

type PriceFields = Pick<BillLine, 'price' | 'originalPrice' | 'discount'>;

const params = () => container.resolve(BizParamsStore);
const api = () => container.resolve(SaleFlowApi);
const userShop = () => container.resolve(UserStore).user?.invid;
const styleIdOf = (line: BillLine) => String(line.mat_propdres_styleid);

/**
 * The price and discount of the last sale, which together are what the customer paid. A discount of the whole bill, or of
 * its customer, is on the lines already and counts instead, unless the line credits what was paid. Scanned goods do the same.
 */
const lastPriceFields =
  ({ price, discount }: Pick<SkuLastPrice, 'price' | 'discount'>, pricing: Pricing) =>
  (line: BillLine): PriceFields => {
    const hasDiscountInForce = !creditsPaid(line, pricing) && ![0, 1].includes(billWideDiscount(pricing));
    return hasDiscountInForce || !numberOf(discount) ? { price } : { price, discount };
  };

const partnerIdOf = (form: PricedForm) => String(form.pricing.customer?.id ?? '');

/** Special prices depend on no customer. */
const lacksLastPrice = (line: BillLine) => !isSpecialPriceSKU(line) && waitsForLastPrice(line);

export const isLastPriceMissing = (group: StyleGroup): boolean =>
  !isSpecialPriceSKU(group) && group.details.some(lacksLastPrice);

export const findMissingLastPriceSpus = (groups: readonly StyleGroup[]): StyleGroup[] =>
  groups.filter(isLastPriceMissing);

/** Sets the flag on the styles' lines. Special-price lines are exempt. */
export function markLastPriceFlagForStyleids(
  form: Pick<PricedForm, 'updateGroups'>,
  styleIds: readonly Id[],
  loadLastPriceFlag: boolean,
) {
  const ids = new Set(styleIds.map(String));
  form.updateGroups((group) => {
    if (!ids.has(styleIdOf(group)) || group.details.every(isSpecialPriceSKU)) return group;
    const details = mapKeeping(group.details, (line) =>
      isSpecialPriceSKU(line) ? line : { ...line, loadLastPriceFlag },
    );
    return { ...group, loadLastPriceFlag, details };
  });
}

/** The newest request of each form, by style id. */
const newestRequests = new WeakMap<PricedForm, Map<string, symbol>>();

/** Applies a response to the lines as they are then, unless the customer has changed or a newer request was sent. */
async function runBatch(
  form: PricedForm,
  styleIds: readonly Id[],
  { refillPay = true, onlyMissing = false }: BatchOptions,
  request: (dwid: string) => Promise<(line: BillLine) => PriceFields | undefined>,
): Promise<void> {
  if (!styleIds.length) return;
  const dwid = partnerIdOf(form);
  const newest = newestRequests.get(form) ?? new Map<string, symbol>();
  const own = Symbol();
  for (const id of styleIds) newest.set(String(id), own);
  newestRequests.set(form, newest);
  if (!onlyMissing) markLastPriceFlagForStyleids(form, styleIds, false);
  const pricesOf = await request(dwid);
  const current = new Set(styleIds.map(String).filter((id) => newest.get(id) === own));
  if (dwid !== partnerIdOf(form) || !current.size) return;
  const takesPrice = (line: BillLine) => current.has(styleIdOf(line)) && lacksLastPrice(line);
  runInAction(() => {
    form.prices.reprice((line) => (takesPrice(line) ? pricesOf(line) : undefined), { refillPay });
    markLastPriceFlagForStyleids(form, [...current], true);
  });
}

/** The bill's price type, else the customer's, else the default, else "1". */
export const resolveFixedPriceType = (current?: Id, ofCustomer?: Id, byDefault?: Id): string =>
  ownPriceType(current) ?? ownPriceType(ofCustomer) ?? String(byDefault || '1');

/** The customer's fixed prices, one request for all styles. Rejects when it fails. */
export const loadFixedDiscountPriceBatch = (
  form: PricedForm,
  styleIds: readonly Id[],
  options: BatchOptions = {},
) =>
  runBatch(form, styleIds, options, async (dwid) => {
    const { priceTypeSid, customer } = form.pricing;
    const byDefault = params().value('default_stdprice');
    const { dataList = [] } = await api().fetchFixedSalePriceBatch({
      dwid,
      shopid: userShop(),
      styleids: styleIds.join(','),
      pricetype: resolveFixedPriceType(priceTypeSid, customer?.pricetype, byDefault),
    });
    kwlog(`loadFixedDiscountPriceBatchs:${JSON.stringify(dataList)}`);
    const prices = new Map(
      dataList.map(({ styleId, originalPrice, price }) => [
        String(styleId),
        // A fixed price includes the customer's discount.
        { originalPrice, price: round(price, params().getPriceNumber()), discount: 1 },
      ]),
    );
    return (line) => prices.get(styleIdOf(line));
  });

/**
 * The customer's last price per style; in the fixed-discount mode the fixed price. A last price of 0 is ignored. Rejects
 * when the request fails.
 */
export function loadLastPrcieBatch(form: PricedForm, styleIds: readonly Id[], options: BatchOptions = {}) {
  if (params().isFixDiscount()) return loadFixedDiscountPriceBatch(form, styleIds, options);
  return runBatch(form, styleIds, options, async (dwid) => {
    const { dataList = [] } = await api().fetchLastPriceBatch({
      dwid,
      shopid: userShop(),
      styleids: styleIds.join(','),
      ...lastPriceSourceOf(form.pricing.billType),
      ...(form.id && { pk: form.id }),
    });
    kwlog(`sale-loadLastPrcieBatch:${JSON.stringify(dataList)}`);
    const priced = dataList.filter(({ price }) => !isPriceEmptyOrZero(price));
    const prices = new Map(priced.map((row) => [String(row.styleid), lastPriceFields(row, form.pricing)]));
    return (line) => prices.get(styleIdOf(line))?.(line);
  });
}

/** The customer's last price per SKU, one request after another. A price of 0 is ignored; one failure applies none. */
export const loadLastSkuPriceBatch = (
  form: PricedForm,
  styleIds: readonly Id[],
  options: BatchOptions = {},
) =>
  runBatch(form, styleIds, options, async (dwId) => {
    const bizType = String(skuPriceBizTypeOf(form.pricing.billType) ?? '');
    const prices = new Map<string, (line: BillLine) => PriceFields>();
    for (const styleId of styleIds) {
      const { data } = await api().fetchSkuLastPrice({
        jsonParam: { styleId, dwId, shopId: userShop(), bizType },
      });
      for (const row of data?.rows ?? []) {
        if (isPriceEmptyOrZero(row.price)) continue;
        prices.set(joinSkuKey(styleId, row.colorId, row.sizeId), lastPriceFields(row, form.pricing));
      }
    }
    return (line) => prices.get(getSKUKey(line))?.(line);
  });

/**
 * Loads the last prices of the groups, each style by the batch that fits it. Never rejects: a style whose request
 * failed is among `findMissingLastPriceSpus` afterwards.
 */
export async function loadLastPrices(
  form: PricedForm,
  groups: readonly StyleGroup[],
  options?: BatchOptions,
) {
  // Fixed prices are those of styles.
  const bySku = params().isFixDiscount() ? [] : groups.filter(({ matModel }) => hasSkuPrices(matModel));
  const byStyle = groups.filter((group) => !bySku.includes(group));
  await Promise.all([
    loadLastSkuPriceBatch(form, bySku.map(styleIdOf), options).catch(logFailure('loadLastPrices')),
    loadLastPrcieBatch(form, byStyle.map(styleIdOf), options).catch(logFailure('loadLastPrices')),
  ]);
}

/** Tries again for the lines whose last price is missing. Prices that the user has typed since stay. Never rejects. */
export function refreshLastPrice(form: PricedForm, options?: BatchOptions): Promise<void> {
  const missing = findMissingLastPriceSpus(form.spus);
  kwlog(`sale-failLoadLastPriceSpus= ${JSON.stringify(missing.map(styleIdOf))}`);
  return loadLastPrices(form, missing, { ...options, onlyMissing: true });
}
