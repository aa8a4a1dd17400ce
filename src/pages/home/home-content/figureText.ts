import { numberUtil } from '@client/base/math/numberUtil';
import type { HomePageData } from '@client/contract/home';
import { type AmountKind, visibleAmount } from '@/core/params/visibleAmount';
import type { HomeStore } from './HomeStore';

export type FigureField = keyof HomePageData;

/** The figures that are amounts. */
const AMOUNTS: Partial<Record<FigureField, AmountKind>> = {
  salesMoney: 'sales',
  paidMoney: 'sales',
  debtMoney: 'balance',
  purinMoney: 'cost',
  stockMoney: 'cost',
};

/** A figure as the user may see it, or a dash until the figures have been loaded once. */
export function figureText(store: HomeStore, field: FigureField): string {
  const { homePageData, hasFigures, bizParamsStore } = store;
  if (!hasFigures) return '–';
  const kind = AMOUNTS[field];
  const value = homePageData[field];
  return kind ? visibleAmount(bizParamsStore, kind, value) : numberUtil.toThousands(value);
}
