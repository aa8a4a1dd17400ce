/*
 * Prepares the customer section from one response: the number of customers, four pairs of a count
 * and an amount, and the two slices of a pie. PAIRS decides which fields form a pair and how the
 * amount is formatted, and the key of a pair is also the key of its page in configData. The base
 * class sends the request defined here and keeps the response as figures, on which the computed
 * values depend.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { numberUtil } from '@client/base/math/numberUtil';
import { permissionMap } from '@client/contract/permissions';
import type { CustomerStatistics, StatisticsFilter } from '@client/contract/statistics';
import { computed, makeObservable } from 'mobx';
import { PIE_COLORS, type PieSlice } from '@/components/charts/chartData';
import { StatisticsApi } from '@/core/api/StatisticsApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { type AmountKind, visibleAmount } from '@/core/params/visibleAmount';
import { UserStore } from '@/core/session/UserStore';
import { OneRequestSectionStore } from './OneRequestSectionStore';
import { DEBTORS, type TapTargets } from './TapTarget';

type Field = keyof CustomerStatistics;

/**
 * One tappable block of the view, with the number of customers first and their amount second.
 */
interface FigureGroup {
  /** The key of its page. */
  key: string;
  data: readonly { key: Field; title: string; value: string }[];
}

const { t } = i18n;
const customerList = permissionMap.basicMessage.customer.detail.id;
const salesReports = permissionMap.sale.sumData.id;
const byCustomer = { date: true, shop: true, tabMode: 'byCustomer' } as const;

/**
 * Names the two fields of a pair and their titles. The kind applies to the sum alone, since the
 * count is not money.
 */
interface FigurePair {
  count: Field;
  countTitle: TextKey;
  sum: Field;
  sumTitle: TextKey;
  kind: AmountKind;
}

/** Customers and their amounts, by the key of their page. */
const PAIRS: Record<string, FigurePair> = {
  sale: {
    count: 'saleCount',
    countTitle: '_statistics.consumerCustomers',
    sum: 'saleSum',
    sumTitle: '_statistics.shoppingSum',
    kind: 'sales',
  },
  back: {
    count: 'backCount',
    countTitle: '_statistics.backCustomer',
    sum: 'backSum',
    sumTitle: '_statistics.backSum',
    kind: 'sales',
  },
  replenish: {
    count: 'replenishCount',
    countTitle: '_statistics.replenishCustomer',
    sum: 'replenishSum',
    sumTitle: '_statistics.replenishSum',
    kind: 'sales',
  },
  notPaid: {
    count: 'notPaidCount',
    countTitle: '_statistics.oweCustomer',
    sum: 'noPaidSum',
    sumTitle: '_statistics.oweSum',
    kind: 'balance',
  },
};

/** How many customers there are, and how many bought, returned goods, bought again or are in debt. */
@injectable()
export class CustomerSumStore extends OneRequestSectionStore<CustomerStatistics> {
  /**
   * Each key of PAIRS needs an entry here, as the view navigates with it. The entries count and
   * takeGoods belong to no pair and are opened by the view with fixed keys. The customer list gets
   * the shop but no date, while the reports spread from byCustomer get both and open on the tab by
   * customer.
   */
  readonly configData: TapTargets = {
    count: { screen: 'CustomerList', screenPermId: customerList, shop: true },
    notPaid: DEBTORS,
    takeGoods: {
      screen: 'TakeGoodsAnalysisForm',
      screenPermId: permissionMap.statistics.salesByCustomer.id,
      ...byCustomer,
    },
    sale: { screen: 'SaleAnalysisForm', screenPermId: salesReports, ...byCustomer },
    back: { screen: 'SaleReturnTable', screenPermId: salesReports, ...byCustomer },
    replenish: { screen: 'SaleSumByReplenishment', screenPermId: salesReports, ...byCustomer },
  };

  constructor(
    userStore: UserStore,
    private readonly api: StatisticsApi,
    private readonly bizParamsStore: BizParamsStore,
    permissionSvc: PermissionSvc,
  ) {
    super(userStore, permissionSvc);
    makeObservable(this);
  }

  /**
   * Both values are undefined until the figures have loaded, which the view turns into empty text.
   */
  @computed get custAnalysisData() {
    return { count: this.figures?.count, newCount: this.figures?.newCount };
  }

  /** The values are empty until the figures have loaded. */
  @computed get custAmountData(): FigureGroup[] {
    // The blocks come out in the order of PAIRS: sale, back, replenish, notPaid.
    const { figures, bizParamsStore } = this;
    return Object.entries(PAIRS).map(([key, { count, countTitle, sum, sumTitle, kind }]) => ({
      key,
      data: [
        { key: count, title: t(countTitle), value: figures ? numberUtil.toThousands(figures[count]) : '' },
        {
          key: sum,
          title: t(sumTitle),
          value: figures ? visibleAmount(bizParamsStore, kind, figures[sum]) : '',
        },
      ],
    }));
  }

  /** Those who bought in the period, by whether it was their first purchase. */
  @computed get buyers(): PieSlice[] {
    // Those who bought again are part of saleCount, so they are subtracted to get the first
    // buyers. With a saleCount of "10" and a replenishCount of "4" the slices are 6 and 4. Without
    // figures both are 0, and the view leaves out the pie.
    const { saleCount = '0', replenishCount = '0' } = this.figures ?? {};
    const again = Number(replenishCount);
    return [
      { name: t('_statistics.firstBuyers'), sum: Number(saleCount) - again, color: PIE_COLORS[0] },
      { name: t('_statistics.replenishCustomer'), sum: again, color: PIE_COLORS[1] },
    ];
  }

  protected request(params: { jsonParam: StatisticsFilter }) {
    return this.api.fetchCustomerStatistics(params);
  }
}
