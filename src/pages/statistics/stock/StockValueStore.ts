import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { SearchPushType } from '@/components/list-filter/filterRow';
import {
  brandRow,
  classRow,
  marketDateRow,
  pickerRow,
  providerRow,
  seasonRow,
  shopRow,
  yearRow,
} from '@/components/list-filter/rowMakers';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import type { ReportDefinition } from '@/components/report/ReportDefinition';
import type { ReportParams } from '@/components/report/ReportParams';
import { ReportStore } from '@/components/report/ReportStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';

const { t } = i18n;

const withStores = { extInfo: { showSepStoreData: true } };
const stockShopRow = () => ({ ...shopRow('invid'), ...withStores });

/** The search and the filters that the reports of stock values share. */
export abstract class StockValueStore<Row extends object> extends ReportStore<Row> {
  constructor(definition: ReportDefinition<Row>) {
    const hasDepartments = container.resolve(BizParamsStore).isEnableDepartment();
    super({
      filtersIn: 'jsonparam',
      search: 'code',
      filters: () => [
        marketDateRow(),
        hasDepartments
          ? { ...pickerRow('depId', SearchPushType.SearchPushTypeDepartment, t('department')), ...withStores }
          : stockShopRow(),
        providerRow('dwid'),
        seasonRow('seasonid'),
        brandRow('brandid'),
        classRow('classid'),
        yearRow('year'),
      ],
      ...definition,
    });
  }

  /** The service expects the shop as a number. */
  protected paramsOf(question: ListQuestion): Record<string, unknown> {
    const { invid, ...params } = super.paramsOf(question);
    const shopId = Number(invid);
    return shopId ? { ...params, invid: shopId } : params;
  }

  /** A department can't stand for the shop that the page was opened for, so that shop gets a filter of its own. */
  setUpFilterSearchData(): void {
    super.setUpFilterSearchData();
    const { shopId = '0' }: ReportParams = this.routeParam;
    if (shopId !== '0' && !this.filterRows.some(({ key }) => key === 'invid')) {
      this.setFilterRows([...this.filterRows, stockShopRow()]);
    }
  }
}
