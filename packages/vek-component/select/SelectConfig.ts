import type { Entity } from '../form/fieldValues';

/** A row of the select page: the server's record, with at least an id and a name. */
export type SelectEntry = Entity & Record<string, unknown>;

/** What the select page lists and how. Callers spread a preset and override whole fields. */
export interface SelectConfig {
  title?: string;
  /** The entries chosen so far. */
  value?: readonly Entity[];
  /** A single choice is a list of one entry, or empty if the user cleared it. */
  onChange?(entries: SelectEntry[]): void;
  isMultiSelect?: boolean;
  showCheckbox?: boolean;
  searchConfig?: {
    placeholder?: string;
    /** "frontend" loads the whole list and filters it on the device. Default: "backend" if there is a `paramsKey`. */
    searchType?: 'backend' | 'frontend';
    /** The request field that carries the search text. */
    paramsKey?: string;
  };
  api?: {
    url: string;
    params?: Record<string, unknown>;
    /** The field of `params` that holds the filters. The search text goes inside it and beside it. */
    filterKey?: string;
  };
  dataMap?: {
    /** The path from the response to the list. */
    listKey: readonly string[];
    /** Gives a record its id and name, if the server sends them under other fields. */
    toEntity?(record: Record<string, unknown>): Partial<Record<keyof Entity, unknown>>;
  };
  /** Without it one request returns the whole list. */
  pagination?: { pageKey: string; pageSizeKey: string };
  /** Set by `showSelectPage`. */
  isShowInModal?: boolean;
}
