import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { numberUtil } from '@client/base/math/numberUtil';
import { titleWord } from '@client/base/theme/fitText';
import { type ProfitFigures, ProfitGroup, type ProfitRow } from '@client/contract/profits';
import type { PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { CELL_PADDING } from '@client/vek-component/table/tableLayout';
import type { Figure } from '@/components/figure-band/FigureBand';
import type { ReportParams } from '@/components/report/ReportParams';
import { textOf } from '@/components/report/reportFields';
import { ALL_SHOPS } from '@/components/shop-period/ShopPeriod';
import type { ListTableCell, ListTableHead } from '@/components/sort-bar/ListTableView';
import { ProfitApi } from '@/core/api/ProfitApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { deviceTheme } from '@/theme/deviceTheme';
import { ListSumStore } from '../list-sum/ListSumStore';
import { profitFields } from './profitFields';
import { profitText } from './profitText';

const COLUMNS = ['profitval', 'total', 'costsum'] as const;
const TOTALS = ['profitval', 'saleProfitRatio', 'costProfitRatio', 'total', 'costsum', 'num'] as const;

/** No wider than the title needs, so that the last column stays in view on a small phone with large text. */
const lastColumnWidth = (title: string) =>
  Math.min(110, Math.max(70, titleWord(title, deviceTheme.fonts.sizeAssist) + 2 * CELL_PADDING));

/** The profit of each day, under the totals of the period. */
@injectable()
export class ProfitStore extends ListSumStore<ProfitRow, Partial<ProfitFigures>> {
  readonly isRanking = false;
  readonly tableHead = [
    { title: textOf('date') },
    ...COLUMNS.map((field): ListTableHead => ({ title: textOf(profitFields[field].title), align: 'right' })),
  ];
  readonly widthArr = [69, 80, 80, lastColumnWidth(this.tableHead.at(-1)!.title)];

  constructor(
    userStore: UserStore,
    private readonly api: ProfitApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    super(userStore);
  }

  /** The page has no date picker, so it names its period here. */
  get title(): string {
    const { startDate, endDate } = this.showDate;
    return `${startDate} - ${endDate}`;
  }

  /** The ranking shows nothing more to users who may not see profits. */
  get disablePress(): boolean {
    return !this.bizParamsStore.isSensitivePurprice();
  }

  /** Takes the period and the shop of the page that opened this one. */
  setRouteParam({ prodate1 = '', prodate2 = '', shopId = '' }: ReportParams): void {
    this.setDateParam({ startDate: prodate1, endDate: prodate2 });
    // Intended: after all shops, the user's own shop stays.
    if (shopId !== ALL_SHOPS) this.setShop({ value: shopId });
  }

  protected keyOf({ groupId }: ProfitRow) {
    return groupId;
  }

  protected requestPage({ pageNo, pageSize }: PageRequest) {
    return this.api.fetchProfits({
      ...{ curpageno: pageNo, pagesize: pageSize, search_sum: 1 },
      jsonparam: { groupType: ProfitGroup.day, ...this.period, shopId: this.shopId },
    });
  }

  protected headerFiguresOf(sums: Partial<ProfitFigures>): Figure[] {
    return TOTALS.map((field) => ({
      label: textOf(profitFields[field].title),
      value: profitText(field, sums),
    }));
  }

  protected cellsOf(day: ProfitRow): ListTableCell[] {
    return [
      dateUtil.stringFromDate(day.groupId, 'YY.MM.DD'),
      ...COLUMNS.map((field) => numberUtil.toThousands(profitFields[field].show(day[field]))),
    ];
  }
}
