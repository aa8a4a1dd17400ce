/*
 * Defines the report of stock movements by style, colour and size. The constructor passes the base
 * store a single definition that holds the filters, fields, sums and navigation targets. A row can
 * lead to two places: its first link opens the bill behind the movement, and the row itself opens
 * the stock flow of its item.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { SkuFlowRow } from '@client/contract/stock';
import { SearchPushType } from '@/components/list-filter/filterRow';
import { dateRow, inputRow, pickerRow, shopRow, styleRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { InventoryApi } from '@/core/api/InventoryApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { flowFields, flowSums, flowTitle } from './flowFields';
import { isBillTypeSupported, stockBillLink } from './stockBillLink';

const { t } = i18n;

/** Everything that came into the stock of the shops or left it. */
@injectable()
export class InventoryFlowStore extends ReportStore<SkuFlowRow> {
  constructor(api: InventoryApi) {
    // A local constant, because the definition is built before super returns, when this can't be
    // used yet.
    const params = container.resolve(BizParamsStore);
    super({
      title: '_home.stockFlow',
      request: api.fetchInvFlowList,
      filtersIn: 'jsonParam',
      search: 'styleCodeName',
      // As a function, it looks up the filter titles when the filters are built, not when the
      // definition is.
      filters: () => [
        dateRow(),
        styleRow('styleId'),
        shopRow('invId'),
        pickerRow('mainDeliver', SearchPushType.SearchPushTypeStaff, t('opPerson')),
        inputRow('mainBillno', t('billNo')),
      ],
      head: goods('styleCode', 'styleName', 'fileId'),
      // A bill type without support leaves opens undefined, so its title has no target. The
      // abstract is plain text for every row.
      links: (row) => [
        {
          text: flowTitle(row),
          opens: isBillTypeSupported(row.billType) ? () => stockBillLink(row) : undefined,
        },
        { text: row.abstractMsg },
      ],
      fields: {
        ...flowFields(),
        styleCode: styleNo(),
        colorName: text(() => params.getColorName()),
        sizeName: text(() => params.getSizeName()),
      },
      sort: ['optime', 'num', 'styleCode'],
      row: ['colorName', 'sizeName', 'num', 'afterChangeNum', 'invName', 'optime'],
      sums: flowSums,
      // The target uses other names than the row: matId is passed as id and fileIdSigned as
      // thumbUrl.
      opens: (row) => ({
        screen: 'CurrentInventoryFlow',
        payLoad: {
          id: row.matId,
          invid: row.invId,
          code: row.styleCode,
          name: row.styleName,
          fileid: row.fileId,
          thumbUrl: row.fileIdSigned,
          color: row.colorName,
          size: row.sizeName,
        },
      }),
    });
  }
}

export const InventoryFlowScreen = reportScreen(InventoryFlowStore);
