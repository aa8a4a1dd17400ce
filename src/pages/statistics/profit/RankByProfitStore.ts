import { container, injectable } from '@client/base/container/storeContainer';
import { ChosenPeriod } from '@client/base/date/ChosenPeriod';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { isIdSet } from '@client/base/util/isIdSet';
import { ProfitGroup, type ProfitRow } from '@client/contract/profits';
import { pressSortItem } from '@client/vek-component/list/sortItems';
import { override } from 'mobx';
import { SearchPushType } from '@/components/list-filter/filterRow';
import {
  brandRow,
  customerRow,
  pickerRow,
  providerRow,
  shopRow,
  styleRow,
} from '@/components/list-filter/rowMakers';
import type { PageTableColumn } from '@/components/page-tableview/PageTableExtBaseStore';
import type { ReportMode } from '@/components/report/ReportDefinition';
import type { ReportParams } from '@/components/report/ReportParams';
import { ReportStore } from '@/components/report/ReportStore';
import { goods, name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { ProfitApi } from '@/core/api/ProfitApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { profitColumns, profitFields } from './profitFields';

const { t } = i18n;

const seesProviders = () => container.resolve(BizParamsStore).isSensitiveProvide();

/** All filters but the one by what the ranking is grouped by. */
const filtersWithout = (grouping?: string) => () =>
  [
    shopRow('shopId'),
    customerRow('dwId'),
    pickerRow('dwTypeId', SearchPushType.SearchPushTypeCustCate, t('customerCategory')),
    styleRow('styleid'),
    ...(seesProviders() ? [providerRow('providerId')] : []),
    brandRow('brandId'),
  ].filter(({ key }) => key !== grouping);

const rankingBy = (
  key: ProfitGroup,
  groupName: TextKey,
  more: Partial<ReportMode<ProfitRow>> = {},
): ReportMode<ProfitRow> => ({
  key,
  title: () => t('by', { name: t(groupName) }),
  searched: groupName,
  params: () => ({ groupType: key }),
  ...more,
});

/** What has earned the most, by one grouping at a time. Each grouping has a period of its own. */
@injectable()
export class RankByProfitStore extends ReportStore<ProfitRow> {
  private readonly periods = new Map<string, ChosenPeriod>();
  private firstPeriod = this.heldPeriod;

  constructor(api: ProfitApi) {
    super({
      title: '_table.RankByProfit',
      request: api.fetchProfits,
      filtersIn: 'jsonparam',
      hasPeriodInSearchBar: true,
      search: 'name',
      filters: filtersWithout(),
      modes: [
        rankingBy(ProfitGroup.style, 'styleNo', {
          placeholder: 'inputCodeOrNameForSearch',
          filters: filtersWithout('styleid'),
          head: goods('code', 'groupname', 'fileid'),
          titleOpens: ({ groupId }) => ({ screen: 'GoodsDetails', payLoad: { id: groupId } }),
        }),
        rankingBy(ProfitGroup.customer, 'customer', {
          filters: filtersWithout('dwId'),
          titleOpens: ({ groupId, groupname }) =>
            isIdSet(groupId) && groupname
              ? { screen: 'CustomerInfoNew2', payLoad: { id: groupId } }
              : undefined,
        }),
        rankingBy(ProfitGroup.staff, 'clerk'),
        rankingBy(ProfitGroup.provider, 'provider', {
          isOffered: seesProviders,
          filters: filtersWithout('providerId'),
          titleOpens: ({ groupId, groupname }) =>
            isIdSet(groupId) && groupname ? { screen: 'ProviderInfo', payLoad: { id: groupId } } : undefined,
        }),
        rankingBy(ProfitGroup.brand, 'brand', { filters: filtersWithout('brandId') }),
        rankingBy(ProfitGroup.priceType, 'price', { placeholder: 'searchByPriceType' }),
      ],
      head: name('groupname'),
      keyOf: ({ groupId }) => groupId,
      fields: profitFields,
      sort: [],
      row: [],
      sums: ['profitval', 'num', 'total', 'costsum'],
      tableTitle: 'name',
      table: profitColumns,
    });
  }

  @override setRouteParam(params: ReportParams = {}): void {
    super.setRouteParam(params);
    this.setParam(params.prodate1, params.prodate2, params.shopId, params.shopName);
    this.firstPeriod = this.heldPeriod;
  }

  @override setTabMode(key: string): void {
    this.moveDatesOn();
    this.periods.set(this.tabMode, this.heldPeriod);
    super.setTabMode(key);
    const period = this.periods.get(this.tabMode) ?? this.firstPeriod;
    period.moveOn();
    this.setDate(period.start, period.end);
  }

  /** A copy, which moves on by itself while another grouping is shown. */
  private get heldPeriod(): ChosenPeriod {
    const held = new ChosenPeriod();
    held.choose(this.DateItem);
    return held;
  }

  /** The first press sorts descending, and another reverses the order. */
  @override onColSortItemClick(column: Pick<PageTableColumn, 'dataIndex' | 'key'>): void {
    this.columns = pressSortItem(this.columns, column);
  }
}

export const RankByProfitScreen = reportScreen(RankByProfitStore, {
  isSplit: false,
  tableProps: { hideIndex: false },
});
