import { bySubPath, type ServerResult, viaGet } from './operation';
import type { Id } from './session';

/** The server's code for a tag that is bound to another parcel. */
export const TAG_IN_USE = -6;

/** Picking bills; several ids, and several numbers, are joined by ",". */
export interface PickingBillRef {
  pickingBillId: string;
  pickingBillNo: string;
}

/** A parcel with the light tag on it. */
export interface FoundParcel extends PickingBillRef {
  tagCode: string;
  clientName: string;
}

/** The field of a parcel that a keyword matched. */
export type MatchType = 'TAG_CODE' | 'PICKING_BILL_NO' | 'EXPRESS_NO' | 'ORDER_NO' | 'SHIPPING_BILL_NO';

/** One of several results of a search. The key "EXPRESS:" and a waybill number stands for all its parcels. */
export interface FinderCandidate {
  candidateKey: string;
  expressNo: string;
  pickingBillCount: number;
  pickingBillNo: string;
  clientName: string;
  matchTypes?: MatchType[];
}

export interface FinderAnswer {
  status: 'FOUND' | 'MULTIPLE' | 'NONE';
  items?: FoundParcel[];
  candidates?: FinderCandidate[];
}

export interface OrderPickingBill extends PickingBillRef {
  clientName: string;
  orderNos: string;
  remark: string;
  tagCodes: string[];
}

export enum BindingStatus {
  idle = 0,
  bound = 1,
}

export interface TagRow {
  tagCode: string;
  bindingStatus: BindingStatus;
  pickingBillNo: string;
}

export interface BindingLogRow {
  id: string;
  tagCode: string;
  pickingBillNo: string;
  /** Whether the tag was bound or released. */
  bindingStatus: BindingStatus;
  staffName: string;
  optime: string;
}

/** A bound parcel, and whether somebody has looked for it since. */
export interface AuditRow {
  id: string;
  tagCode: string;
  pickingBillNos: string[];
  clientNames: string[];
  orderNos: string[];
  isFound: 0 | 1;
  staffName: string;
  optime: string;
}

export interface ScanLogRow {
  id: string;
  scanCode: string;
  tagCodes: string[];
  pickingBillNos: string[];
  staffName: string;
  optime: string;
}

interface FinderPage {
  pageNo: number;
  pageSize: number;
  keyword?: string;
}

interface LogPage extends FinderPage {
  staffId?: Id;
  /** The first and the last day, as "YYYY-MM-DD". */
  timeStart?: string;
  timeEnd?: string;
}

export interface AuditPage extends LogPage {
  scanCode?: string;
  isFound?: 0 | 1;
}

const path = (name: string) => `wms/item-finder/${name}`;

/** Finding parcels by the light tags that are bound to them. */
export const itemFinderOps = {
  bind: bySubPath<{ tagCode: string; pickingBillId: string }, ServerResult>(path('bind')),
  unbind: bySubPath<{ tagCode: string; unbindType: 2 }, ServerResult>(path('unbind')),
  resolve: viaGet(bySubPath<{ code: string }, ServerResult<PickingBillRef>>(path('resolve'))),
  find: viaGet(bySubPath<{ code: string }, ServerResult<FoundParcel[]>>(path('find'))),
  findManual: viaGet(
    bySubPath<{ keyword: string; candidateKey?: string }, ServerResult<FinderAnswer>>(path('find-manual'), {
      numbers: { pickingBillCount: 1 },
    }),
  ),
  searchByOrder: bySubPath<
    { keyword: string },
    ServerResult<(Omit<OrderPickingBill, 'tagCodes'> & Partial<Pick<OrderPickingBill, 'tagCodes'>>)[]>
  >(path('search-by-order')),
  orderSearchCall: bySubPath<
    { keyword: string; tagCodes: string[] },
    ServerResult<{ items: FoundParcel[]; unboundCount: number }>
  >(path('order-search-call'), { numbers: { unboundCount: 1 } }),
  tags: bySubPath<FinderPage, ServerResult<TagRow[]>>(path('tags'), { numbers: { bindingStatus: 1 } }),
  bindingLogs: bySubPath<LogPage, ServerResult<BindingLogRow[]>>(path('binding-logs'), {
    numbers: { bindingStatus: 1 },
  }),
  audits: bySubPath<AuditPage, ServerResult<{ list: AuditRow[] }>>(path('audit-list'), {
    numbers: { isFound: 1 },
  }),
  scanLogs: bySubPath<LogPage, ServerResult<ScanLogRow[]>>(path('scan-logs')),
};

/** Where the light-tag server lights one tag. */
export const LIGHT_TAG_PATH = '/admin-api/dev/label/getLightOneApi';

/** How a tag is to light up. */
export interface TagLight {
  type: string;
  color: string;
}

/** `code` is 0 when the tag is lit, and never negative. */
export interface LightTagAnswer {
  code: number;
  msg?: string;
}

export const LightTagCode = { LIT: 0, UNKNOWN_TAG: 404, TOO_OFTEN: 429, NO_REPLY: 504 } as const;
