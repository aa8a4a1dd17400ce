import type { DeliverType } from '@client/contract/DeliverType';
import type { PrintType } from '@client/contract/printTypes';
import type { Id } from '@client/contract/session';
import type { RouteName } from '@/core/navigation/RouteParamList';
import type { BillType } from '../BillType';

export interface SuccessRow {
  title: string;
  value?: string | number;
  /** "customer" on the customer row of a sales bill. */
  key?: string;
  /** A second, smaller line, already in parentheses. */
  subValue?: string;
  numberOfLine?: number;
}

/** Parameters of a PDF export; the bill id stands under the bill kind's own key. */
export interface PdfExport {
  target: string;
  title: string;
  excelTitle: string;
  exportPdf: 1;
  sessionid?: string;
  [billIdKey: string]: Id | undefined;
}

export type SuccessButton = { title: string; isImportant?: boolean } & (
  | { type: 'print'; printType?: PrintType }
  | { type: 'backRoot' }
  | { type: 'billAgain'; screen?: RouteName; payload?: { id?: string } }
  | { type: 'inputLogisNo' }
  | { type: 'exportPdf'; payload: PdfExport }
);

/** All that the success page knows of a saved bill. */
export interface BillSuccessConfig {
  billType?: BillType;
  printType?: PrintType;
  /** Several ids are joined by ",". */
  pk?: string;
  billNo?: string;
  /** Several ids are joined by ",". */
  dwid?: string;
  title?: string;
  /** Route of the list that shows the bill. */
  listScreen?: RouteName;
  /** Parameters of that list; `type` is the bill centre's tab. */
  payload?: { listScreen: { type: Id } };
  /** Amount due and amount paid. */
  subTitles?: { title: string; value: string }[];
  /** A writer gives either `items` or `sections`. */
  items?: SuccessRow[];
  sections?: { items: SuccessRow[] }[];
  bottomItems?: SuccessButton[];
  isAggregatePay?: boolean;
  isAgencyPay?: boolean;
  addr?: string;
  customerName?: string;
  deliverId?: Id;
  deliverType?: DeliverType;
}
