/*
 * Holds the shop and the dates that a list is filtered by. The setters take what the pickers
 * return and store it as text, and `shopId` and `period` give it back in the form for a request.
 * The user's rights and shops are read once, in the constructor.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import type { Period } from '@client/base/date/periods';
import { action, computed, makeObservable, observable } from 'mobx';
import type { ShopChoice } from '@/components/shop-selector/shopOptions';
import type { UserStore } from '@/core/session/UserStore';

const ALL_SHOPS = '0';

/** A shop and a period to filter by. Only a general manager starts on all shops, or may choose one. */
export class ShopPeriod {
  readonly resetDate: Period;
  readonly shopData: UserStore['showShopData'];
  readonly mayChooseShop: boolean;
  @observable currentShopId: string;
  @observable startDate = '';
  @observable endDate = '';

  constructor({ isGM, user, showShopData }: UserStore, days = 180) {
    this.resetDate = { start: dateUtil.transferDaySinceToday(days), end: dateUtil.currentDate() };
    this.shopData = showShopData;
    this.mayChooseShop = isGM;
    // A user without a shop of their own also falls back to all shops.
    this.currentShopId = isGM ? ALL_SHOPS : String(user?.invid ?? ALL_SHOPS);
    makeObservable(this);
    this.setPeriod(this.resetDate);
  }

  /** Empty for all shops. */
  get shopId(): string {
    // '0' becomes an empty string, while '12' stays '12'.
    return Number(this.currentShopId) ? this.currentShopId : '';
  }

  get period() {
    return { prodate1: this.startDate, prodate2: this.endDate };
  }

  @computed get DateItem(): Period {
    return { start: this.startDate, end: this.endDate };
  }

  @action setShop({ value }: Pick<ShopChoice, 'value'>): void {
    this.currentShopId = String(value);
  }

  @action setPeriod({ start, end }: Period): void {
    this.startDate = dateUtil.stringFromDate(start);
    this.endDate = dateUtil.stringFromDate(end);
  }
}
