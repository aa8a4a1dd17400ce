import { dateUtil } from '@client/base/date/dateUtil';
import type { Period } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import type { ShopEntry } from '@client/contract/session';
import { action, computed, makeObservable, observable } from 'mobx';
import type { ShopChoice } from '@/components/shop-selector/shopOptions';
import type { UserStore } from '@/core/session/UserStore';

export const ALL_SHOPS = '0';

const shortDate = (date: string) => dateUtil.stringFromDate(date, 'YY.MM.DD');

/** A shop and a period to filter by. Only a general manager starts on all shops, or may choose them. */
export class ShopPeriod {
  readonly resetDate: Period;
  /** The shops to choose from. A general manager's list begins with all shops, under the id 0. */
  readonly shopData: readonly ShopEntry[];
  readonly needShowShopPicker: boolean;
  @observable currentShopId: string;
  @observable startDate = '';
  @observable endDate = '';

  /** The first period is today and the given number of days before it. */
  constructor(
    { isGM, hasShopChoice, user, showShopData }: UserStore,
    days = 180,
    { onlyManagersChoose = false } = {},
  ) {
    this.resetDate = { start: dateUtil.transferDaySinceToday(days), end: dateUtil.currentDate() };
    this.shopData = isGM ? [{ id: 0, name: i18n.t('allShops') }, ...showShopData] : showShopData;
    this.needShowShopPicker = hasShopChoice && (isGM || !onlyManagersChoose);
    this.currentShopId = isGM ? ALL_SHOPS : String(user?.invid ?? ALL_SHOPS);
    makeObservable(this);
    this.updateDate(this.resetDate);
  }

  /** Empty for all shops. */
  get shopId(): string {
    return Number(this.currentShopId) ? this.currentShopId : '';
  }

  get currentShopName(): string {
    return this.shopData.find(({ id }) => String(id) === this.currentShopId)?.name ?? '';
  }

  get period() {
    return { prodate1: this.startDate, prodate2: this.endDate };
  }

  @computed get DateItem(): Period {
    return { start: this.startDate, end: this.endDate };
  }

  /** The period as "YY.MM.DD". */
  get showDate() {
    return { startDate: shortDate(this.startDate), endDate: shortDate(this.endDate) };
  }

  @action setShop({ value }: Pick<ShopChoice, 'value'>): void {
    this.currentShopId = String(value);
  }

  @action updateDate({ start, end }: Period): void {
    this.startDate = dateUtil.stringFromDate(start);
    this.endDate = dateUtil.stringFromDate(end);
  }
}
