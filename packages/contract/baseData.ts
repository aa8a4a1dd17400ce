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
  /** `syncTime` of the last finished run: rows changed since then are wanted. Empty asks for every row in use. */
  lastSyncTime: string;
  /** Key of the last row of the page before; empty for the first page. Pages are ordered by key. */
  afterKey: string;
  pagesize: number;
}

export interface SyncPage {
  rows: SyncRow[];
  /** Keys of rows that are gone since `lastSyncTime`; sent with the first page. */
  deletedKeys?: string[];
  /** The server's time when it answered; the one of the first page is the next run's `lastSyncTime`. */
  syncTime: string;
  /** Rows in all pages of this run, for the progress display. */
  total: number;
  /** Another page follows. */
  more: boolean;
}

/** One page of the rows of a table. A row changed in the very second of `lastSyncTime` is sent again. */
export const syncBaseData = byInterface<SyncParams, ServerResult<SyncPage>>('cs-syncdata');

export const updateDeviceParam = byInterface<{ code: string; val: string }>('cs-updateDeviceParamVal');
