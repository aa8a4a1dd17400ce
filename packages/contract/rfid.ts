import { byApiKey, type PageParams, type PageResult, type ServerResult } from './operation';
import type { UniCodeBill } from './scan';
import type { Id } from './session';

/** The bill that moved a tag's piece last. */
export type LastBill = Pick<UniCodeBill, 'billTypeId' | 'isReturn'>;

export interface SkuNames {
  code: string;
  name: string;
  colorName: string;
  sizeName: string;
}

/** The checked tags that are bound to one SKU. */
export interface BoundTags extends SkuNames {
  styleId: Id;
  colorId: Id;
  sizeId: Id;
  bindCount: number | string;
  bindRfidList: string[];
  /** With `forBill`: by EPC, for the tags that have been on a bill. */
  lastBills?: Record<string, LastBill>;
}

export interface SkuTags {
  colorId: Id;
  sizeId: Id;
  rfidList: readonly string[];
}

export interface SingleBinding extends SkuTags {
  styleId: Id;
  num?: number;
  /** The clerk. */
  deliver?: Id;
  invid?: Id;
}

/** One binding of tags to a SKU. */
export interface BindRecord extends SkuNames {
  id: string;
  num: string;
  opname: string;
  optime: string;
}

/** `billType` of a roaming record that is no bill. */
export const NO_BILL = -1;

export interface RoamRecord {
  showBillType?: string;
  billType?: number | string;
  billNo?: string;
  digest?: string;
  optime?: string;
  opname?: string;
}

export interface TagRecord extends Partial<SkuNames> {
  id?: string;
  rfid: string;
  /** Below 0: the tag is not bound. */
  bindFlag: number;
  thumbUrl?: string;
  originUrls?: string[];
  /** The latest comes first. */
  roamRecords?: RoamRecord[];
}

type Epcs = { jsonParam: readonly string[] };

export const rfidOps = {
  bind: byApiKey<{ jsonParam: SingleBinding }>('qv-vek-rfid-bind'),
  bindBatch: byApiKey<{ jsonParam: { styleId: Id; details: readonly SkuTags[] } }>('qv-vek-rfid-bindBatch'),
  /** Tags without a binding are in no row. */
  check: byApiKey<Epcs & { forBill?: '1' }, ServerResult<{ rows?: BoundTags[] }>>('qv-vek-rfid-check'),
  list: byApiKey<PageParams<{ searchToken: string }>, PageResult<BindRecord>>('qv-vek-rfid-list'),
  /** Tags that were never bound have no row. */
  roaming: byApiKey<Epcs, ServerResult<{ rows?: TagRecord[] }>>('qv-vek-rfid-roamRecList', {
    numbers: { bindFlag: 1 },
  }),
  unbind: byApiKey<Epcs>('qv-vek-rfid-unbind'),
};
