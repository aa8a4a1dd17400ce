/*
 * Provides the list of styles beyond a stock limit, for subclasses that choose the side. The alert
 * type given to the constructor decides the title, the request parameter, the label of the
 * distance and the detail screen. The base store builds the columns from the definition, and the
 * constructor then replaces the first with a goods cell. The header component reads the same
 * bottom items that the store computes from each answer and shows them above the list.
 */
import { container, useLocalStore } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { StockAlertType } from '@client/contract/messages';
import type { StockAlertRow } from '@client/contract/stock';
import { observer } from 'mobx-react-lite';
import { FigureBand } from '@/components/figure-band/FigureBand';
import type { PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, styleNo } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { GoodsTableCell } from '@/components/sort-bar/GoodsTableCell';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { InventoryApi } from '@/core/api/InventoryApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** How the pages name the distance from a stock limit. */
export const alertNames: Record<StockAlertType, TextKey> = {
  [StockAlertType.over]: 'overstock',
  [StockAlertType.short]: 'lowStock',
};

/** The table fits a phone at the largest font size, too. */
const GOODS_WIDTH = 140;

/** The styles whose stock has left its limits on one side. */
export abstract class StockAlertStore extends ReportStore<StockAlertRow> {
  constructor(api: InventoryApi, type: StockAlertType) {
    super({
      title: alertNames[type],
      request: api.fetchStockAlerts,
      filtersIn: 'jsonParam',
      // Sent with the request so that the service returns one side only; the request itself is the
      // same for both.
      params: () => ({ stockAlertType: type }),
      head: goods('style_code', 'style_name', 'fileid'),
      fields: {
        style_code: styleNo(),
        lessnum: quantity(alertNames[type]),
        invnum: quantity('stock'),
      },
      sort: ['lessnum', 'invnum'],
      row: ['lessnum', 'invnum'],
      sums: ['lessnum', 'invnum'],
      table: ['style_code', 'lessnum', 'invnum'],
      // Without limits by colour and size there is nothing more to show.
      opens: ({ id }) =>
        container.resolve(BizParamsStore).hasSystemParamPermission('style_stock_boundary_by_sku').val === '1'
          ? {
              screen: type === StockAlertType.over ? 'StockInDetail' : 'StockOutDetail',
              payLoad: { styleid: id },
            }
          : undefined,
    });
    // The header view already shows these sums above the list, so the bottom would repeat them.
    this.bottomDataHidden = true;
    // Relies on style_code being first in the table definition. The columns exist only after super
    // has run, and the remaining ones keep their order.
    const [styleColumn, ...figures] = this.columns;
    this.columns = [
      { ...styleColumn!, title: i18n.t('goods'), width: GOODS_WIDTH, render: renderGoods },
      ...figures,
    ];
  }

  /**
   * Puts the number of styles before the sums; an answer without a count shows 0.
   */
  protected getBottomItems(sums: object, answer: PageAnswer<StockAlertRow, object>) {
    return [
      { title: i18n.t('styleNum'), titleValue: String(answer.data?.count ?? 0) },
      ...super.getBottomItems(sums, answer),
    ];
  }
}

function renderGoods({
  originData: { style_code, style_name, fileid, fileidSigned },
}: TableListCellItem<StockAlertRow>) {
  return (
    <GoodsTableCell
      cell={{ styleCode: style_code, styleName: style_name, docIDs: fileid, docUrl: fileidSigned }}
    />
  );
}

/** The sums above the list. */
export const StockStatisticsHeaderView = observer(function StockStatisticsHeaderView() {
  // Observed, so the figures change when the store sets new bottom items. A missing value becomes
  // an empty text.
  const { bottomItems } = useLocalStore<StockAlertStore>();
  return (
    <FigureBand
      figures={bottomItems.map(({ title, titleValue }) => ({ label: title, value: titleValue ?? '' }))}
    />
  );
});
