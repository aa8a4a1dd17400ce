/*
 * Builds the four cards of the business section from one response of the statistics service. The
 * base class takes the request from here and offers the response as figures, from which data is
 * computed. Amounts pass through visibleAmount with the kind of money they are, and counts are
 * only grouped by thousands. The keys given to cards and items lead to the entries of configData,
 * which name the page a tap opens.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { numberUtil } from '@client/base/math/numberUtil';
import { permissionMap } from '@client/contract/permissions';
import type { BusinessStatistics, StatisticsFilter } from '@client/contract/statistics';
import { computed, makeObservable } from 'mobx';
import { StatisticsApi } from '@/core/api/StatisticsApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { type AmountKind, visibleAmount } from '@/core/params/visibleAmount';
import { UserStore } from '@/core/session/UserStore';
import { type CardGroup, type CardItem, CardItemType } from './cardItems';
import { OneRequestSectionStore } from './OneRequestSectionStore';
import { DEBTORS, type TapTargets } from './TapTarget';

type Field = keyof BusinessStatistics;
/**
 * The changes use the same keys as the figures, so a figure and its change are looked up with one
 * key.
 */
type BusinessFigures = Partial<BusinessStatistics> & { changes?: Partial<BusinessStatistics> };

const { t } = i18n;

/**
 * A field listed here is money, and its kind goes to visibleAmount. A field that is not listed is
 * treated as a plain count, so a new amount has to be added here or it is written without that
 * step.
 */
const AMOUNTS: Partial<Record<Field, AmountKind>> = {
  realSaleSum: 'sales',
  backSum: 'sales',
  actualSum: 'sales',
  arrears: 'balance',
  profit: 'cost',
  cost: 'cost',
};

/** Sales, returns, orders and income. */
@injectable()
export class BusinessStatisticsStore extends OneRequestSectionStore<BusinessFigures> {
  /**
   * The keys have to match those in data: sale, back, order and income are cards, while debtors
   * and profit are reached through the navigateKey of single items in the income card.
   */
  readonly configData: TapTargets = {
    sale: { screen: 'SaleAnalysisForm', screenPermId: permissionMap.sale.sumData.id, date: true, shop: true },
    back: {
      screen: 'SaleReturnTable',
      screenPermId: permissionMap.sale.sumData.id,
      date: true,
      shop: true,
      tabMode: 'byStyle',
    },
    order: {
      screen: 'SaleOrderAnalysisTable',
      screenPermId: permissionMap.saleOrder.sumData.id,
      date: true,
      shop: true,
    },
    income: {
      screen: 'CollectionDetailsScreen',
      screenPermId: permissionMap.sale.sumData.id,
      date: true,
      shop: true,
    },
    debtors: DEBTORS,
    profit: { screen: 'ProfitScreen', date: true, shop: true },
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

  protected request(params: { jsonParam: StatisticsFilter }) {
    return this.api.fetchBussinessStatistics(params);
  }

  @computed get data(): CardGroup[] {
    const { figures } = this;
    // Does not check whether figures have loaded. The lines for send and nosend call it directly,
    // so before loading they format an undefined value instead of showing a dash.
    const textOf = (key: Field): string => {
      const kind = AMOUNTS[key];
      const value = figures?.[key];
      return kind ? visibleAmount(this.bizParamsStore, kind, value) : numberUtil.toThousands(value);
    };
    // Shows a dash until the figures are there. The change becomes a number, so "12" gives 12 and
    // a missing change gives 0, which CentredFigure leaves out.
    const figure = (key: Field, title: TextKey): CardItem => ({
      key,
      title: t(title),
      value: figures ? textOf(key) : '-',
      desc: Number(figures?.changes?.[key] ?? 0),
      type: CardItemType.figure,
    });
    return [
      {
        key: 'sale',
        title: t('sale'),
        explain: t('explainBizSale'),
        itemList: [figure('realSaleNum', 'realSaleNum'), figure('realSaleSum', 'realSaleSum')],
      },
      {
        key: 'back',
        title: t('goodsReturn'),
        explain: t('explainBizReturn'),
        itemList: [figure('backNum', 'backNum'), figure('backSum', 'backSum')],
      },
      {
        key: 'order',
        title: t('goodsOrder'),
        explain: t('explainBizOrder'),
        itemList: [
          figure('order', 'orderNum'),
          {
            key: 'progress',
            type: CardItemType.lines,
            data: [
              { key: 'send', title: t('_statistics.hasDeliver'), value: textOf('send') },
              { key: 'nosend', title: t('_statistics.committed'), value: textOf('nosend') },
            ],
          },
        ],
      },
      {
        key: 'income',
        title: t('income'),
        explain: `${t('explainBizIncome')}\n${t('explainProfit')}`,
        itemList: [
          figure('actualSum', 'amountReceived'),
          { ...figure('arrears', '_statistics.unPay'), navigateKey: 'debtors' },
          {
            key: 'profit',
            type: CardItemType.figures,
            navigateKey: 'profit',
            data: [figure('profit', '_statistics.profit'), figure('cost', 'cost')],
          },
        ],
      },
    ];
  }
}
