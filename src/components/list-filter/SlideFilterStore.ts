import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { UserStore } from '@/core/session/UserStore';
import { optionId } from '../form-edit/formItem';
import { exampleRows } from './exampleRows';
import { FilterRowsStore } from './FilterRowsStore';
import { SLIDE_FILTER_RULES } from './FilterRules';
import type { FilterOption, FilterRow } from './filterRow';

type Dictionary = 'dict_dwtype_self' | 'dict_payStat' | 'sql_puredmain_type';

const ALL_PURCHASES = '5';

/** The filter of a page whose list store doesn't hold the filter rows itself. */
export class SlideFilterStore<Api = unknown> extends FilterRowsStore {
  /** Keys of the rows that the user has chosen to see. */
  activedFilterKeys = new Set<string>();
  /** Keys of the rows that are always shown. */
  requiredFilterKeys = new Set<string>();

  protected readonly filterRules = SLIDE_FILTER_RULES;

  constructor(
    readonly bizParamsStore: BizParamsStore,
    readonly userStore: UserStore,
    readonly api: Api,
  ) {
    super();
  }

  setUpFilterSearchData(defaults: Record<string, unknown> = {}): void {
    this.setFilterRows(exampleRows(defaults));
  }

  isRowShown(key: string): boolean {
    const { activedFilterKeys, requiredFilterKeys } = this;
    return !activedFilterKeys.size || activedFilterKeys.has(key) || requiredFilterKeys.has(key);
  }

  /** Adds rows whose keys are new. */
  addFilterParams(rows?: readonly FilterRow[]): void {
    if (!rows?.length) return;
    const known = new Set(this.filterRows.map(({ key }) => key));
    this.resetFilter([...this.filterRows, ...rows.filter(({ key }) => key && !known.has(key))]);
  }

  deleteFilterParam(keys?: readonly string[]): void {
    if (!keys?.length) return;
    this.resetFilter(this.filterRows.filter(({ key }) => !keys.includes(key)));
  }

  resetFilter(rows: FilterRow[]): void {
    this.setFilterRows(rows);
    this.handleFilterSearchData();
  }

  /** The account's partner types, as options of a row. */
  get dwTypes() {
    return this.optionsOf('dict_dwtype_self');
  }
  get payStatus() {
    return this.optionsOf('dict_payStat');
  }
  get puredMainType() {
    return this.optionsOf('sql_puredmain_type', ALL_PURCHASES);
  }

  private optionsOf(dictionary: Dictionary, selectedId?: string): FilterOption[] {
    return (this.basicData[dictionary] ?? []).map((entry) => ({
      title: entry.name,
      paramValue: optionId(entry),
      isSelected: optionId(entry) === selectedId,
    }));
  }
}
