import type { DayRange } from '@client/base/date/periods';

/** Hands the period that the user chooses in one tab on to the tabs that are opened later. */
export class TabPeriods {
  chosen?: DayRange;
  private readonly tabs = new Map<string, { read: () => DayRange; last: DayRange }>();

  /** Call it once the tab has its first period. */
  follow(tab: string, read: () => DayRange): void {
    this.tabs.set(tab, { read, last: read() });
  }

  leave(tab: string): void {
    const followed = this.tabs.get(tab);
    if (!followed) return;
    const { read, last } = followed;
    const now = read();
    if (now.start === last.start && now.end === last.end) return;
    followed.last = now;
    this.chosen = now;
  }
}
