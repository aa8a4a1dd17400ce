import type { SalesBillInfo } from '@client/contract/saleDeliveries';
import type { Id } from '@client/contract/session';
import type { BillType } from '@/billing/BillType';

export interface BillDetailParams {
  id: string;
  /** Default: a sales bill. */
  billType?: BillType;
  /** What the opener knows of the bill. The loaded bill's own values take precedence. */
  billno?: string;
  orderNo?: string;
  printCount?: Id;
  shareCount?: Id;
  /** Of a delivery: the sales bills that it serves. */
  salesBillInfos?: readonly SalesBillInfo[];
  /** Receives "print" after a print and "discard" after a disable. */
  onBtnClick?(key: string, billId: string): void;
  hideEditBtn?: boolean;
}
