import { busEvent, type ChangeEvent } from './changeEvents';
import type { BillEffect } from './defineKind';

/** A kind of bill without goods. It has a form of its own. */
export interface MoneyBillKind {
  event: ChangeEvent;
  changes: readonly BillEffect[];
}

/** Money that a customer pays in advance. */
export const topUpKind: MoneyBillKind = {
  event: busEvent('RECHARGESUCCESS'),
  changes: ['customers', 'accounts'],
};

/** Corrections of what customers owe. */
export const receivableAdjustKind: MoneyBillKind = {
  event: busEvent('ReceivableAdjustBillChanged'),
  changes: ['customers'],
};

/** Corrections of what providers are owed. */
export const dueAdjustKind: MoneyBillKind = {
  event: busEvent('DueAdjustBillChanged'),
  changes: ['providers'],
};

/** Money that moves from one settlement account to another. */
export const accountTransferKind: MoneyBillKind = {
  event: busEvent('TransferBillChanged'),
  changes: ['accounts'],
};

/** Money that a shop receives or pays outside its trade. */
export const incomeExpenseKind: MoneyBillKind = {
  event: busEvent('InOutBillChanged'),
  changes: ['accounts'],
};

/** Money that logistics companies have collected and pay over. */
export const agencyReceiptKind: MoneyBillKind = {
  event: busEvent('AgencyReceiptChanged'),
  changes: ['accounts'],
};

export const moneyBillKinds = [
  topUpKind,
  receivableAdjustKind,
  dueAdjustKind,
  accountTransferKind,
  incomeExpenseKind,
  agencyReceiptKind,
];
