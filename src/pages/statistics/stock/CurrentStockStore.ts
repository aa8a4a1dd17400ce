import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { StockFlag } from '@client/contract/stock';
import type { SortItem } from '@client/vek-component/list/sortItems';
import {
  detectScmCuttingEnabled,
  SCM_CUTTING_PARAM,
  scmCuttingTitle,
  syncScmCuttingSortItem,
} from '@/components/color-size-table/scmCutting';
import { type FilterRow, SearchType } from '@/components/list-filter/filterRow';
import { classRow, dropDownRow, yearRow } from '@/components/list-filter/rowMakers';
import type { PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import type { ReportDefinition } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, type ReportField } from '@/components/report/reportFields';
import { BizParamsStore } from '@/core/params/BizParamsStore';

const { t } = i18n;

/** A figure that the page is about. */
export const emphasised = (field: ReportField): ReportField => ({
  ...field,
  colorOf: (_, colors) => colors.navKeyInfoColor,
});

/** Only the records of companies with a linked cutting system have it. */
export const cuttingQuantity = (): ReportField => ({
  ...quantity(scmCuttingTitle),
  isLeftOut: (value) => (value ?? '') === '',
});

export const stockFlagRow = (): FilterRow => ({
  ...dropDownRow('stockFlag', t('stockFilter'), [
    { name: `${t('greaterThan')}0`, id: StockFlag.above },
    { name: `${t('lessThan')}0`, id: StockFlag.below },
    { name: `${t('equalTo')}0`, id: StockFlag.zero },
    { name: `${t('unEqualTo')}0`, id: StockFlag.notZero },
  ]),
  placeholder: t('selectCondition'),
});

export const stockYearRow = (): FilterRow => yearRow('propdresStyleYear1');

export const stockClassRow = (): FilterRow => ({
  ...classRow('propdresStyleClassid'),
  type: SearchType.SearchTypeSearchDropDown,
  dropdownSearchType: 'goodsClass',
});

/** A list of the current stock, which can be sorted by the goods in cutting production if there are any. */
export abstract class CurrentStockStore<Row extends object> extends ReportStore<Row> {
  constructor(definition: ReportDefinition<Row>) {
    super(definition);
    // A row with the id of an earlier one replaces it.
    this.useArray = false;
  }

  protected hasCutting({ dataList }: PageAnswer<Row, object>): boolean {
    const { val } = container.resolve(BizParamsStore).hasSystemParamPermission(SCM_CUTTING_PARAM);
    return detectScmCuttingEnabled(dataList, val);
  }

  protected onPageLoaded(answer: PageAnswer<Row, object>, isFirst: boolean): void {
    super.onPageLoaded(answer, isFirst);
    if (isFirst) this.sortItems = syncScmCuttingSortItem<SortItem>(this.sortItems, this.hasCutting(answer));
  }
}
