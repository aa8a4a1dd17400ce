import { assumed } from './assumed';
import {
  byApiKey,
  byInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type ServerResult,
} from './operation';
import type { Id } from './session';

/** What the profits are grouped by. */
export enum ProfitGroup {
  style = 'spu',
  customer = 'dwxx',
  staff = 'deliver',
  provider = 'provider',
  brand = 'brand',
  priceType = 'pricetype',
  /** What one piece was sold for. */
  price = 'price',
  day = 'day',
}

/** The sales of goods, net of returns and without charges. The ratios are the profit in percent of cost and sales. */
export type ProfitFigures = Record<
  'profitval' | 'costProfitRatio' | 'saleProfitRatio' | 'num' | 'total' | 'costsum',
  string
>;

export interface ProfitRow extends ProfitFigures {
  /** Empty for goods without a provider and the like. */
  groupId: string;
  groupname: string;
  /** Only of styles. */
  code?: string;
  fileid?: string;
  fileidSigned?: string;
}

export interface ProfitFilter extends DateFilter {
  groupType: ProfitGroup;
  /** A part of the group's name or of the style's number. */
  name: string;
  /** "0": only what earned money, "1": only what lost some. */
  lossFlag: '0' | '1';
  shopId: Id;
  dwId: Id;
  dwTypeId: Id;
  deliver: Id;
  styleid: Id;
  providerId: Id;
  brandId: Id;
}

/** A style's sale prices, and what it was sold for. */
export interface StylePrices {
  /** By price type, without those that are 0. */
  salePrices: { name: string; price: string }[];
  /** Pieces by price, the lowest price first. */
  soldAt: { price: string; num: string }[];
  /** The average price of each day with sales. */
  trend: { prodate: string; price: string }[];
}

export const profitOps = {
  /** The most profitable group first, and days from the newest. */
  groups: byInterface<ListParams<ProfitFilter>, ListResult<ProfitRow, Partial<ProfitFigures>>>(
    assumed('ql-profit-by-group'),
  ),
  stylePrices: byApiKey<{ jsonParam: { styleId: Id } }, ServerResult<Partial<StylePrices>>>(
    'qv-vek-profitStylePriceInstrument',
  ),
};
