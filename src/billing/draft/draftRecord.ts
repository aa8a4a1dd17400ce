import { isSameValue } from '@client/base/util/ownChanges';
import type { Id } from '@client/contract/session';
import type { BillPartner, LoadedBill } from '../billRecord';
import { cachedIn } from '../cachedIn';
import { checkRequiresPrompts } from '../items/BillItems';
import { type BillFormItem, BillFormSectionType } from '../items/billFormItem';
import type { BillLine, StyleGroup } from '../lines/billLine';
import { linesOf } from '../lines/groups';
import { piecesBySku } from '../lines/units';
import type { PaymentNote } from '../money/BillPayment';
import type { VertifyData } from '../money/payFill';
import type { BillParts } from '../save/mergeEdit';
import type { SelvoRecord } from '../selvoUtils';
import { linesHashOf } from './formHash';

/** A stored bill that a new one edits, as far as it is known. Its lines are the form's. */
export type StoredAttempt = Omit<LoadedBill, 'details'>;

/** What the saves of a bill have sent. */
export interface SentBill {
  /** While a save has no response: its content as text, or the empty text after saves with different contents. */
  content?: string;
  /** Whom the bill of the first save without a response was for: see `SubmissionHost`. */
  partnerId?: string;
  /** The goods of a new bill, by `getSKUKey`. */
  goods: readonly string[];
  /** What the last save of a new bill has sent, without the goods. Absent in drafts of earlier versions. */
  parts?: BillParts;
  /** The scan direction at that save. */
  goodsWanted?: boolean;
}

/** The last save had no response, so the bill may be stored. */
export const isUnanswered = (sent: SentBill | undefined): boolean => sent?.content !== undefined;

const attempts = new WeakMap<LoadedBill, StoredAttempt>();

/** For the draft of a loaded bill. Always the same record, because drafts are compared by reference. */
export const attemptOn = (bill: LoadedBill): StoredAttempt =>
  cachedIn(attempts, bill, () => {
    const { details: _, ...head } = bill;
    return head;
  });

/** An unsaved bill as it is stored on the device. A list that a form does not have is the empty text. */
export interface DraftRecord {
  spu: StyleGroup[] | '';
  specialSKU: BillLine[] | '';
  formData: [key: string, item: BillFormItem][] | '';
  selvoInfo?: SelvoRecord;
  priceTypeSid?: string;
  customer?: BillPartner;
  vertifyData?: VertifyData;
  /** Absent in drafts of earlier versions. */
  payment?: PaymentNote;
  /** The restored bill is the same submission, so the service recognises it when it was stored after all. */
  hashkey?: string;
  /** See `BillSubmission`. */
  storedAttempt?: StoredAttempt;
  loadedParts?: BillParts;
  sent?: SentBill;
  /** The `version` of the loaded bill that a new one is made from. */
  sourceVersion?: Id;
}

/** What a page has put on a new bill. The user has not entered it. */
export interface FilledIn {
  /** `paramValue` by key of the form item. */
  items: ReadonlyMap<string, unknown>;
  /** As they were handed over. They may still have to be priced. */
  lines: readonly BillLine[];
  /** The page below still has them, so they are no draft once the user is back there. */
  isPicked: boolean;
  /** `linesHashOf` the priced lines. Absent until then. */
  priced?: string;
}

function hasFilledInLines({ spu, specialSKU }: DraftRecord, { lines: given, priced }: FilledIn): boolean {
  if (!given.length) return false;
  const lines = [...linesOf(spu || []), ...(specialSKU || [])];
  const pieces = (list: readonly BillLine[]) => [...piecesBySku(list)].sort();
  return isSameValue(pieces(lines), pieces(given)) && (!priced || priced === linesHashOf(lines));
}

/** Whether there is anything that the user would miss, apart from what a page has filled in. */
export function holdsInput(draft: DraftRecord, filledIn?: FilledIn): boolean {
  const { spu, specialSKU, formData, payment, vertifyData, storedAttempt } = draft;
  // The goods of a stored bill may have been removed.
  if (storedAttempt || vertifyData?.finpay_verifybillids) return true;
  const hasLines = Boolean(spu?.length || specialSKU?.length);
  if (hasLines && !(filledIn && hasFilledInLines(draft, filledIn))) return true;
  // The payment of filled-in lines follows their total.
  const isEntered = ([key, { paramValue, groupName }]: [string, BillFormItem]) =>
    groupName === BillFormSectionType.payway
      ? !hasLines || !payment?.isUntouched
      : paramValue !== filledIn?.items.get(key);
  return checkRequiresPrompts([...(formData || [])].filter(isEntered));
}
