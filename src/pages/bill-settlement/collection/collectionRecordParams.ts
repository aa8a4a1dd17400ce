import type { Amount } from '@/billing/lines/billLine';

/** The bill whose payments are shown, as its own page has loaded it. */
export interface CollectedBillData {
  pk?: string;
  /** A `ServerBillType`. */
  type?: string;
  totalsum?: Amount;
  finpay_paysum?: Amount;
}

export interface CollectionRecordParams {
  billId: string;
  billData: CollectedBillData;
}

export interface CollectionRecordDetailParams {
  /** The collection. */
  id: string;
  billData?: CollectedBillData;
  /** Called after the collection was disabled. */
  completHandle?(): void;
}
