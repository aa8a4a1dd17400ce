import { i18n } from '@client/base/i18n/i18n';
import type { StockFigures } from '@client/contract/goodsStatistics';
import { appendScmCuttingCol, SCM_CUTTING_FIELD } from './scmCutting';

/** The storage key of the chosen statistics, which all stock tables share. */
export const CHECKKEYS_LOCAL = 'CHECKKEYSLOCAL';
export const CHECKMODE_LOCAL = 'CHECKMODELOCAL';

export type StatisticKey = keyof StockFigures;

export interface Statistic {
  name: string;
  key: StatisticKey;
}

export function stockStatistics(showDisNum: boolean): Statistic[] {
  const { t } = i18n;
  const all: Statistic[] = [
    { name: t('stock'), key: 'invnum' },
    { name: t('toBeStocked'), key: 'purednum' },
    { name: t('toBeDelivered'), key: 'ordernum' },
    { name: t('availableStockOfSku'), key: 'availStockNum' },
    { name: t('inTransit'), key: 'onroadnum' },
    { name: t('_list._inv.salesnum'), key: 'toltalnum' },
    { name: t('_list._inv.purnum'), key: 'purchaseToltalnum' },
    { name: t('allocatedQuantity'), key: 'disNum' },
    { name: t('sellableStock'), key: 'availSaleStockNum' },
  ];
  return all.filter(({ key }) => showDisNum || key !== 'disNum');
}

/** Adds the cutting quantity when the rows carry it. */
export const buildAllRows = (
  statistics: readonly Statistic[],
  rows?: readonly StockFigures[],
): readonly Statistic[] => appendScmCuttingCol(statistics, rows);

/** The same for a list that may already have it. */
export const buildDefaultRows = (statistics: readonly Statistic[], rows?: readonly StockFigures[]) =>
  statistics.some(({ key }) => key === SCM_CUTTING_FIELD) ? statistics : buildAllRows(statistics, rows);
