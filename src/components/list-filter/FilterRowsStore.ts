import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { type BasicDict, UserStore } from '@/core/session/UserStore';
import { describeFilters } from './describeFilters';
import type { FilterRules } from './FilterRules';
import { withDatesOfToday, withPeriodName } from './filterDates';
import { filterParamsOf } from './filterParams';
import {
  chooseRemembered,
  clearRememberValue,
  loadRememberState,
  loadRememberValue,
  type RememberedValue,
  rebaseRememberedRange,
  saveRememberState,
  saveRememberValue,
} from './filterRemember';
import {
  type FilterDefaults,
  type FilterOption,
  type FilterParams,
  type FilterRow,
  type FilterValue,
  SearchType,
} from './filterRow';

/** Rows by key, in the order in which they are shown. */
export type FilterRowMap = Map<string, FilterRow>;

/** A date range or a numeric range. */
export type RangeValue = { startDate?: string; endDate?: string } | { start?: string; end?: string };

const DATE_KEYS = ['prodate', 'proDate'];

const copyOf = <Value>(value: Value): Value => JSON.parse(JSON.stringify(value));

const mapOf = (rows: Iterable<FilterRow>): FilterRowMap =>
  new Map(copyOf([...rows]).map((row) => [row.key, row]));

function rangeOf(value: FilterValue | RangeValue | undefined): RangeValue | undefined {
  return typeof value === 'object' && value !== null && !Array.isArray(value) ? value : undefined;
}

/**
 * The filter rows of a list, which the drawer edits and from which the request is built. A subclass defines
 * its rows in `setUpFilterSearchData`. They are built on first use, when all the store's fields are set.
 */
export abstract class FilterRowsStore {
  /** The default values for building the rows. */
  defaultFilterValue?: Record<string, unknown>;
  /** The rows that the drawer shows when it opens. If unset, they are rebuilt. */
  tmpFilterRowMap?: FilterRowMap;
  /** The rows that a reset restores. */
  initFilterRowMap?: FilterRowMap;

  /** Identifies the page for remembered values. Nothing is remembered without it. */
  pageKey?: string;

  protected abstract readonly filterRules: FilterRules;

  @observable.ref private lastRows: FilterRow[] = [];
  private readonly shownRows = observable.map<string, FilterRow>([], { deep: false });
  private isSetUp = false;

  constructor() {
    makeObservable(this);
  }

  /** The user's dictionaries, for the options of rows. */
  get basicData(): BasicDict {
    return container.resolve(UserStore).basicDictModel;
  }

  /** The rows as last set up or confirmed. */
  get filterRows(): FilterRow[] {
    this.setUpOnce();
    return this.lastRows;
  }
  set filterRows(rows: FilterRow[]) {
    this.setFilterRows(rows);
  }

  /** The rows as the drawer shows them, with edits that aren't confirmed. */
  get filterRowsMap() {
    this.setUpOnce();
    return this.shownRows;
  }

  @computed get filterSections(): FilterRow[] {
    return [...this.filterRowsMap.values()];
  }

  /** A row in which a style or category was typed, but not chosen from the matches. Without its id it would filter nothing. */
  get unchosenRow(): FilterRow | undefined {
    return this.filterSections.find(
      ({ type, value, paramValue }) => type === SearchType.SearchTypeSearchDropDown && value && !paramValue,
    );
  }

  /** Whether the drawer shows the row with this key. */
  isRowShown(_key: string): boolean {
    return true;
  }

  /** Builds the rows and passes them to `setFilterRows`. */
  abstract setUpFilterSearchData(defaults?: Record<string, unknown>): void;

  /** Replaces the rows; `handleFilterSearchData` then shows them. */
  setFilterRows(rows: FilterRow[]): void {
    this.isSetUp = true;
    runInAction(() => {
      this.lastRows = rows.map((row) => (row.period === undefined ? withPeriodName(row) : row));
    });
  }

  /**
   * Makes the dates of named periods again, such as those of "today", in rows that were set on an earlier day. Call it
   * before a first page is loaded. Returns whether a date has changed.
   */
  moveDatesOn(): boolean {
    if (this.filterSections.every((row) => withDatesOfToday(row) === row)) return false;
    runInAction(() => {
      this.lastRows = this.lastRows.map(withDatesOfToday);
      for (const rows of [this.shownRows, this.tmpFilterRowMap, this.initFilterRowMap]) {
        for (const [key, row] of rows ?? []) rows?.set(key, withDatesOfToday(row));
      }
    });
    return true;
  }

  /** Shows the rows and keeps them for the next opening. Preserves the remember switches. */
  @action handleFilterSearchData(): void {
    const rows = mapOf(this.filterRows);
    for (const row of rows.values()) row.rememberEnabled ??= this.shownRows.get(row.key)?.rememberEnabled;
    this.shownRows.replace(rows);
    this.saveFilterCacheData();
    // A reset restores each row to its state when it was first added.
    this.initFilterRowMap = mapOf([...rows].map(([key, row]) => this.initFilterRowMap?.get(key) ?? row));
  }

  /** Discards unconfirmed edits when the drawer opens. Pass false when it reopens after a picker, to keep them. */
  @action onLoadFilterDataFromCache(restore = true): void {
    if (!restore) return;
    if (this.tmpFilterRowMap) this.shownRows.replace(mapOf(this.tmpFilterRowMap.values()));
    else this.buildRows();
  }

  saveFilterCacheData(): void {
    this.tmpFilterRowMap = mapOf(this.filterRowsMap.values());
  }

  /** Applies the rows that the user confirmed in the drawer. */
  onFilterConfirm(rows: readonly FilterRow[]): void {
    const confirmed = mapOf(rows);
    this.setFilterRows([...confirmed.values()]);
    this.tmpFilterRowMap = confirmed;
  }

  @action onRestFilterDataToInit(): void {
    const switches = this.filterSections.map(({ key, rememberEnabled }) => [key, rememberEnabled] as const);
    const initial = [...(this.initFilterRowMap?.values() ?? [])];
    this.shownRows.replace(mapOf(initial.map(withDatesOfToday)));
    for (const [key, rememberEnabled] of switches) {
      if (rememberEnabled !== undefined) this.updateFilterRow(key, { rememberEnabled });
    }
  }

  /** Changes a row in the drawer. Undefined fields are left unchanged. */
  @action updateFilterRow(key: string, changes: Partial<FilterRow>): void {
    const row = this.filterRowsMap.get(key);
    if (!row) return;
    const changed: FilterRow = copyOf({ ...row, ...copyOf(changes) });
    const setsDates = (changes.start ?? changes.end) !== undefined && changes.period === undefined;
    this.shownRows.set(key, setsDates ? withPeriodName(changed) : changed);
  }

  /** Shows rows as they were edited before. Unlike `updateFilterRow`, also drops fields that they don't have. */
  @action restoreEdits(rows: readonly FilterRow[]): void {
    for (const row of rows) if (this.shownRows.has(row.key)) this.shownRows.set(row.key, row);
  }

  /** The filters that are set, each as "title: value". */
  describeFilters(): string[] {
    return describeFilters(this.filterSections, this.initFilterRowMap, this.filterRules);
  }

  getFilterParam(): FilterParams {
    return filterParamsOf(copyOf(this.filterSections), this.filterRules);
  }

  /** Sets a row from outside the drawer. Without `value`, its label is kept. */
  changeFilterParam(key: string, paramValue: FilterValue | RangeValue | undefined, value?: string): void {
    const range = rangeOf(paramValue);
    const bounds = range && {
      start: 'startDate' in range ? range.startDate : (range as { start?: string }).start,
      end: 'endDate' in range ? range.endDate : (range as { end?: string }).end,
    };
    const changes = bounds ?? {
      paramValue: paramValue as FilterValue,
      ...(value !== undefined && { value }),
    };
    this.setFilterRows(
      copyOf(this.filterRows).map((row) => {
        if (row.key !== key) return row;
        return bounds ? withPeriodName({ ...row, ...changes }) : { ...row, ...changes };
      }),
    );
    this.handleFilterSearchData();
  }

  /** Sets the rows' initial values, which a reset also restores. */
  @action defaultFilterUpdate(values: FilterDefaults): void {
    for (const [key, given] of Object.entries(values)) {
      const row = this.filterRows.find((each) => each.key === key);
      const defaults = row ? this.presetRow(row, given) : {};
      if (row) {
        this.filterRowsMap.set(key, copyOf(row));
        this.initFilterRowMap = mapOf(this.filterRowsMap.values());
      }
      const { rebuildsForDefaults } = this.filterRules;
      if (!row && rebuildsForDefaults === 'knownKeys') continue;
      this.defaultFilterValue = defaults;
      if (rebuildsForDefaults !== 'never') this.setUpFilterSearchData(defaults);
    }
    this.saveFilterCacheData();
  }

  /** Sets filters of an earlier visit. Unlike initial values, a reset drops them. */
  restoreFilters(values: FilterDefaults): void {
    this.setUpOnce();
    const initial = this.initFilterRowMap;
    this.defaultFilterUpdate(values);
    this.initFilterRowMap = initial;
    for (const [key, { paramValue }] of Object.entries(values)) {
      const { data } = this.filterRowsMap.get(key) ?? {};
      const chosen = { title: '', paramValue: paramValue as string | number, isSelected: true };
      if (data) this.updateFilterRow(key, { data: [...chooseRemembered(data, [chosen])] });
    }
    this.onFilterConfirm(this.filterSections);
  }

  /** Writes the given values into the row, and returns the defaults for building the rows. */
  private presetRow(row: FilterRow, given: FilterDefaults[string]): Record<string, unknown> {
    const { start, end, value, paramValue } = given;
    if (DATE_KEYS.includes(row.key)) {
      Object.assign(row, withPeriodName({ ...row, start, end }));
      return { start, end };
    }
    if (row.key === 'billno' && this.filterRules.hasBillNoRange) {
      Object.assign(row, { start, end });
      return {};
    }
    Object.assign(row, { value, paramValue, ...((start || end) && { start, end }) });
    if (this.filterRules.marksDefaultOptions && row.data && paramValue !== undefined && paramValue !== '') {
      row.data = row.data.map(
        (option): FilterOption => ({ ...option, isSelected: option.paramValue === paramValue }),
      );
    }
    return { [row.key]: value };
  }

  setPageKey(pageKey: string | undefined): void {
    this.pageKey = pageKey;
  }

  async loadRememberEnabled(key: string): Promise<boolean> {
    return (
      Boolean(this.pageKey) && loadRememberState(this.pageKey!, key, this.filterRowsMap.get(key)?.rememberKey)
    );
  }

  /** Turns remembering on or off for a row. Turning it off deletes the value. */
  async saveRememberEnabled(key: string, enabled: boolean): Promise<void> {
    const { pageKey } = this;
    const { rememberIgnored, rememberKey } = this.filterRowsMap.get(key) ?? {};
    if (!pageKey || rememberIgnored) return;
    await saveRememberState(pageKey, key, enabled, rememberKey);
    this.updateFilterRow(key, { rememberEnabled: enabled });
    if (!enabled) await clearRememberValue(pageKey, key, rememberKey);
  }

  /** Restores a row's remembered value. */
  async loadAndApplyRememberValue(key: string): Promise<void> {
    const { pageKey } = this;
    const { rememberIgnored, rememberKey, data } = this.filterRowsMap.get(key) ?? {};
    if (!pageKey || rememberIgnored || !(await loadRememberState(pageKey, key, rememberKey))) return;
    const remembered = await loadRememberValue(pageKey, key, rememberKey);
    if (!remembered) return;
    const { rememberedAt, ...changes } = remembered;
    if (changes.start || changes.end) Object.assign(changes, rebaseRememberedRange(remembered));
    if (changes.data) changes.data = [...chooseRemembered(data, changes.data)];
    this.updateFilterRow(key, { ...changes, rememberEnabled: true });
  }

  /** Restores the page's remember switches and, if `withValues`, the remembered values. */
  async restoreRemembered(pageKey: string, withValues = false): Promise<void> {
    this.setPageKey(pageKey);
    await Promise.all(
      [...this.filterRowsMap.keys()].map(async (key) => {
        this.updateFilterRow(key, { rememberEnabled: await this.loadRememberEnabled(key) });
        if (withValues) await this.loadAndApplyRememberValue(key);
      }),
    );
  }

  /** Stores a row's chosen value if its switch is on. */
  async saveRememberValueByKey(key: string, chosen: RememberedValue): Promise<void> {
    const row = this.filterRowsMap.get(key);
    if (!this.pageKey || !row?.rememberEnabled || row.rememberIgnored) return;
    const { value, paramValue, start, end, data } = chosen;
    const remembered = { value, paramValue, start, end, data, rememberedAt: dateUtil.currentDate() };
    await saveRememberValue(this.pageKey, key, remembered, row.rememberKey);
  }

  /** Starts again with the initial rows, after something has changed that they depend on. */
  @action rebuildFilterRows(): void {
    if (this.isSetUp) this.buildRows();
  }

  private setUpOnce(): void {
    if (!this.isSetUp) runInAction(() => this.buildRows());
  }

  /** Builds the rows, which also become the reset state. */
  private buildRows(): void {
    this.isSetUp = true;
    this.initFilterRowMap = undefined;
    this.setUpFilterSearchData(this.defaultFilterValue);
    this.handleFilterSearchData();
  }
}
