export interface BillFormParams {
  /** The id of the bill. */
  pk: string;
  /** The page's title. */
  title?: string;
  /** Narrows the bill to one style: its name and its id. */
  filterField?: string;
  filterStyleId?: string;
}
