import { dateUtil } from '@client/base/date/dateUtil';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { action, makeObservable, observable, runInAction } from 'mobx';
import type { ReportParams } from '@/components/report/ReportParams';
import type { UserStore } from '@/core/session/UserStore';
import { ShopPeriod } from './ShopPeriod';

/** The figures of a shop and a period, by default of today. Those of another shop or period are never shown. */
export abstract class FigureStore extends ShopPeriod {
  /** The figures could not be loaded, and there are no earlier ones to show. */
  @observable hasFailed = false;
  /** The day that the calendar starts with. It changes when the figures of "today" move on to a new day. */
  @observable firstDay = dateUtil.currentDate();
  private hasFigures = false;
  /** The shop and the period of the figures that are shown or being loaded. */
  private scope: string;
  private readonly requests = new LatestRequest();

  constructor(userStore: UserStore) {
    super(userStore, 0);
    if (!userStore.isGM) this.setShop({ value: this.shopData[0]?.id ?? '' });
    makeObservable(this);
    this.scope = this.chosenScope;
  }

  /** Loads the figures of the shop and the period. */
  abstract load(): Promise<void>;

  /** Puts the figures back to what they were before the first response. */
  protected abstract clear(): void;

  get dateParam() {
    return { startDate: this.startDate, endDate: this.endDate };
  }

  /** The period and the shop, for a report behind the figures. */
  get reportParams(): ReportParams {
    const { period, currentShopId: shopId, currentShopName: shopName } = this;
    return { ...period, ...(shopId && { shopId, shopName }), isFromStatistics: true };
  }

  setDateParam({ startDate, endDate }: { startDate: string; endDate: string }): void {
    this.updateDate({ start: startDate, end: endDate });
  }

  isOverToday(date: string): boolean {
    return date > dateUtil.currentDate();
  }

  /** Takes a period, which ends today at the latest, and loads its figures. */
  readonly onDateSelected = (startDate: string, endDate: string): Promise<void> => {
    const untilToday = () => {
      const isCut = !this.isOverToday(startDate) && this.isOverToday(endDate);
      return { start: startDate, end: isCut ? dateUtil.currentDate() : endDate };
    };
    const isToday = [startDate, endDate].every((day) => day === dateUtil.currentDate());
    // The calendar names all other periods by their dates.
    this.chosen.choose(untilToday(), isToday ? undefined : untilToday);
    return this.refresh();
  };

  moveDatesOn(): boolean {
    const hasMoved = super.moveDatesOn();
    if (hasMoved && this.startDate === dateUtil.currentDate()) this.setFirstDay(this.startDate);
    return hasMoved;
  }

  @action private setFirstDay(day: string): void {
    this.firstDay = day;
  }

  /** Loads the figures, or reports why there are none. Never rejects. */
  readonly refresh = async (): Promise<void> => {
    this.moveDatesOn();
    if (this.isOverToday(this.startDate)) {
      this.changeScope();
      toast.show(i18n.t('periodStartsAfterToday'), 2);
      return;
    }
    await this.load().catch((error: Error) => toast.show(error.message));
  };

  /** Requests figures, and shows them unless the user has chosen another shop or period since. */
  protected async showFigures<Response>(
    request: () => Promise<Response>,
    show: (response: Response) => void,
  ): Promise<void> {
    if (this.hasFailed || this.scope !== this.chosenScope) this.changeScope();
    const isNewest = this.requests.start();
    try {
      const response = await request();
      if (!isNewest()) return;
      runInAction(() => {
        show(response);
        this.hasFigures = true;
        this.hasFailed = false;
      });
    } catch (error) {
      if (!isNewest()) return;
      runInAction(() => {
        this.hasFailed = !this.hasFigures;
      });
      throw error;
    }
  }

  private get chosenScope(): string {
    return JSON.stringify([this.currentShopId, this.dateParam]);
  }

  @action private changeScope(): void {
    // Drops the response of a pending request.
    this.requests.start();
    this.scope = this.chosenScope;
    this.hasFigures = false;
    this.hasFailed = false;
    this.clear();
  }
}
