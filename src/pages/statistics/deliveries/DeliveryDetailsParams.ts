/** What the details of owed goods are grouped by. */
export enum DetailSortItemOptions {
  byStyle = 'byStyle',
  byStyleCode = 'byStyleCode',
  byCustomer = 'byCustomer',
}

/** The filters of an analysis of deliveries, and the row whose details are shown. The service gets them as they are. */
export interface DeliveryDetailsParams {
  /** Replaces the page's title. */
  title?: string;
  /** The page has one grouping only. */
  tabHidden: boolean;
  /** The groupings to offer. */
  sortItemKeys?: readonly DetailSortItemOptions[];
  prodate1?: string;
  prodate2?: string;
  shopId?: string;
  stylename?: string;
  dwname?: string;
  providerName?: string;
  onlyOutOfStock?: string;
  hasRestSumOnly?: string;
  styleId?: string;
  dwId?: string;
  providerId?: string;
}
