/*
 * Holds the report definition shared by the purchase lists that differ only in what they group by.
 * A subclass passes a Grouping to the constructor, which completes it with the common filters,
 * fields, sort keys and totals and hands the result to ReportStore.
 */
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { ListResult } from '@client/contract/operation';
import type { PurchaseGroupRow } from '@client/contract/purchaseSums';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { PURCHASE_SUMS, purchaseFields } from './purchaseFigures';
import { purchaseFilters } from './purchaseFilters';

interface Grouping {
  request(params: object): Promise<ListResult<PurchaseGroupRow>>;
  /** What the purchases are grouped by. */
  searched: TextKey;
  /** The filter by the same. */
  filter: 'maindwid' | 'classid' | 'brandid';
}

/** Goods taken in and returned, by provider, class or brand. */
export abstract class PurchageSumGroupStore extends ReportStore<PurchaseGroupRow> {
  /**
   * filter is split off because it only shapes the filter list: 'classid' makes purchaseFilters
   * drop its class row. The request and searched go on to ReportStore as they are.
   */
  constructor({ filter, ...grouping }: Grouping) {
    super({
      ...grouping,
      search: 'name',
      filters: purchaseFilters(filter),
      head: name('name'),
      fields: purchaseFields,
      sort: PURCHASE_SUMS,
      row: ['num', 'asknum', 'diffnum', 'askcountnum', 'total'],
      figure: 'num',
      sums: PURCHASE_SUMS,
    });
  }
}
