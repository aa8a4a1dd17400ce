import { container, injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import {
  convertRangeToDate,
  type Period,
  type PickerPrecision,
  TimeRangeValue,
  wholePeriod,
} from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import { DateGroup, SaleSumTarget } from '@client/contract/saleSums';
import { action, computed, makeObservable, observable, override } from 'mobx';
import { pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import { fullMode, mixedModes } from '@/components/report/mixedModes';
import type { ReportView } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { type ReportText, textOf } from '@/components/report/reportFields';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { type SaleAnalysisParams, SortItemOptions } from './SaleAnalysisParams';
import { salesByCustomer } from './SaleSumByCustomerStore';
import { salesByDate } from './SaleSumByDateStore';
import { salesByProvider } from './SaleSumByProviderStore';
import { salesByShop } from './SaleSumByShopStore';
import { salesByStyle } from './SaleSumBySPUListStore';
import { salesByDepartment } from './salesByDepartment';
import { salesByStaff } from './salesByStaff';

const { byShop, bySpu, byDate, byCustomer, byProvider, byStaff, byDepartment } = SortItemOptions;

const precisions: Record<DateGroup, PickerPrecision> = {
  [DateGroup.day]: 'day',
  [DateGroup.month]: 'month',
  [DateGroup.year]: 'year',
};

const firstRanges: Record<DateGroup, TimeRangeValue> = {
  [DateGroup.day]: TimeRangeValue.LAST_7_DAYS,
  [DateGroup.month]: TimeRangeValue.CURRENT_MONTH,
  [DateGroup.year]: TimeRangeValue.CURRENT_YEAR,
};

const modeOf = <Row extends object>(
  key: SortItemOptions,
  name: ReportText,
  target: string,
  view: ReportView<Row>,
  isOffered = true,
) =>
  fullMode({
    ...view,
    key,
    title: () => i18n.t('by', { name: textOf(name) }),
    exports: pdfAndExcel(target, { hasCustomFields: true }),
    isOffered: ({ parentShopId }) => isOffered && (!parentShopId || key === byDepartment),
  });

/** Sales by shop, style, date, customer, provider, staff member or department. */
@injectable()
export class SaleAnalysisFormStore extends ReportStore<object> {
  /** What the list by date groups by. */
  @observable dateGroupType = DateGroup.day;

  constructor(api: SaleSumApi) {
    const params = container.resolve(BizParamsStore);
    const groupings = mixedModes(
      modeOf(byShop, 'shop', SaleSumTarget.byShop, salesByShop(api)),
      modeOf(bySpu, 'styleName', SaleSumTarget.byStyle, salesByStyle(api)),
      modeOf(byDate, 'date', SaleSumTarget.byDate, { ...salesByDate(api), searchBarHidden: true }),
      modeOf(byCustomer, 'customer', SaleSumTarget.byCustomer, salesByCustomer(api)),
      modeOf(
        byProvider,
        'provider',
        SaleSumTarget.byProvider,
        salesByProvider(api),
        params.isSensitiveProvide(),
      ),
      modeOf(byStaff, 'clerk', SaleSumTarget.byStaff, salesByStaff(api)),
      modeOf(
        byDepartment,
        'department',
        SaleSumTarget.byDepartment,
        salesByDepartment(api),
        params.isEnableDepartment(),
      ),
    );
    super({ title: '_table.saleAnalysisForm', hasPeriodInSearchBar: true, ...groupings });
    this.updateSearchConfig({ filterHidden: true, sortFilterHidden: false });
    makeObservable(this);
  }

  @computed get pickerPrecision(): PickerPrecision {
    return precisions[this.dateGroupType];
  }

  /** Groups the list by date, and shows a fitting period. The caller must reload the list. */
  @action setDateGroupType(type: DateGroup): void {
    this.dateGroupType = type;
    this.showPeriod(convertRangeToDate(firstRanges[type]));
  }

  /** The list by date counts whole months or years, also after another list had a part of them. */
  @override setTabMode(key: string): void {
    super.setTabMode(key);
    if (key === byDate) this.showPeriod(wholePeriod(this.DateItem, this.pickerPrecision));
  }

  private showPeriod({ start, end }: Period): void {
    this.setDate(dateUtil.stringFromDate(start), dateUtil.stringFromDate(end));
  }

  /** Only the list by date chooses months or years. */
  @override setDate(start: string, end: string): void {
    this.period.unit = this.tabMode === byDate ? this.pickerPrecision : 'day';
    super.setDate(start, end);
  }

  @override setRouteParam(params: SaleAnalysisParams = {}): void {
    super.setRouteParam(params);
    const { parentShopId, prodate1 = '', prodate2 = '', shopId = '0', shopName = '' } = params;
    // A department opens with the period of the list, which may be all dates.
    if (parentShopId || (prodate1 && prodate2)) this.setDate(prodate1, prodate2);
    if (this.tabMode === byShop && shopId !== '0') this.setSearchText(shopName);
  }

  /** The shop that the page was opened for is searched by its name among the shops, and filters the other lists. */
  setUpFilterSearchData(): void {
    super.setUpFilterSearchData();
    const { shopId = '0', shopName: value }: SaleAnalysisParams = this.routeParam;
    if (shopId === '0') return;
    this.setFilterRows(
      this.filterRows.map((row) => (row.key === 'shopid' ? { ...row, paramValue: shopId, value } : row)),
    );
  }

  /** Only the list by date requires both dates. */
  protected get sendsOpenDates(): boolean {
    return this.tabMode === byDate;
  }

  /** These reports name the page size differently, and the one by date also the page. */
  getCommonParam(): Record<string, unknown> {
    const { pagesize: pageSize, ...common } = super.getCommonParam();
    return { ...common, pageSize, ...(this.tabMode === byDate && { pageNo: this.pageNo }) };
  }

  protected get furtherParams(): object | undefined {
    return this.tabMode === byDate ? { groupType: this.dateGroupType } : super.furtherParams;
  }

  protected getQuestion() {
    return { ...super.getQuestion(), dateGroupType: this.dateGroupType };
  }

  /** Intended: exports follow neither the order nor the search text, except the one by department. */
  getPdfParam(): Record<string, unknown> {
    const { filter, searchText } = this.getQuestion();
    const { stylename, dwname, providerName, shopid } = filter;
    return {
      ...this.furtherParams,
      ...filter,
      ...(stylename && { styleName: stylename }),
      ...(dwname && { dwname: encodeURIComponent(String(dwname)) }),
      ...(providerName && { providername: providerName }),
      ...(shopid && { shopId: shopid }),
      ...(this.tabMode === byDepartment && searchText && { depName: searchText }),
    };
  }

  /** A department opens with the filters of the list. */
  linkOf(row: TableListCellItem, from?: 'opens' | 'titleOpens' | 'cornerOpens') {
    const link = super.linkOf(row, from);
    if (link?.screen !== 'SaleAnalysisForm') return link;
    const defaultFilterParams = Object.fromEntries(
      this.filterSections.map(({ key, value, paramValue }) => [key, { value, paramValue }]),
    );
    return { ...link, payLoad: { ...link.payLoad, defaultFilterParams } };
  }
}
