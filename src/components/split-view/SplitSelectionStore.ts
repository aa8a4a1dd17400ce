import { createNavigationContainerRef, type ParamListBase } from '@react-navigation/native';
import { action, makeObservable, observable } from 'mobx';
import { showOnly } from './DetailNavigator';
import { detailKeyOf, leftTheList } from './detailSelection';
import type { SplitSelection } from './useSplitPane';

/** The page of the right pane while no row is chosen. */
export const EMPTY_PAGE = 'SplitEmpty';

/** Which row's detail stands beside a list. The pane's own pages decide: one with unsaved input may stay. */
export class SplitSelectionStore implements SplitSelection {
  @observable selectedKey?: string;

  readonly navigator = createNavigationContainerRef<ParamListBase>();
  private rowOfPage = new Map<string, string | undefined>();
  private listKeys: readonly string[] = [];

  constructor() {
    makeObservable(this);
  }

  openDetail = (route: string, params?: object, key = detailKeyOf(params)): void => {
    const page = `detail-${this.rowOfPage.size}`;
    this.rowOfPage.set(page, key);
    showOnly(this.navigator, route, params, page);
  };

  closeDetail = (): void => showOnly(this.navigator, EMPTY_PAGE);

  onFilterChanged = (): void => this.closeDetail();

  onListDataChanged = (keys: readonly string[]): void => {
    const before = this.listKeys;
    this.listKeys = keys;
    if (this.selectedKey !== undefined && leftTheList(before, keys, this.selectedKey)) this.closeDetail();
  };

  onRemoved = (key: string): void => {
    if (String(key) === this.selectedKey) this.closeDetail();
  };

  /** Told the key of the pane's bottom page whenever its pages have changed. */
  @action setBottomPage(page: string | undefined): void {
    this.selectedKey = page && this.rowOfPage.get(page);
  }
}
