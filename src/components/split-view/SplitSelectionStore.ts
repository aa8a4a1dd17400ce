import { createNavigationContainerRef, type ParamListBase } from '@react-navigation/native';
import { action, makeObservable, observable } from 'mobx';
import { showOnly, showOnlyIfUnchanged } from './DetailNavigator';
import { detailKeyOf, leftTheList } from './detailSelection';
import type { SplitSelection } from './useSplitPane';

/** The right pane's page while no row is selected. */
export const EMPTY_PAGE = 'SplitEmpty';

/**
 * Tracks which row's detail is beside a list. It follows the pane's actual pages, since one with unsaved
 * input may stay open.
 */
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

  /** Runs for every letter of a search, so it must not ask about unsaved input. */
  onFilterChanged = (): void => showOnlyIfUnchanged(this.navigator, EMPTY_PAGE);

  onListDataChanged = (keys: readonly string[]): void => {
    const before = this.listKeys;
    this.listKeys = keys;
    if (this.selectedKey === undefined || !leftTheList(before, keys, this.selectedKey)) return;
    // An edit may have moved the row out of the list's period or search, and the page above the detail says that it is saved.
    if (this.navigator.isReady() && this.navigator.canGoBack()) return;
    // The list may have loaded again because a save was refused, whose reason is about to be shown.
    showOnlyIfUnchanged(this.navigator, EMPTY_PAGE);
  };

  onRemoved = (key: string): void => {
    if (String(key) === this.selectedKey) this.closeDetail();
  };

  /** Called with the key of the pane's bottom page whenever its pages change. */
  @action setBottomPage(page: string | undefined): void {
    this.selectedKey = page && this.rowOfPage.get(page);
  }
}
