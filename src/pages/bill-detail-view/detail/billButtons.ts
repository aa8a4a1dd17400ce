/*
 * Decides which action buttons a bill gets and what they say. A table holds one rule per action: a
 * title, the bill states it fits and an optional condition. billButtons runs the requested keys
 * through that table and keeps those that pass the state, the user's permission and the condition.
 * It only describes buttons; the handlers are found elsewhere by the same key.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import { permissionMap } from '@client/contract/permissions';
import { BillType } from '@/billing/BillType';
import type { ActionKey } from '@/billing/kinds/KindDetail';
import { isSet, restOf, type SavedBill } from '@/billing/SavedBill';
import type { BillDetailStore } from './BillDetailStore';

export interface BillButton<Key = ActionKey> {
  key: Key;
  title: string;
}

/**
 * A title may be a function where the wording depends on the bill, for instance when one button
 * both sets and undoes a mark.
 */
interface Rule {
  title: TextKey | ((bill: SavedBill, store: BillDetailStore) => TextKey);
  /** The bill states in which the action is offered. Default: valid bills only. */
  states?: 'notDisabled' | 'any';
  /**
   * Without this the state and the permission decide alone. Only a result of false hides the
   * button.
   */
  when?(bill: SavedBill, store: BillDetailStore): boolean;
}

/** Some roles may not change a bill once it is printed. The server refuses their saves. */
const isChangeable = ({ printCount }: SavedBill, { bizParamStore, detail }: BillDetailStore) =>
  !numberOf(printCount) || detail.isEditableOncePrinted || bizParamStore.canEditPrintedBill();
/**
 * Blocks both kinds of copy while the store has oweEditBill set.
 */
const isCopyable: Rule['when'] = (_, store) => !store.oweEditBill;
const owesGoods: Rule['when'] = (bill) => restOf(bill) > 0;

/** Whether the account finishes this kind of bill line by line. */
export const terminatesPartly = ({ detail, bizParamStore }: BillDetailStore) =>
  detail.finish !== undefined && bizParamStore.isOn(detail.finish.partlyParam);

/**
 * Offered in every state, so that past terminations can still be looked up on a voided bill.
 */
const terminationRecords: Rule = {
  title: 'endedItems',
  states: 'any',
  // Lines count even where the account finishes whole bills: with cancelnum 0 and 2 on two lines,
  // the second is enough to show the button.
  when: (bill, store) =>
    terminatesPartly(store) || (bill.details ?? []).some(({ cancelnum }) => numberOf(cancelnum) > 0),
};

/**
 * Goods must be marked ready before they can be marked delivered, and the shipping mark must be on
 * while separate sales are off. Setting and undoing need different permissions, so a user may be
 * able to do one but not the other.
 */
function mayMarkShipped(bill: SavedBill, { bizParamStore, permissionSvc }: BillDetailStore) {
  const { markShipped, unmarkShipped } = permissionMap.sale;
  return (
    !bizParamStore.getUseSaleSeparate() &&
    bizParamStore.isMarkShipFlag() &&
    isSet(bill.invdisflag) &&
    permissionSvc.hasPermission((isSet(bill.mainextend_shipFlag) ? unmarkShipped : markShipped).id)
  );
}

/**
 * The Record type demands an entry for each ActionKey, so a new key doesn't compile until it has a
 * rule. An entry without states is offered on valid bills only.
 */
const rules: Record<ActionKey, Rule> = {
  edit: {
    title: 'edit',
    states: 'notDisabled',
    // A kind without an isEditable check counts as editable; the printed-bill rule applies in
    // either case.
    when: (bill, store) => isChangeable(bill, store) && (store.detail.isEditable?.(bill) ?? true),
  },
  remark: { title: 'remark', states: 'notDisabled', when: isChangeable },
  fileid: { title: '_detail.attachments', states: 'notDisabled' },
  logistics: { title: (_, store) => (store.hasLogistics ? 'viewLogistics' : '_table.FillLogis') },
  settle: {
    // The sign of the balance picks the wording: -50 gives "collection", 50 gives "offset" if an
    // unpaid bill is linked and "refund" if not.
    title: (bill) => {
      if (numberOf(bill.finpay_balance) < 0) return 'collection';
      return isIdSet(bill.unpaidbillid) ? '_billing.offset' : 'refund';
    },
    // A balance of zero leaves nothing to settle, so the title function never has to deal with it.
    when: (bill) => numberOf(bill.finpay_balance) !== 0,
  },
  print: { title: 'print', states: 'notDisabled' },
  share: { title: 'share', states: 'notDisabled' },
  copy: { title: 'copy', states: 'any', when: isCopyable },
  copyas: { title: 'copyas', states: 'any', when: isCopyable },
  checkTicket: { title: '_billing.viewTicket' },
  // The preview shows the amounts.
  printPreView: { title: 'printPreview', when: (_, store) => store.showsAmounts },
  printBarcode: { title: 'printBarcode' },
  printBarCode: { title: '_detail.printAllBarcodes' },
  eSingture: { title: 'eSign' },
  changeHistory: { title: '_billing.editHistory', states: 'any' },
  setInvdisflag: { title: (bill) => (isSet(bill.invdisflag) ? 'undoReadyMark' : '_billing.setInvdisflag') },
  setShipflag: {
    title: (bill) => (isSet(bill.mainextend_shipFlag) ? 'undoDeliveredMark' : 'markAsDelivered'),
    when: mayMarkShipped,
  },
  finish: { title: '_billing.end', when: owesGoods },
  finishRecord: terminationRecords,
  partlyTerminalRecord: terminationRecords,
  oweEdit: {
    title: 'editOwedGoods',
    // Wider than what the action can carry out. With the mode on and nothing owed, or with goods
    // owed and the mode off, the button shows and the page's oweEdit answers with a message saying
    // why it can't go on.
    when: (bill, store) => store.bizParamStore.isSeparateMode || restOf(bill) > 0,
  },
  deleteOweReopen: { title: 'sale_bill_split_owe_confirm_title', when: owesGoods },
  wmsPick: {
    title: 'billToPick',
    // The goods are picked for the bill from which they are delivered.
    when: (bill, { billType, bizParamStore }) =>
      restOf(bill) > 0 && bizParamStore.getUseSaleSeparate() === (billType === BillType.Sale),
  },
  refund: { title: 'refund', when: (bill) => Boolean(bill.paymentNo) },
  discard: { title: 'void', states: 'notDisabled' },
};

/** The buttons of these keys that the bill's kind and state and the user's rights allow. */
export function billButtons<Key extends ActionKey>(
  store: BillDetailStore,
  keys: readonly Key[],
): BillButton<Key>[] {
  const { data: bill } = store;
  // Before the bill is loaded there are no buttons, so the rules can rely on having one.
  if (!bill) return [];
  // Buttons come out in the order of the keys, so the caller's list sets the layout.
  return keys.flatMap((key) => {
    const { title, states, when } = rules[key];
    // 'any' skips the state check and 'notDisabled' excludes voided bills only. The default,
    // isValid, is a separate check of the store.
    const fitsState = states === 'any' || (states === 'notDisabled' ? !store.isDisabled : store.isValid);
    if (!fitsState || !store.hasPermission(key) || when?.(bill, store) === false) return [];
    return { key, title: i18n.t(typeof title === 'string' ? title : title(bill, store)) };
  });
}

/** The entries of the "more" menu that the page and the panel share. */
export const MORE_KEYS = [
  'copy',
  'copyas',
  'checkTicket',
  'printPreView',
  'printBarcode',
  'eSingture',
  'changeHistory',
  'setInvdisflag',
  'setShipflag',
  'finish',
  'finishRecord',
  'partlyTerminalRecord',
  'wmsPick',
  'refund',
] as const satisfies ActionKey[];
