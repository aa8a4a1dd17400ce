/*
 * Lists the single order lines behind a row of the purchase order lists. The page is opened with
 * the id of a style, provider or shop plus the filters of the list it came from, and passes all
 * but the title to the request. From the same parameters, buildSortItems works out which field has
 * one value throughout and removes it from the sort choices.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import type { PurchaseOrderedRow } from '@client/contract/purchaseSums';
import { action, makeObservable, override } from 'mobx';
import { ReportStore } from '@/components/report/ReportStore';
import { provider, styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { PurchageSumApi } from '@/core/api/PurchageSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { PurchaseOrderDetailParams } from './PurchaseOrderDetailParams';
import { PURCHASE_ORDER_FIGURES, purchaseOrderFields } from './purchaseOrderFigures';

/** The fields that all rows share, by the parameter that the page was opened with. */
const SHARED = { styleid: 'mat_code', dwid: 'providername', shopid: 'shopname' } as const;

/** The lines of the purchase orders of a style, a provider or a shop. */
@injectable()
export class PurchaseOrderDetailStore extends ReportStore<PurchaseOrderedRow> {
  constructor(api: PurchageSumApi) {
    // Kept in a local variable because this cannot be used before super returns. The colour and
    // size titles below read it only when they are called.
    const params = container.resolve(BizParamsStore);
    super({
      title: '_home.purchaseOrderDetails',
      request: api.fetchPurchaseOrderDetailData,
      // The title is only for display, so it is kept out of the request. The rest, such as dwid
      // and the list's filters, is sent as it came.
      params: ({ title: _, ...filters }) => filters,
      head: goods('mat_code', 'mat_name', 'fileid'),
      fields: {
        ...purchaseOrderFields,
        billno: text('billNo'),
        prodate: text('date'),
        providername: provider(),
        shopname: text('shop'),
        mat_code: styleNo(),
        mat_color: text(() => params.getColorName()),
        mat_size: text(() => params.getSizeName()),
      },
      sort: ['billno', 'prodate', 'mat_code', 'providername', 'shopname', ...PURCHASE_ORDER_FIGURES],
      row: [
        'mat_color',
        'mat_size',
        ...PURCHASE_ORDER_FIGURES,
        'billno',
        'prodate',
        'providername',
        'shopname',
      ],
      figure: 'num',
      sums: PURCHASE_ORDER_FIGURES,
    });
    // Needed here because this class declares an action of its own, and possible only once super
    // has returned.
    makeObservable(this);
  }

  /**
   * The parent goes first, because buildSortItems reads the parameters back from routeParam.
   */
  @override setRouteParam(params: PurchaseOrderDetailParams = {}): void {
    super.setRouteParam(params);
    this.buildSortItems();
  }

  /** Leaves out what all rows share. */
  @action buildSortItems(): void {
    // The cast only gives access to the id parameters and checks nothing at run time.
    const params = this.routeParam as PurchaseOrderDetailParams;
    // Opened with { dwid: '9001' }, this gives ['providername']. A missing or empty parameter adds
    // nothing, as flatMap drops the empty array.
    const shared = Object.entries(SHARED).flatMap(([param, field]) => (params[param] ? field : []));
    this.sortItems = this.sortItems.filter(({ key }) => !(shared as string[]).includes(key));
  }
}

export const PurchaseOrderDetailScreen = reportScreen(PurchaseOrderDetailStore, { isSplit: false });
