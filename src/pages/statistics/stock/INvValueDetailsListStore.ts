/*
 * Configures a report on the stock value of one style in one shop, split by colour and size. The
 * opening screen passes the style and shop as payload, which becomes the request's filters. The
 * base class receives the whole definition, including the sums of quantity and money and the
 * longer list of fields for the details view.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { SkuValueRow } from '@client/contract/stock';
import type { ReportParams } from '@/components/report/ReportParams';
import { ReportStore } from '@/components/report/ReportStore';
import { cost, quantity, styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { InventoryApi } from '@/core/api/InventoryApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';

/**
 * Both ids are needed by whoever opens this report, since they are its only filters set here.
 */
export interface StockValueDetailsParams extends ReportParams {
  /** Filters of the request. */
  payload: { styleid: string; invid: string };
}

/** The value at cost of what lies in a shop of one style, by colour and size. */
@injectable()
export class INvValueDetailsListStore extends ReportStore<SkuValueRow> {
  /**
   * The parameter store is held in a local, as this is not available before super returns.
   */
  constructor(api: InventoryApi) {
    const params = container.resolve(BizParamsStore);
    super({
      // Joined from three parts on each call, so the term for goods is the current one.
      title: () => i18n.t('_table.stockValuePrefix') + term.byGoodsName + i18n.t('detailsSuffix'),
      request: api.fetchInvValueDetails,
      filtersIn: 'jsonparam',
      // Copies the payload, so the request's filters are a separate object from the route's. The
      // cast is needed because the definition sees the payload with a wider type.
      params: ({ payload }) => ({ ...(payload as StockValueDetailsParams['payload']) }),
      head: goods('stylecode', 'stylename', 'stylefileid'),
      fields: {
        stylecode: styleNo(),
        stylename: text('name'),
        colorname: text(() => params.getColorName()),
        sizename: text(() => params.getSizeName()),
        invname: text('shop'),
        invnum: quantity('num'),
        total: cost('money'),
      },
      sort: ['colorname', 'sizename', 'invnum', 'total'],
      row: ['colorname', 'sizename', 'invnum', 'total'],
      sums: ['invnum', 'total'],
      details: ['stylecode', 'stylename', 'colorname', 'sizename', 'invname', 'invnum', 'total'],
      cornerOpens: 'details',
    });
  }
}

/**
 * The option isSplit is turned off for this report.
 */
export const InvValueDetailsListScreen = reportScreen(INvValueDetailsListStore, { isSplit: false });
