import { assumed } from './assumed';
import type {
  BillBody,
  BillId,
  BillLineBody,
  BillLineRow,
  BillLoad,
  BillRecord,
  BillSaveResult,
  BillState,
  Figure,
  PaidAmounts,
  PendingBillFilter,
  PendingBillRow,
  TicketPage,
} from './bills';
import {
  byApiKey,
  byInterface,
  byNewInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type RecordResult,
  type ServerResult,
} from './operation';
import type { Id } from './session';

export interface PurchaseBillBody extends BillBody {
  /** The provider. */
  dwid?: Id;
  /** The clerk; defaults to the user. */
  deliver?: Id;
}

export interface PurchaseBillRecord extends BillRecord {
  /** The provider. */
  dwid: string;
  show_dwid: string;
  deliver: string;
  show_deliver: string;
  /** The shop or warehouse that receives the goods. */
  deliverInvid: string;
  show_deliverInvid: string;
}

/** Money fields are missing for a user who may not see purchase prices. */
export interface PurchaseBillRow extends PaidAmounts {
  id: string;
  billno: string;
  prodate: string;
  dwid: string;
  /** Missing for a user who may not see providers. */
  dwname: string;
  deliver: string;
  opname: string;
  shopid: string;
  shopname: string;
  totalnum: string;
  totalmoney: string;
  paysum: string;
  /** Negative while money is owed on the bill. */
  balance: string;
  optime: string;
  printflag: string;
  /** "Edited", or empty. */
  modifyShowName: string;
  invalidflag: BillState;
}

/** A line of a purchase bill. The amounts and the provider are missing for users who may not see them. */
export interface PurchaseLineRow
  extends Pick<
    BillLineRow,
    'id' | 'mainid' | 'fileid' | 'styleUnitName' | 'price' | 'rem' | 'returnFlag' | 'prodate'
  > {
  propdresStyleCode: string;
  propdresStyleName: string;
  /** The names of the colour and the size. Filters of these names take their ids. */
  propdresColorid: string;
  propdresSizeid: string;
  realnum: string;
  total: string;
  mainBillno: string;
  mainProdate: string;
  mainDwxxNameshort: string;
  mainShopName: string;
}

interface PurchaseLineFilter extends DateFilter {
  /** A text in the style's number or name. */
  concatPropdresStyleCodePropdresStyleName: string;
  mainShopid: Id;
  mainDwid: Id;
  propdresStyleClassid: Id;
  propdresStyleSeason: Id;
  propdresColorid: Id;
  propdresSizeid: Id;
  returnFlag: string;
}

interface PurchaseBillFilter extends DateFilter, Pick<PurchaseBillRow, 'id' | 'shopid' | 'dwid' | 'deliver'> {
  invalidflag: string;
  /** Search text: the bill number or the provider's name. */
  billNoLike: string;
}

/** A message that the server asks the client to show again after `intervalDay` days. */
interface MessageCode {
  funcCode: string;
  intervalDay?: string;
}

/** The `funcCode` of the advert for receiving goods by scanning a partner's bill. */
export const SCAN_IN_ADVERT = '25-40';

/** The purchase bill that receives an order. */
export interface PurchaseByOrderBody extends PurchaseBillBody {
  /** The order. */
  billid?: Id;
  /** The shop or warehouse that receives the goods. */
  invid?: Id;
}

export interface PurchaseByOrderRecord extends PurchaseBillRecord {
  billid: string;
  invid: string;
  show_invid: string;
  /** Of the submission that stored the bill. */
  hashkey?: string;
  epid: string;
}

export interface PurchaseBatchLine
  extends Pick<BillLineBody, 'num' | 'price' | 'discount' | 'realprice' | 'total' | 'rem'>,
    Pick<BillLineBody, 'uniCodes' | '_fromUniCode'> {
  styleid: Id;
  colorid: Id;
  sizeid: Id;
  /** The provider of the line's goods. */
  mainDwid: Id;
}

interface PurchaseBatchBody
  extends Pick<
    BillBody,
    'action' | 'pk' | 'hashkey' | 'invalidflag' | 'prodate' | 'remark' | 'totalnum' | 'totalsum'
  > {
  /** The shop or warehouse that receives the goods. */
  invid?: Id;
  deliver?: Id;
  /** The ids of the pictures, joined by ",". */
  fileid?: string;
  roundoffNew?: '1';
  details: PurchaseBatchLine[];
  /** The parked batch that this one was taken from, which the save removes. */
  tempId?: Id;
}

/** A batch as it is parked. */
export interface BatchTempBody {
  /** Replaces that parked batch, which gets another id. Refused if it is gone. */
  tempId?: Id;
  /** Names the form, so that parking it again after a lost response replaces the batch. */
  hashkey?: string;
  shopid?: Id;
  invid?: Id;
  deliver?: Id;
  prodate?: string;
  purchaseMark?: string;
  remark?: string;
  rownum: number;
  totalnum: Figure;
  totalsum: Figure;
  appVersion?: string;
  /** The form's content as JSON text. */
  snapshot: string;
}

/** A parked batch in their list. The money is missing for a user who may not see purchase prices. */
export interface BatchTempRow {
  id: string;
  shopName: string;
  deliverName: string;
  rownum: string;
  totalnum: string;
  totalsum: string;
  prodate: string;
  /** Who parked it, and when. */
  staffName: string;
  optime: string;
  remark: string;
  invalidflag: BillState;
}

interface BatchTempFilter extends DateFilter {
  /** A text in the number or the name of one of its styles. */
  styleCodeName: string;
  shopid: Id;
  /** The provider of one of its lines. */
  dwid: Id;
  deliver: Id;
  remark: string;
  creatorid: Id;
}

/** `msgId` of a refusal: the parked batch does not exist any more. */
export const BATCH_TEMP_NOT_FOUND = 'pured_batch_temp_not_found';

export const purchaseBillOps = {
  load: byNewInterface<BillLoad, RecordResult<PurchaseBillRecord>>(assumed('qf-purchase-bill')),
  save: byNewInterface<{ jsonparam: PurchaseBillBody }, BillSaveResult>(assumed('sf-purchase-bill')),
  /** Also disables pending bills. */
  disable: byInterface<BillId>(assumed('cs-cancel-purchase-bill')),
  ticketPage: byApiKey<{ id: string }, TicketPage>(assumed('qv-ticket-getPurchaseBillHtml')),
  /** Leaves out pending bills. */
  list: byInterface<ListParams<PurchaseBillFilter>, ListResult<PurchaseBillRow>>(assumed('ql-purchase-bill')),
  pendingList: byInterface<ListParams<PendingBillFilter>, ListResult<PendingBillRow>>(
    assumed('ql-purchase-pending'),
  ),
  lineList: byInterface<ListParams<PurchaseLineFilter>, ListResult<PurchaseLineRow>>(
    assumed('ql-purchase-lines'),
  ),

  /** Where the styles are kept. `styleIds` is joined by ",". */
  styleLocations: byApiKey<
    { styleIds: string },
    ServerResult<{ rows?: { id: string; locationName: string }[] }>
  >(assumed('qv-vek-findStyleLocationNames')),
  messageCodes: byInterface<object, ServerResult & { dataList?: MessageCode[] }>(assumed('cs-getMsgCode')),

  /** With "add" a new bill with what the order `billid` has open, with "edit" the stored bill `pk`. */
  loadByOrder: byNewInterface<
    { jsonparam: { action: 'add'; billid: Id } | { action: 'edit'; pk: Id }; doc_sign?: 1 },
    RecordResult<PurchaseByOrderRecord>
  >(assumed('qf-21005-1')),
  saveByOrder: byNewInterface<{ jsonparam: PurchaseByOrderBody }, BillSaveResult>('sf-21005-1'),

  /** Makes one bill for each provider. `billids` and `billno` are joined by ",". */
  saveBatch: byNewInterface<
    { jsonparam: PurchaseBatchBody },
    RecordResult<{ billids: string; billno: string; version: string }>
  >(assumed('sf-purchase-batch')),
  saveBatchTemp: byInterface<BatchTempBody>(assumed('cs-savePuredBatchTemp')),
  /** `tempDataJson` is the parked snapshot, with names beside its ids. */
  loadBatchTemp: byInterface<{ tempId: Id }, RecordResult<{ tempDataJson: string; tempVer?: string }>>(
    assumed('cs-getPuredBatchTemp'),
  ),
  batchTempList: byInterface<ListParams<BatchTempFilter>, ListResult<BatchTempRow>>(
    assumed('ql-puredBatchTemp'),
  ),
  disableBatchTemp: byInterface<{ tempId: Id }>(assumed('cs-disablePuredBatchTemp')),
};
