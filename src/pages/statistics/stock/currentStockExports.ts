import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { StockTarget } from '@client/contract/stock';
import type { ExportItem } from '@/components/page-tableview/ExportMenu';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';

type Params = Record<string, unknown>;

const given = (name: string, value: unknown): Params => (value ? { [name]: value } : {});

/** The list's filters, without its order. All targets know the search text under this name. */
function filtersOf({ sortField: _, sortfieldOrder: __, stylecodename, ...filters }: Params): Params {
  return { ...filters, ...given('concatPropdresStyleCodePropdresStyleName', stylecodename) };
}

const filtersOfStyles = (params: Params): Params => ({
  ...filtersOf(params),
  ...given('stylecodename', params['stylecodename']),
});

/** The targets of colours and sizes know some filters under other names. Intended: the brand keeps its first one, too. */
function filtersOfSkus(params: Params): Params {
  const { dwid, season, ...filters } = filtersOf(params);
  return {
    ...filters,
    ...given('propdresStyleDwid', dwid),
    ...given('propdresStyleSeason', season),
    ...given('propdresStyleBrandid', filters['brandId']),
  };
}

/** What the list of styles in stock can be exported by. */
export function currentStockExports(): ExportItem[] {
  const by = (name: string) => i18n.t('by', { name });
  const excel = (target: string, title: string, exportParams: ExportItem['exportParams']): ExportItem => ({
    format: 'excel',
    target,
    title,
    documentTitle: title,
    exportParams,
  });
  const color = container.resolve(BizParamsStore).getColorName();
  const { byStyle, byColor, bySku } = StockTarget;
  return [
    excel(byStyle, by(term.byGoodsName), filtersOfStyles),
    excel(byColor, by(color), filtersOfSkus),
    excel(bySku, i18n.t('_stock.bySku'), filtersOfSkus),
  ];
}
