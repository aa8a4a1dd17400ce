/*
 * Shows the orders of one style in two modes, by customer or by colour and size. The report's main
 * definition serves the customers, and the second mode brings its own request, head, fields, sort
 * order and row. Both use the same parameters, made from the route, and the same sums.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { OrderAnalysisRow } from '@client/contract/saleOrders';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, type ReportField, text } from '@/components/report/reportFields';
import { goods, name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { StyleOrdersParams } from './OrderDetailsParams';
import { ORDER_SUMS, orderFields } from './orderFigures';
import { withoutEmpty } from './withoutEmpty';

const { t } = i18n;

/**
 * The groups of columns are shared by both modes, so a change here reaches the sort order and the
 * row of each.
 */
const QUANTITIES = ['totalnumsum', 'delivernumsum', 'restnumsum'] as const;
const AMOUNTS = ['restsum', 'totalsum'] as const;
/**
 * Only the mode by colour and size shows the stock.
 */
const STOCK = ['invnum', 'availStockNum'] as const;

/**
 * The unit is overwritten after the spread, which keeps everything else that quantity sets.
 */
const withoutUnit = (title: TextKey): ReportField => ({ ...quantity(title), unitOf: undefined });

/** The orders of one style, by customer or by colour and size. */
@injectable()
export class StyleDetailByCustomerStore extends ReportStore<OrderAnalysisRow> {
  constructor(api: SaleOrderFlowApi) {
    // Resolved before super() because the titles below need it. That is allowed as long as nothing
    // up to there touches `this`.
    const params = container.resolve(BizParamsStore);
    const fields = {
      ...orderFields,
      dwxxname: text('customer'),
      stylecolor: text(() => params.getColorName()),
      stylesize: text(() => params.getSizeName()),
    };
    super({
      title: 'orderDetails',
      // The route may lack a period, shop or order type, and withoutEmpty takes such values out of
      // the request.
      request: (request) => api.fetchStyleDetailByCustomerData(withoutEmpty(request)),
      // Only these five values are sent, so the route's title stays out. shopId is renamed to
      // shopid on the way.
      params: ({ id, prodate1, prodate2, shopId, orderType }: Partial<StyleOrdersParams>) => ({
        ...{ id, prodate1, prodate2, orderType },
        shopid: shopId,
      }),
      isClassic: true,
      keyOf: 'content',
      head: name('dwxxname'),
      fields,
      sort: ['dwxxname', 'stylecolor', 'stylesize', ...QUANTITIES],
      row: ['stylecolor', 'stylesize', ...QUANTITIES, ...AMOUNTS],
      sums: ORDER_SUMS,
      modes: [
        { key: 'byCustomer', title: () => t('by', { name: t('customer') }) },
        {
          key: 'byStyle',
          // With the names Colour and Size, the pattern of 'by' is filled with 'Colour/Size'.
          title: () => t('by', { name: `${params.getColorName()}/${params.getSizeName()}` }),
          // This mode asks a different service method, but cleans the parameters in the same way.
          request: (request) => api.fetchStyleDetailByStyleData(withoutEmpty(request)),
          head: goods('stylecode', 'stylename', 'imgUrl'),
          fields: {
            ...fields,
            totalnumsum: withoutUnit('orderNum'),
            delivernumsum: withoutUnit('hasDeliverNum'),
            restnumsum: withoutUnit('unDeliverNum'),
            invnum: withoutUnit('stock'),
            availStockNum: withoutUnit('availableStockQuantity'),
          },
          sort: ['stylecolor', 'stylesize', ...QUANTITIES, ...STOCK],
          row: ['stylecolor', 'stylesize', ...QUANTITIES, ...AMOUNTS, ...STOCK],
        },
      ],
    });
  }
}

export const StyleDetailByCustomerScreen = reportScreen(StyleDetailByCustomerStore, { isSplit: false });
