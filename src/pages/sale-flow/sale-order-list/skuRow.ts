/*
 * Holds the header and the filter rows that reports on single colours and sizes of a style can
 * share.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { StockoutRow } from '@client/contract/saleOrders';
import { SearchPushType } from '@/components/list-filter/filterRow';
import { billShopRow, pickerRow } from '@/components/list-filter/rowMakers';
import type { CellHeader } from '@/components/table-list-cell/TableListCellItem';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';

/**
 * Any row with these four fields fits, so order lines can be passed as well as stockout rows.
 */
type Sku = Pick<StockoutRow, 'mat_code' | 'mat_name' | 'mat_color' | 'mat_size'>;

/** The header of a report's row about one colour and size. */
export const skuHeader = (sku: Sku): CellHeader => ({
  title: joinTexts([sku.mat_code, sku.mat_name], '  '),
  subTitle: joinTexts([sku.mat_color, sku.mat_size], ' / '),
});

/**
 * The names of colour and size come from the parameters, so the filters use the same words as the
 * details of a line.
 */
export const skuFilterRows = (params: Pick<BizParamsStore, 'getColorName' | 'getSizeName'>) => [
  billShopRow('shopid'),
  pickerRow('styleid', SearchPushType.SearchPushTypeMats, term.byGoodsName),
  pickerRow('colorid', SearchPushType.SearchPushTypeColor, params.getColorName()),
  pickerRow('sizeid', SearchPushType.SearchPushTypeSize, params.getSizeName()),
];
