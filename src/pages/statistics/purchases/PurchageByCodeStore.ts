import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { PurchaseSkuRow } from '@client/contract/purchaseSums';
import { inputRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { provider, styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { PurchageSumApi } from '@/core/api/PurchageSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';
import { PURCHASE_SUMS, purchaseFields } from './purchaseFigures';
import { purchaseFilters } from './purchaseFilters';

/** Purchases by style, colour and size. */
@injectable()
export class PurchageByCodeStore extends ReportStore<PurchaseSkuRow> {
  constructor(api: PurchageSumApi) {
    const params = container.resolve(BizParamsStore);
    const fields = {
      ...purchaseFields,
      styleid: styleNo(),
      mat_name: text('name'),
      dw_name: provider(),
      mat_class: text('class'),
      mat_brand: text('brand'),
      mat_season: text('season'),
      marketdate: text('_filter.marketDate'),
      mat_color: text(() => params.getColorName()),
      mat_size: text(() => params.getSizeName()),
    };
    super({
      request: api.fetchPurchageSumByCode,
      filters() {
        const [period, style, ...others] = purchaseFilters()();
        const styleName = inputRow('stylename', term.byGoodsName + i18n.t('name'));
        return [period!, style!, styleName, ...others];
      },
      keyOf: 'content',
      head: goods('mat_code', 'mat_name', 'fileid'),
      fields,
      sort: [
        'styleid',
        'mat_name',
        'dw_name',
        { field: 'mat_class', serverName: 'classid' },
        { field: 'mat_brand', serverName: 'brandid' },
        { field: 'mat_season', serverName: 'season' },
        'marketdate',
        'mat_color',
        'mat_size',
        'num',
        'asknum',
        'diffnum',
        'askcountnum',
      ],
      row: [
        'dw_name',
        'mat_class',
        'mat_brand',
        'mat_season',
        'marketdate',
        'mat_color',
        'mat_size',
        { field: 'asknum', title: 'takeGoodsNum' },
        'diffnum',
        { field: 'askcountnum', title: '_goods.takeTimes' },
      ],
      sums: PURCHASE_SUMS,
      // The first tab of users who may not see providers.
    });
  }
}

export const PurchageSumByCodeView = reportTab(PurchageByCodeStore);
