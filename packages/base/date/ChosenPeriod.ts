import { action, computed, makeObservable, observable } from 'mobx';
import { dateUtil } from './dateUtil';
import { type DayRange, namedDays, type Period, type PickerPrecision, valueOfPeriod } from './periods';

/** Makes the dates of a period as of today. */
export type PeriodMaker = () => Period;

const today: PeriodMaker = () => ({ start: dateUtil.currentDate(), end: dateUtil.currentDate() });

const daysOf = ({ start, end }: Period): DayRange => ({
  start: dateUtil.stringFromDate(start),
  end: dateUtil.stringFromDate(end),
});

const isSame = (one: DayRange, other: DayRange) => one.start === other.start && one.end === other.end;

/**
 * The period of a list or of figures that may stay open for days. The initial period and one with a name, such as
 * "last 7 days", are made into dates again on each day. Other dates stay.
 */
export class ChosenPeriod {
  /** The unit in which periods have names. */
  unit: PickerPrecision = 'day';
  @observable.ref private days: DayRange;
  private daysToday: () => DayRange | undefined = () => undefined;

  constructor(private initial: PeriodMaker = today) {
    this.days = daysOf(initial());
    makeObservable(this);
    this.startWith(initial);
  }

  /** "YYYY-MM-DD", or empty for an open start. */
  @computed get start(): string {
    return this.days.start;
  }

  /** "YYYY-MM-DD", or empty for an open end. */
  @computed get end(): string {
    return this.days.end;
  }

  startWith(initial: PeriodMaker): void {
    this.initial = initial;
    this.choose(initial());
  }

  /** `onLaterDays` makes the dates of a period without a name. */
  @action choose(period: Period, onLaterDays?: PeriodMaker): void {
    const days = daysOf(period);
    const { initial } = this;
    const name = valueOfPeriod(days, this.unit);
    const make = onLaterDays ?? (isSame(days, daysOf(initial())) ? initial : undefined);
    this.days = days;
    this.daysToday = make ? () => daysOf(make()) : () => namedDays(name);
  }

  /** Takes dates from a control that names no periods. Only the initial period and today move on. */
  chooseDates(period: Period): void {
    const days = daysOf(period);
    const make = [this.initial, today].find((each) => isSame(days, daysOf(each())));
    this.choose(days, make ?? (() => days));
  }

  /** Call it before a first page or new figures are loaded. Returns whether the dates have changed. */
  @action moveOn(): boolean {
    const days = this.daysToday();
    if (!days || isSame(days, this.days)) return false;
    this.days = days;
    return true;
  }
}
