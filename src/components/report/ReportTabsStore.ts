import { action, computed, makeObservable, observable } from 'mobx';
import type { ComponentType } from 'react';
import type { ExportItem } from '@/components/page-tableview/ExportMenu';
import { type ReportText, textOf } from './reportFields';
import type { ReportTabProps } from './reportTab';
import type { ReportExportEvent } from './useReportExport';

export interface ReportTab {
  key: string;
  title: ReportText;
  /** Made by `reportTab`. */
  Screen: ComponentType<ReportTabProps>;
  exports?: readonly ExportItem[];
  /** Its rows open pages, which a pad shows beside the list. */
  hasDetails?: boolean;
  /** Whether the user may see the tab. */
  isOffered?(): boolean;
}

interface ReportTabs {
  title: ReportText;
  tabs: readonly ReportTab[];
  /** Asks the active tab for its export parameters. Needed if a tab has exports. */
  exportEvent?: ReportExportEvent;
}

/** A page with one report per tab. */
export class ReportTabsStore {
  readonly title: string;
  readonly exportEvent?: ReportExportEvent;
  private readonly allTabs: readonly ReportTab[];
  @observable private chosenKey = '';

  constructor({ title, tabs, exportEvent }: ReportTabs) {
    this.title = textOf(title);
    this.allTabs = tabs;
    this.exportEvent = exportEvent;
    makeObservable(this);
  }

  /** The rights may arrive after the page has opened. */
  @computed get tabs(): readonly ReportTab[] {
    return this.allTabs.filter(({ isOffered }) => isOffered?.() ?? true);
  }

  get tabItems() {
    return this.tabs.map(({ key, title }) => ({ key, item: { title: textOf(title) } }));
  }

  /** The first tab is active until another one is chosen that the user may see. */
  @computed get activeIndex(): number {
    return Math.max(
      0,
      this.tabs.findIndex(({ key }) => key === this.chosenKey),
    );
  }

  get tabMode(): string {
    return this.tabs[this.activeIndex]!.key;
  }

  @action.bound setTabMode(key: string): void {
    this.chosenKey = key;
  }
}
