import type { PageNavigation } from '@/components/split-view/listSplit';
import type { FilterRowsStore } from './FilterRowsStore';
import type { FilterRow } from './filterRow';

export interface SliderFilterViewProps {
  store: FilterRowsStore;
  /** For the pages that values are chosen on. */
  navigation?: PageNavigation;
  onConfirm(rows: FilterRow[]): void;
  /** A row whose value is chosen on another page was pressed; `done` is called once that page is opened. */
  onPushItemClick?(row: FilterRow, done: () => void): void;
  /** Takes the place of the store's own reset. */
  onReset?(): void;
  /** Runs after the rows were restored, so that a page can adjust them. */
  chgParamAfterCache?(): void;
  /** Lets the user have values remembered for this page. */
  pageKey?: string;
  /** Puts remembered values into the rows when the drawer opens. */
  loadRememberOnMount?: boolean;
  disableCheckMultiShop?: boolean;
}

/** The drawer in which a list's filter is edited. */
export function SliderFilterView(_props: SliderFilterViewProps): never {
  throw new Error('SliderFilterView is not written yet');
}
