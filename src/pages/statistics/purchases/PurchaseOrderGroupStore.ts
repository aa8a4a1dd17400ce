/*
 * Holds the report definition shared by the purchase order lists by style, provider and shop. A
 * subclass names its request and the parameter for its ids, and may replace the head. A pressed
 * row leads to PurchaseOrderDetail, which receives the filters in force together with the id of
 * that row.
 */
import { isIdSet } from '@client/base/util/isIdSet';
import type { ListResult } from '@client/contract/operation';
import type { PurchaseOrderGroupRow } from '@client/contract/purchaseSums';
import { classRow, last30DaysRow, seasonRow, shopRow } from '@/components/list-filter/rowMakers';
import type { ReportView } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { PURCHASE_ORDER_FIGURES, purchaseOrderFields } from './purchaseOrderFigures';

interface Grouping
  extends Pick<Partial<ReportView<PurchaseOrderGroupRow>>, 'searched' | 'shopParam' | 'head'> {
  request(params: object): Promise<ListResult<PurchaseOrderGroupRow>>;
  /** The parameter that hands a group's id to the details. */
  idParam: 'styleid' | 'dwid' | 'shopid';
}

/** Purchase orders by style, provider or shop. */
export abstract class PurchaseOrderGroupStore extends ReportStore<PurchaseOrderGroupRow> {
  /**
   * idParam stays here, for the filters and the link. The rest is spread after the default head,
   * so the head that a subclass passes wins, as the goods head of the list by style does.
   */
  constructor({ idParam, ...grouping }: Grouping) {
    super({
      head: name('name'),
      ...grouping,
      search: 'name',
      // The filters must not be named like one of the ids.
      filters: () => [
        last30DaysRow(),
        ...(idParam === 'shopid' ? [] : [shopRow('invid')]),
        classRow('classid'),
        seasonRow('season'),
      ],
      fields: purchaseOrderFields,
      sort: PURCHASE_ORDER_FIGURES,
      row: PURCHASE_ORDER_FIGURES,
      figure: 'num',
      sums: PURCHASE_ORDER_FIGURES,
      // With idParam 'dwid', a row { id: 9001, name: 'Mill' } opens the details with the filters,
      // title 'Mill' and dwid '9001'. The id is written last, so it wins over a filter of the same
      // name. The details take any of the three id parameters as shared by all lines, so a filter
      // called shopid would remove the shop from their sort choices. A row without a set id opens
      // nothing.
      opens: ({ id, name: title }, filter) =>
        isIdSet(id)
          ? { screen: 'PurchaseOrderDetail', payLoad: { ...filter, title, [idParam]: String(id) } }
          : undefined,
    });
  }
}
