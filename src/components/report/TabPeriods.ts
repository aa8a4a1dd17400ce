import type { DayRange } from '@client/base/date/periods';

/** Hands the period that the user chooses in one tab on to the tabs that are opened later. */
export class TabPeriods {
  chosen?: DayRange;
  private readonly tabs = new Map<string, { read: () => DayRange; first: DayRange }>();

  /** Call it once the tab has its first period. */
  follow(tab: string, read: () => DayRange): void {
    this.tabs.set(tab, { read, first: read() });
  }

  leave(tab: string): void {
    const { read, first } = this.tabs.get(tab) ?? {};
    const now = read?.();
    if (now && (now.start !== first?.start || now.end !== first.end)) this.chosen = now;
  }
}
