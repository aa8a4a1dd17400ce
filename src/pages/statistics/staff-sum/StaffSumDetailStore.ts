/*
 * Loads the statistics of one staff member for a period and a shop, and turns them into labelled
 * texts for the page. The route's values are set first, then a load fetches the data, and the
 * getters derive the figures from it, with a dash as long as there is none. The same staff member,
 * period and shop also go into the links to the detailed pages, so that those open on the same
 * choice.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { numberUtil } from '@client/base/math/numberUtil';
import { permissionMap } from '@client/contract/permissions';
import type { ShopEntry } from '@client/contract/session';
import type { StaffStatistics } from '@client/contract/statistics';
import { computed, makeObservable, observable } from 'mobx';
import type { Figure } from '@/components/figure-band/FigureBand';
import { FigureStore } from '@/components/shop-period/FigureStore';
import { ALL_SHOPS } from '@/components/shop-period/ShopPeriod';
import { StatisticsApi } from '@/core/api/StatisticsApi';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { visibleAmount } from '@/core/params/visibleAmount';
import { UserStore } from '@/core/session/UserStore';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { SortItemOptions } from '../sale-analysis/SaleAnalysisParams';
import type { StaffSumParams } from './StaffSumParams';

const { t } = i18n;
const { billCenter, reports, statistics } = permissionMap;

/**
 * Each pair is a text key for the title and the field that holds the amount, in the order of
 * display. The two names can differ, as with wechat and weixinPay, so one can't be derived from
 * the other.
 */
const PAY_WAYS = [
  ['wechat', 'weixinPay'],
  ['alipay', 'aliPay'],
  ['cash', 'cash'],
  ['cardPay', 'card'],
  ['remittance', 'remit'],
  ['agencyPay', 'agency'],
  ['scanPay', 'mobilePay'],
] as const;

/**
 * The link is a function because it must reflect the period, shop and staff member at the time it
 * is asked for. A link built together with the store would keep the empty staff member of the
 * start.
 */
interface StaffTarget {
  screenPermId: string;
  link(): RouteLink;
}

/** What a staff member has sold and collected in a period. */
@injectable()
export class StaffSumDetailStore extends FigureStore {
  /** Unlike on the data tab, everyone with several shops may choose all of them. */
  readonly shopData: readonly ShopEntry[];
  /**
   * Empty until the route's parameters are set. It isn't observable, so a change to it alone
   * causes no new render.
   */
  private staff: Pick<StaffSumParams, 'staffId' | 'staffName'> = { staffId: '', staffName: '' };
  /** Absent until the figures have loaded. */
  @observable.ref private staffData?: Partial<StaffStatistics>;

  /** The pages behind the cards and the debt. */
  readonly configData: Partial<Record<string, StaffTarget>> = {
    saleBillByMat: {
      screenPermId: reports.salesByGoods.id,
      link: () => ({
        screen: 'SaleAnalyseDetailsList',
        payLoad: { ...this.linkParams, tabMode: SortItemOptions.byStaff, type: SortItemOptions.byStaff },
      }),
    },
    saleBillByCust: {
      screenPermId: statistics.salesByCustomer.id,
      link: () => ({ screen: 'SaleStaticCustScreen', payLoad: this.linkParams }),
    },
    saleBill: { screenPermId: billCenter.sale.byBill.id, link: () => this.billLink },
    // Intended: all bills, not only those with a debt.
    owe: { screenPermId: billCenter.sale.byBill.id, link: () => this.billLink },
  };

  constructor(
    readonly permissionSvc: PermissionSvc,
    private readonly api: StatisticsApi,
    userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    super(userStore);
    // The entry for all shops comes first, followed by the shops of the user.
    this.shopData = [{ id: ALL_SHOPS, name: t('allShops') }, ...userStore.showShopData];
    // Users with a shop picker start with all shops; a shop from the route replaces this later.
    if (this.needShowShopPicker) this.setShop({ value: ALL_SHOPS });
    makeObservable(this);
  }

  /** Takes the staff member, and the period and the shop of the page that opened this one. */
  setRouteParam({ prodate1, prodate2, shopId, staffId, staffName }: StaffSumParams): void {
    // The period is replaced only if both dates are given; with just one of them the earlier
    // period stays. A missing shop likewise keeps the shop that was set at the start. The shop '0'
    // is a non-empty string, so it passes the check and is set.
    this.staff = { staffId, staffName };
    if (prodate1 && prodate2) this.setDateParam({ startDate: prodate1, endDate: prodate2 });
    if (shopId) this.setShop({ value: shopId });
  }

  load(): Promise<void> {
    // Period, shop and staff member are read together before the request is made, so they belong
    // to the same moment.
    const { dateParam, shopId } = this;
    const { staffId } = this.staff;
    return this.showFigures(
      async () => {
        // An empty shop or staff id is left out of the request, because spreading an empty string
        // adds no property. With shop '5' and staff '103', the request holds the dates, shopId 5
        // as a number and staffId '103' as a string.
        const { code, msg, data } = await this.api.fetchtSaffDetailStatistics({
          jsonParam: { ...dateParam, ...(shopId && { shopId: Number(shopId) }), ...(staffId && { staffId }) },
        });
        // The code may be 0 or '0'. Another code, or an answer without data, is thrown as an
        // error, so that neither reaches staffData. The service's own message is preferred, and
        // the general text is used if it is empty.
        if (Number(code) !== 0 || !data) throw new Error(msg || t('staffFiguresFailed'));
        return data;
      },
      (data) => {
        // From here on the getters give numbers instead of dashes. The reference is observable,
        // not the content, so the object has to be replaced and not changed in place.
        this.staffData = data;
      },
    );
  }

  /**
   * Returns to the state before the first load, in which each figure is a dash.
   */
  protected clear(): void {
    this.staffData = undefined;
  }

  /**
   * Gives 8 figures, or 10 for a user who may see purchase prices. Profit and margin come or go
   * together, because either one would let the cost be worked out from the sales.
   */
  @computed get saleStatic(): Figure[] {
    const seesProfit = this.bizParamsStore.isSensitivePurprice();
    return [
      this.amount('saleSum', 'saleSum'),
      this.figure('saleNum', 'saleNum'),
      this.amount('realSaleSum', 'actualSaleSum'),
      this.figure('realSaleNum', 'actualSaleNum'),
      this.figure('backNum', 'backNum'),
      this.amount('backSum', 'backSum'),
      this.figure('_statistics.backGoodsRate', 'backRatio', '%'),
      this.amount('_customer.customerAvgPrice', 'avgPrice'),
      ...(seesProfit
        ? [
            this.amount('_customer.saleProfit', 'profit', 'cost'),
            this.figure('_customer.saleProfitRate', 'profitRatio', '%'),
          ]
        : []),
    ];
  }

  /** The debt opens the bills. */
  get payInfoData(): (Figure & { key?: string })[] {
    // The key names an entry of configData and makes the debt a button. The collection has no key,
    // so it can't be pressed.
    return [{ ...this.amount('debt', 'debtSum'), key: 'owe' }, this.amount('collection', 'paySum')];
  }

  get payWayData(): Figure[] {
    return PAY_WAYS.map(([title, field]) => this.amount(title, field));
  }

  linkOf({ link }: StaffTarget): RouteLink {
    return link();
  }

  /**
   * Tells missing data from a zero: without loaded data the value is '-', but a field that is
   * empty or absent in loaded data counts as 0. An absent backRatio is therefore shown as '0%'.
   */
  private figure(title: TextKey, field: keyof StaffStatistics, unit = ''): Figure {
    const value = this.staffData && numberUtil.toThousands(this.staffData[field] || 0) + unit;
    return { label: t(title), value: value ?? '-' };
  }

  /**
   * Treats missing data as figure does, but passes the amount through visibleAmount, which decides
   * by kind and business parameters what is shown. The kind is 'sales' unless given; the profit
   * asks for 'cost'.
   */
  private amount(title: TextKey, field: keyof StaffStatistics, kind: 'sales' | 'cost' = 'sales'): Figure {
    const value = this.staffData && visibleAmount(this.bizParamsStore, kind, this.staffData[field] || 0);
    return { label: t(title), value: value ?? '-' };
  }

  /**
   * The staff id goes in twice, as staffId and as deliver. For Emma with id 103, January 2026 and
   * all shops, this gives both dates, staffId and deliver '103', staffName 'Emma' and
   * isFromStatistics, but no shop.
   */
  private get linkParams() {
    const { shopId, currentShopName: shopName, staff } = this;
    return {
      ...this.period,
      ...(shopId && { shopId, shopName }),
      ...staff,
      deliver: staff.staffId,
      isFromStatistics: true,
    };
  }

  /**
   * Carries the same choice as linkParams in the shape of the bill filters, where value is the
   * name and paramValue the id. With all shops chosen, the shop filter is left out.
   */
  private get billLink(): RouteLink {
    const { shopId, currentShopName, staff } = this;
    return {
      screen: 'BillCenter',
      payLoad: {
        type: BillCenterItemType.sale,
        hideSwitch: true,
        filterParams: {
          prodate: { start: this.startDate, end: this.endDate },
          ...(shopId && { shopid: { value: currentShopName, paramValue: shopId } }),
          deliver: { value: staff.staffName, paramValue: staff.staffId },
        },
      },
    };
  }
}
