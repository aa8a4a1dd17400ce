import { injectable } from '@client/base/container/storeContainer';
import type { TabEntry } from '@client/vek-component/tabs/TabBar';
import { action, makeObservable, observable } from 'mobx';

/** The tabs of a `TabsViewPage`. A subclass sets `dataSource` in its constructor. */
@injectable()
export class TabsViewPageStore {
  @observable.ref dataSource: readonly TabEntry[] = [
    { key: '1', item: { title: 'tab1' } },
    { key: '2', item: { title: 'tab2' } },
  ];
  @observable activeItemIndex = 0;
  /** The tab that was last pressed or opened. A swipe does not change it. */
  currIndex = 0;
  /** Whether the pages slide to the active tab. They do only from the tab next to it. */
  @observable slides = true;

  constructor() {
    makeObservable(this);
  }

  /** Sets the tabs, without those that are not allowed. The key of a tab is its position here, from "1". */
  @action protected setTabs(...tabs: [title: string, isAllowed: boolean][]): void {
    this.dataSource = tabs.flatMap(([title, isAllowed], index) =>
      isAllowed ? [{ key: String(index + 1), item: { title } }] : [],
    );
  }

  /** -1 if the tab was left out. */
  indexOfTab(key: string): number {
    return this.dataSource.findIndex((tab) => tab.key === key);
  }

  hasTab(key: string): boolean {
    return this.indexOfTab(key) >= 0;
  }

  @action.bound chooseTab(index: number): void {
    this.slides = Math.abs(index - this.currIndex) === 1;
    this.currIndex = index;
    this.activeItemIndex = index;
  }

  @action.bound followSwipe(index: number): void {
    this.slides = true;
    this.activeItemIndex = index;
  }
}
