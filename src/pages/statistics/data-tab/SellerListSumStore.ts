/*
 * Supplies the staff ranking with its columns, its page requests and the texts of its cells and
 * header figures. ListSumStore is the base that holds the shop and period and calls these methods
 * for the rows it handles. Amounts go through visibleAmount as sales in both header and rows, so
 * the two follow the same rule.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import type { StaffSales } from '@client/contract/saleSums';
import type { PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import type { Figure } from '@/components/figure-band/FigureBand';
import type { ListTableCell, ListTableHead } from '@/components/sort-bar/ListTableView';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { visibleAmount } from '@/core/params/visibleAmount';
import { UserStore } from '@/core/session/UserStore';
import { ListSumStore } from '../list-sum/ListSumStore';

const { t } = i18n;

const figureHead = (title: string): ListTableHead => ({ title, align: 'right' });

/** The staff by the amount of their sales, which are net of returns. */
@injectable()
export class SellerListSumStore extends ListSumStore<StaffSales> {
  readonly title = t('_statistics.sellerRanking');
  readonly tableHead = [
    { title: '#' },
    { title: t('clerk') },
    figureHead(t('realSaleNum')),
    figureHead(t('realSaleSum')),
  ];
  /**
   * One width for each head, in the same order; together they make 350.
   */
  readonly widthArr = [40, 130, 80, 100];

  constructor(
    userStore: UserStore,
    private readonly api: SaleSumApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    super(userStore);
  }

  protected keyOf({ id }: StaffSales) {
    return id;
  }

  /**
   * Later spreads win over earlier ones, so the period could replace a paging field of the same
   * name, and the shop is set last.
   */
  protected requestPage({ pageNo, pageSize }: PageRequest) {
    return this.api.fetchSaleSumByStaffData({
      ...{ curpageno: pageNo, pagesize: pageSize, search_sum: 1 },
      ...this.period,
      shopid: this.shopId,
    });
  }

  /**
   * The totals may lack fields; a missing count shows as '0'.
   */
  protected headerFiguresOf({ actualnum, totalmoney, backnum }: Partial<StaffSales>): Figure[] {
    return [
      { label: t('realSaleNum'), value: actualnum ?? '0' },
      { label: t('realSaleSum'), value: visibleAmount(this.bizParamsStore, 'sales', totalmoney) },
      { label: t('backNum'), value: backnum ?? '0' },
    ];
  }

  /**
   * The cells begin with the name, as none is given for the '#' column. Their order must follow
   * the remaining heads.
   */
  protected cellsOf({ name, actualnum, totalmoney }: StaffSales): ListTableCell[] {
    return [name, numberUtil.toThousands(actualnum), visibleAmount(this.bizParamsStore, 'sales', totalmoney)];
  }
}
