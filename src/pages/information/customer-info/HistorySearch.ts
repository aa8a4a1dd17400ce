import { ChosenPeriod } from '@client/base/date/ChosenPeriod';
import type { DayRange } from '@client/base/date/periods';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isText } from '@client/base/storage/shapes';
import { searchTermOf } from '@client/base/util/appUtils';
import { action, makeObservable, observable } from 'mobx';

/** `text` is the key of the kind's title. */
export const SEARCH_TYPES = [
  { type: 'billNo', text: 'billNo' },
  { type: 'style', text: 'style' },
] as const;

/** The search and the period of one history tab. After a change the caller must load the tab again. */
export class HistorySearch {
  @observable typeIndex = 0;
  @observable text = '';
  private readonly dates = new ChosenPeriod(() => ({ start: '', end: '' }));
  private styleId = '';

  /** Only a search with a `storageKey` has a choice of kinds. */
  constructor(readonly storageKey?: string) {
    makeObservable(this);
  }

  get isByStyle(): boolean {
    return SEARCH_TYPES[this.typeIndex]?.type === 'style';
  }

  /** Both ends are empty for all dates. */
  get date(): DayRange {
    return { start: this.dates.start, end: this.dates.end };
  }

  get period() {
    return { prodate1: this.dates.start, prodate2: this.dates.end };
  }

  get term(): string {
    return searchTermOf(this.text);
  }

  get filter() {
    const search = this.isByStyle
      ? this.text && { styleid: this.styleId }
      : { billNoOrClientName: this.term };
    return { ...this.period, ...search };
  }

  @action setText(text: string, styleId = ''): void {
    this.text = text;
    this.styleId = styleId;
  }

  setDate(date: DayRange): void {
    this.dates.choose(date);
  }

  /** Makes the dates of a period such as "today" again. Call it before a first page is loaded. */
  moveDatesOn(): void {
    this.dates.moveOn();
  }

  /** The kind is remembered for the next visit. */
  chooseType(index: number): void {
    this.setType(index);
    if (!this.storageKey) return;
    localStorage
      .save({ key: this.storageKey, data: SEARCH_TYPES[index]?.type })
      .catch((error) => kwlog(`search kind: ${error}`));
  }

  /** Never rejects. */
  async readLastSearchLabel(): Promise<void> {
    if (!this.storageKey) return;
    try {
      const stored = await loadStored(this.storageKey, isText);
      const index = SEARCH_TYPES.findIndex(({ type }) => type === stored);
      if (index >= 0) this.setType(index);
    } catch (error) {
      kwlog(`读取storage异常： ${JSON.stringify(error)}`);
    }
  }

  @action private setType(index: number): void {
    this.typeIndex = index;
    this.setText('');
  }
}
