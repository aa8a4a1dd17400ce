import { numberUtil } from '@client/base/math/numberUtil';
import type { HomePageData } from '@client/contract/home';
import { type BizParamsStore, HIDDEN_MONEY } from '@/core/params/BizParamsStore';
import type { HomeStore } from './HomeStore';

export type FigureField = keyof HomePageData;

const seesSales = (params: BizParamsStore) => params.isSalesshowmoney();
const seesBalances = (params: BizParamsStore) => seesSales(params) && params.hasCustomerBalance();
const seesCosts = (params: BizParamsStore) => params.isSensitivePurprice();

/** The figures that are amounts, with the right that each needs besides that to see money. */
const AMOUNTS: Partial<Record<FigureField, typeof seesSales>> = {
  salesMoney: seesSales,
  paidMoney: seesSales,
  debtMoney: seesBalances,
  purinMoney: seesCosts,
  stockMoney: seesCosts,
};

/** A figure as the user may see it. */
export function figureText({ homePageData, bizParamsStore }: HomeStore, field: FigureField): string {
  const maySee = AMOUNTS[field];
  if (!maySee) return numberUtil.toThousands(homePageData[field]);
  if (!bizParamsStore.isShowMoney() || !maySee(bizParamsStore)) return HIDDEN_MONEY;
  return bizParamsStore.moneyText(homePageData[field]);
}
