import type { AccountSet } from '../../core/AccountSet';
import { matchingRows } from '../../core/selectRows';
import { type Style, styles } from '../../seed/goods';

/** Parameters of stock reports that do not filter the styles. */
const OTHER_FILTERS = [
  'invid',
  'invids',
  'depId',
  'styleid',
  'propdresColorid',
  'propdresSizeid',
  'stockFlag',
  'scmCuttingAvailFlag',
  'needFieldStatus',
];

/** The styles that a stock report is about. */
export const stockStyles = (set: AccountSet, params: object): Style[] =>
  matchingRows(set.table(styles).all(), params, {
    search: {
      concatPropdresStyleCodePropdresStyleName: ['code', 'name'],
      stylecodename: ['code', 'name'],
      code: ['code', 'name'],
    },
    fields: {
      propdresStyleid: 'id',
      propdresStyleids: 'id',
      styleids: 'id',
      propdresStyleFlag: 'delflag',
      propdresStyleYear1: 'year',
      propdresStyleClassid: 'classid',
      propdresStyleBrandid: 'brandid',
      propdresStyleDwid: 'dwid',
      propdresStyleSeason: 'season',
      brandId: 'brandid',
      seasonid: 'season',
    },
    ignores: OTHER_FILTERS,
  });
