import type { Id } from '@client/contract/session';
import type { FilterValue } from '@/components/list-filter/filterRow';

/** A row that a picker returns. An empty `id` means "none". */
export interface PickedRow<Data = { sid?: Id }> {
  id?: Id;
  title?: string;
  originData?: Data;
}

/** The route parameters that all entity pickers share. */
export interface PickerParams<Row = PickedRow> {
  completeHanlder: (rows: Row[]) => void;
  canMultiple?: boolean;
  /** The rows that start checked: a list, or ids joined by ",". */
  selectIds?: FilterValue;
  filterIDs?: string;
  excludeIds?: string;
  options?: Record<string, unknown>;
}

export interface PickedColorOrSize {
  sid: Id;
  name: string;
}

/** A node of a tree picker: `value` is its name. */
export interface PickedCode {
  value: string;
  code: Id;
}
