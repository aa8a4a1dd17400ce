import { assumed } from './assumed';
import { byApiKey, byInterface, type ListParams, type ListResult, type ServerResult } from './operation';
import type { Id } from './session';

/** A colour and size of a received style. The ids are the own ones, "0" or empty for a new colour or size. */
export interface PreviewSku {
  color: string;
  colorId: string;
  size: string;
  sizeId: string;
  num: string;
  price: string;
  total: string;
  /** The pieces in one unit of a style with several units. */
  capability: string;
  /** The partner's colour and size; several joined by "," on a line that stands for them. The match is remembered. */
  providerSku?: string;
}

/** The sale prices that a line has, each with the id of its price type. */
export const salePricesOf = (line: object): { sid: string; price: string }[] =>
  Object.entries(line).flatMap(([field, price]) => {
    const sid = /^price(\d+)$/.exec(field)?.[1];
    return sid && price !== undefined && price !== '' ? [{ sid, price: String(price) }] : [];
  });

/** The fields of a received style that own goods have under another name. */
export const ownFieldNames = {
  styleCode: 'code',
  styleName: 'name',
  classId: 'classid',
  brandId: 'brandid',
  exectdId: 'execstdid',
  safetycatId: 'safetycatid',
  washingremId: 'washingrem',
} as const;

/** A style of a partner's bill or of a photographed ticket, before it is taken over. */
export interface PreviewStyle {
  /** The own style that it is matched to; "0" or empty without one. */
  styleId: string;
  styleOrigId: string;
  /** The partner's style number. */
  providerStyleCode: string;
  /** The own style number. */
  styleCode: string;
  styleName: string;
  /** "1": the own goods take over the received data. */
  coverFlag: '0' | '1';
  /** "1": other charges. */
  specialFlag?: '0' | '1';
  /** One purchase price for the whole style. */
  price?: string;
  num: string;
  total: string;
  season: string;
  seasonName: string;
  year2: string;
  classId: string;
  className: string;
  marketdate: string;
  thumbUrl: string;
  picUrl: string;
  styleFileId: string;
  barcode: string;
  /** What the own style holds of these data. Empty for a new one. */
  local_season?: string;
  local_classId?: string;
  local_className?: string;
  local_thumbUrl?: string;
  local_picUrl?: string;
  local_styleFileId?: string;
  local_barcode?: string;
  colorSizeDetails: PreviewSku[];
}

/** A bill that can be taken over as an own purchase. Its other fields go back with the save unchanged. */
export interface PreviewBill {
  totalnum: string;
  totalsum: string;
  /** The kind of source, as the code's `type` names it. */
  src: string;
  /** The own provider that the bill is booked against. */
  dwid: string;
  dwname: string;
  /** The recognised ticket that it was made from. */
  aiTaskId?: string;
  /** The company and the bill that it was made from. */
  targetepid?: string;
  billid?: string;
  /** The version of that bill. */
  sourceVersion?: string;
  details: PreviewStyle[];
}

/** `mapError` has the reasons by the partner's style numbers. An empty answer is a success. */
export type ScanSaveAnswer = ServerResult & {
  error?: string;
  val?: string;
  mapError?: Record<string, string>;
};

interface ScanSave {
  /** The preview bill with what the user decided on. */
  jsonparam: object;
  /** The source code of the bill. */
  billType: string;
  /** Renewed only by a save that the service has confirmed. */
  hashkey: string;
  /** Warnings of the service that the user has confirmed. */
  skipMsgIds?: string;
}

export const scanInStorageOps = {
  /** The own provider that stands for the other company, or an empty `dwid`. */
  param: byApiKey<{ targetepid: Id; src: string }, ServerResult & { dwid?: string }>(
    assumed('qv-vek-getScanInStorageParam'),
  ),
  preview: byApiKey<
    { targetepid: Id; billid: Id; sn: Id; dwid?: Id; src: string; doc_sign: 1 },
    ServerResult<PreviewBill>
  >(assumed('qv-vek-getScanInStoragePreview')),
  savePurchase: byApiKey<ScanSave, ScanSaveAnswer>(assumed('qv-vek-saveScanInStorage')),
  saveOrder: byApiKey<ScanSave, ScanSaveAnswer>(assumed('qv-vek-saveScanInStorageOrder')),
};

/** States of a photographed ticket. */
export const TicketFlag = { recognising: '1', recognised: '2', failed: '3', stockedIn: '4' } as const;

export interface TicketTask {
  id: string;
  /** The picture of the ticket. */
  docId: string;
  flag: (typeof TicketFlag)[keyof typeof TicketFlag];
  reason: string;
  createdDate: string;
}

export const ticketOps = {
  add: byApiKey<{ docId: Id }, ServerResult<{ id: string }>>('qv-vek-purOcrTicketAddTask'),
  preview: byApiKey<{ id: Id }, ServerResult<PreviewBill>>('qv-vek-purOcrTicketPreview'),
  remove: byApiKey<{ id: Id }>('qv-vek-purOcrTicketDelete'),
  list: byInterface<ListParams, ListResult<TicketTask>>('ql-22317'),
};
