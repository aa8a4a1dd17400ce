/**
 * One prepared row of the detail page; hidden rows are skipped.
 */
export interface DetailItem {
  /** Translated. */
  title: string;
  /** Shown unchanged. */
  desc?: string | number;
  hide?: boolean;
}

export interface TableDetailParams {
  title?: string;
  items?: readonly DetailItem[];
}
