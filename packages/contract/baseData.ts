import { byInterface, type ServerResult } from './operation';

/** The server's tables that a client keeps a copy of. */
export type SyncType =
  | 'dres_style'
  | 'dres_style_detail'
  | 'dres_style_detail_price'
  | 'dres_style_class'
  | 'sc_dict_color'
  | 'sc_dict_size'
  | 'sc_dict_color_group'
  | 'sc_dict_size_group'
  | 'sc_dict_brand'
  | 'sc_brand_discount'
  | 'sc_dwxx'
  | 'sc_device_param'
  | 'hr_staff';

/** A row as the server sends it: field names are the column names of the local table. */
export type SyncRow = Record<string, string | number | null | undefined>;

export interface SyncParams {
  table: SyncType;
  /** `syncTime` of the last finished run, to request the rows changed since. Empty requests all rows in use. */
  lastSyncTime: string;
  /** Key of the previous page's last row; empty for the first page. Pages are ordered by key. */
  afterKey: string;
  pagesize: number;
}

/** Assumed fields: only the operation is known, not the form of its response. */
export interface SyncPage {
  rows: SyncRow[];
  /** Keys of rows deleted since `lastSyncTime`; sent with the first page. */
  deletedKeys?: string[];
  /**
   * The server's time of the response. The first page's value is the next run's `lastSyncTime`; without it, that run
   * requests all rows again.
   */
  syncTime?: string;
  /** Rows in all pages of this run, for the progress display. */
  total: number;
  /** Another page follows. */
  more: boolean;
}

/** One page of a table's rows. A row changed within the second of `lastSyncTime` is sent again. */
export const syncBaseData = byInterface<SyncParams, ServerResult<SyncPage>>('cs-syncdata', {
  numbers: { total: 1 },
});

export const updateDeviceParam = byInterface<{ code: string; val: string }>('cs-updateDeviceParamVal');
