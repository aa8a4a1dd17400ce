import type { ServerBillType } from '@client/contract/bills';
import type { PrintType } from '@client/contract/printTypes';
import type { RouteName } from '@/core/navigation/RouteParamList';
import type { BillType } from '../BillType';
import type { ChangeEvent } from './changeEvents';

interface Right {
  id: string;
}

/** What a saved bill changes besides the lists of its own kind. */
export type BillEffect = 'stock' | 'customers' | 'providers';

/** What is true of one kind of bill, for every page. */
export interface BillKind {
  type: BillType;
  /** Several kinds of form may save bills of one server type. */
  serverType: ServerBillType;
  /** Key of the kind's name. */
  title?: string;
  side: 'sale' | 'purchase' | 'stock';
  rights?: Partial<Record<'add' | 'verify' | 'billTools' | 'changeHistory', Right>>;
  printType?: PrintType;
  routes?: { form?: RouteName; list?: RouteName };
  event?: ChangeEvent;
  changes: readonly BillEffect[];
  /** The kind of bill that delivers the goods of this one. */
  deliveredBy?: BillType;
}

/** Keeps the literal types, so that a page can open the routes of a kind it knows. */
export const defineKind = <const Kind extends BillKind>(kind: Kind): Kind => kind;
