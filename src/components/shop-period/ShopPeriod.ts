import { ChosenPeriod } from '@client/base/date/ChosenPeriod';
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
  /** The shops to choose from. A general manager's list begins with all shops, under the id 0. */
  readonly shopData: readonly ShopEntry[];
  readonly needShowShopPicker: boolean;
  @observable currentShopId: string;
  protected readonly chosen: ChosenPeriod;

  /** The first period is today and the given number of days before it. */
  constructor(
    { isGM, hasShopChoice, user, showShopData }: UserStore,
    private readonly days = 180,
    { onlyManagersChoose = false } = {},
  ) {
    this.chosen = new ChosenPeriod(() => this.resetDate);
    this.shopData = isGM ? [{ id: 0, name: i18n.t('allShops') }, ...showShopData] : showShopData;
    this.needShowShopPicker = hasShopChoice && (isGM || !onlyManagersChoose);
    this.currentShopId = isGM ? ALL_SHOPS : String(user?.invid ?? ALL_SHOPS);
    makeObservable(this);
  }

  get resetDate(): Period {
    return { start: dateUtil.transferDaySinceToday(this.days), end: dateUtil.currentDate() };
  }

  get startDate(): string {
    return this.chosen.start;
  }
  get endDate(): string {
    return this.chosen.end;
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

  updateDate(period: Period): void {
    this.chosen.choose(period);
  }

  /** Makes the dates of a period such as "today" again. Call it before each load. Returns whether they have changed. */
  moveDatesOn(): boolean {
    return this.chosen.moveOn();
  }
}
