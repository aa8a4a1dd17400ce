/*
 * Lists goods that are still owed, in four tabs: by style, customer, provider, and colour and
 * size. The modes come from `owedModes`; the first two are changed to use one grouped request,
 * told apart by `disType`, and to export owed goods only. Loading the first tab also stores its
 * sum, which `tabItems` then shows in that tab's title whichever tab is open. `linkOf` passes the
 * search text on, so that the details add up to the row that was pressed.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import type { OwedRecord } from '@client/contract/deliveryAnalysis';
import { OwedGrouping } from '@client/contract/owedGoods';
import { permissionMap } from '@client/contract/permissions';
import { makeObservable, observable } from 'mobx';
import { shopRow } from '@/components/list-filter/rowMakers';
import type { ListQuestion, PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import type { ReportMode } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { reportScreen } from '@/components/report/reportScreen';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { owedModes, SortItemOptions } from './owedModes';
import { owedFields, styleHead } from './owedRows';

const { byStyleCode, byCustomer, byProvder, byStyleCodeDetails } = SortItemOptions;

/** Without this parameter, the export lists all goods that were sold. */
const exportsOwedOnly = (mode: ReportMode<OwedRecord>): ReportMode<OwedRecord> => ({
  ...mode,
  // The flag comes last, so it wins over the mode's own parameters. A mode without `exportParams`
  // still sends the flag, as spreading `undefined` adds nothing.
  exportParams: (params) => ({ ...mode.exportParams?.(params), hasRestSumOnly: 1 }),
});

function modesOf(api: SaleFlowApi): ReportMode<OwedRecord>[] {
  // Built anew for each store. The spreads below copy the shared modes and override parts of them;
  // what isn't named, such as `keyOf`, `opens` and `exports`, stays as in `owedModes`.
  const modes = owedModes(api);
  return [
    {
      ...exportsOwedOnly(modes[byStyleCode]),
      title: '_statistics.owe',
      request: api.fetchSaleDeliverSumByGroup,
      params: () => ({ disType: OwedGrouping.style, allFlag: 1 }),
      search: 'styleName',
      sort: ['restNum'],
      row: ['invNum', 'puredNum', 'restNum'],
    },
    {
      ...exportsOwedOnly(modes[byCustomer]),
      title: 'customer',
      request: api.fetchSaleDeliverSumByGroup,
      // This replaces the `params` of the shared mode instead of adding to them, so
      // `showDwxxBalance` has to be repeated for the balance column.
      params: () => ({ disType: OwedGrouping.customer, showDwxxBalance: 1 }),
      search: 'dwname',
      searched: 'customer',
      sort: ['restNum', 'owingDays'],
      row: ['dwBalance', 'owingDays', 'restNum'],
    },
    { ...modes[byProvder], title: 'provider' },
    { ...modes[byStyleCodeDetails], title: () => i18n.t('particulars').trim(), search: 'styleName' },
  ];
}

/** What is still owed, with its stock, its customers' balances and the days that they have waited. */
@injectable()
export class SaleDeliverOweAnalyseStore extends ReportStore<OwedRecord> {
  /** The sums of all styles, which the first tab shows. */
  @observable.ref sumData: Partial<OwedRecord> = {};

  constructor(api: SaleFlowApi, permissionSvc: PermissionSvc) {
    super({
      title: '_table.saleDeliverAnalyse',
      request: api.fetchSaleDeliverSumByGroup,
      filtersIn: 'jsonParam',
      hasPeriodInSearchBar: true,
      filters: () => [shopRow('shopid')],
      head: styleHead,
      fields: owedFields,
      sort: ['totalNum', 'restNum', 'deliverNum'],
      row: [],
      figure: 'restNum',
      sums: ['restNum'],
      modes: modesOf(api),
    });
    // MobX needs this call in the constructor to make the decorated `sumData` observable. It is
    // observed by reference, so it must be replaced as a whole; changing a field inside it would
    // not update the tab's title.
    makeObservable(this);
    this.bottomDataHidden = !permissionSvc.hasPermission(permissionMap.sendGoods.oweBillAnalysis.sum.id);
  }

  get tabItems() {
    // A sum that is missing (NaN) or "0" counts as false and adds no number; a sum of "12" adds it
    // in brackets, in the punctuation of the language.
    const total = Number(this.sumData.restNum) ? punctuate`（${this.sumData.restNum}）` : '';
    return super.tabItems.map(({ key, item }) => ({
      key,
      item: { title: key === byStyleCode ? item.title + total : item.title },
    }));
  }

  /**
   * Later pages and other tabs leave the stored sum alone, so the first tab keeps its number while
   * another one is open. A first page without a sum clears it.
   */
  protected onPageLoaded(answer: PageAnswer<OwedRecord, Partial<OwedRecord>>, isFirst: boolean): void {
    super.onPageLoaded(answer, isFirst);
    if (isFirst && this.tabMode === byStyleCode) this.sumData = answer.data?.sum ?? {};
  }

  /**
   * When all dates are chosen, the request then carries no `prodate1`.
   */
  protected get sendsOpenDates(): boolean {
    return false;
  }

  /** Intended: an empty search text is sent, too. */
  protected paramsOf(question: ListQuestion): Record<string, unknown> {
    // Modes without a search parameter add nothing. The parameters of the base class come last and
    // win if they use the same name.
    const { searchParam } = this;
    return { ...(searchParam && { [searchParam]: question.searchText }), ...super.paramsOf(question) };
  }

  /** The details show what the list does: owed goods, narrowed by the search text. */
  linkOf(row: TableListCellItem<OwedRecord>, from?: 'opens' | 'titleOpens' | 'cornerOpens') {
    const link = super.linkOf(row, from);
    // Links to other pages, such as the goods or the customer, stay as they are. So do those of
    // the provider tab, which has no search text to hand on.
    if (link?.screen !== 'SaleDeliverAnalyseDetailsList' || this.tabMode === byProvder) return link;
    // The details know the style filter as `stylename`, though the list's own request calls it
    // `styleName`. The text is spread after the payload, so it replaces a filter of the same name;
    // without a text, that filter stays.
    const searched = this.tabMode === byCustomer ? 'dwname' : 'stylename';
    const text = this.appliedSearchText;
    return {
      ...link,
      payLoad: { ...link.payLoad, hasRestSumOnly: '1', ...(text && { [searched]: text }) },
    };
  }
}

export const SaleDeliverOweTableScreen = reportScreen(SaleDeliverOweAnalyseStore);
