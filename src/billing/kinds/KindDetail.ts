import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { BillBody, BillId, BillLoad } from '@client/contract/bills';
import type { SystemParamCode } from '@/core/params/paramCodes';
import type { SavedBill } from '../SavedBill';

export type ActionKey =
  | 'changeHistory'
  | 'checkTicket'
  | 'copy'
  | 'copyas'
  | 'deleteOweReopen'
  | 'discard'
  | 'edit'
  | 'eSingture'
  | 'fileid'
  | 'finish'
  | 'finishRecord'
  | 'logistics'
  | 'oweEdit'
  | 'partlyTerminalRecord'
  | 'print'
  | 'printBarCode'
  | 'printBarcode'
  | 'printPreView'
  | 'refund'
  | 'remark'
  | 'setInvdisflag'
  | 'setShipflag'
  | 'settle'
  | 'share'
  | 'wmsPick';

export type HeaderKey =
  | 'addr'
  | 'billno'
  | 'deliver'
  | 'dwid'
  | 'fileid'
  | 'invidref'
  | 'logis_billno'
  | 'optime'
  | 'outShop'
  | 'prodate'
  | 'purdwid'
  | 'remark'
  | 'respopid'
  | 'sellerid'
  | 'shopid';

/** The body of a save. `isFile`: only the attachments have changed. */
export type SaveBody = BillBody & BillId & { fileid?: string; isFile?: boolean };

export const ANYONE = 'anyone';

/** How the detail page loads, shows and changes the bills of one kind. */
export interface KindDetail {
  load(params: BillLoad): Promise<SavedBill>;
  save?(body: SaveBody): Promise<unknown>;
  disable?(bill: BillId): Promise<unknown>;
  finish?: {
    send(bill: BillId): Promise<unknown>;
    /** Asked before what is still open is ended, as a whole or in part. */
    question: TextKey;
    /** The system parameter that makes finishing a partial termination. */
    partlyParam: SystemParamCode;
    usagePoint?: { event: string; key: string };
  };
  header: readonly HeaderKey[];
  /** Lines that the partner has bought before are marked. */
  marksRepeats?: boolean;
  /** The server draws a ticket of the bill, to be shared as a card. */
  hasTicket?: boolean;
  /** The kinds of print that the history counts, as values of `OpType`. Default: all. */
  prints?: readonly string[];
  /** Roles that may not change printed bills may change these all the same. */
  isEditableOncePrinted?: true;
  /** Whether the server still accepts changes to a bill. Default: always. */
  isEditable?(bill: SavedBill): boolean;
  /** The actions that the kind offers, each with the right that it needs. */
  actions: Partial<Record<ActionKey, { id: string } | typeof ANYONE>>;
}
