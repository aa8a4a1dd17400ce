import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { ServerBillType } from '@client/contract/bills';
import type { PrintType } from '@client/contract/printTypes';
import type { SkuPriceBizType } from '@client/contract/selectMats';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { BillType } from '../BillType';
import type { ChangeEvent } from './changeEvents';
import type { KindDetail } from './KindDetail';

interface Right {
  id: string;
}

/** Where new lines take their price from: a price type, the purchase price, or the price for transfers. */
export type PriceSource = 'sale' | 'purchase' | 'transfer';

/** What a saved bill changes besides the lists of its own kind. "accounts": settlement accounts, by its payments. */
export type BillEffect = 'stock' | 'customers' | 'providers' | 'accounts';

/** The forms that take `BillFormParams`. */
export type BillFormRoute =
  | 'SaleBillForm'
  | 'SaleOrderBillForm'
  | 'PurchaseBillForm'
  | 'PurchaseOrderBillForm'
  | 'RequireGoodsForm'
  | 'TransferOutForm'
  | 'InventoryFormScreen';

/** What is true of one kind of bill, for every page. */
export interface BillKind {
  type: BillType;
  /** Several kinds of form may save bills of one server type. */
  serverType: ServerBillType;
  /** Key of the kind's name. */
  title?: TextKey;
  /** "stock": counts and transfers, which have no partner. */
  side: 'sale' | 'purchase' | 'stock';
  /** Absent where goods have no price, or that of the bill from which they were taken over. */
  prices?: PriceSource;
  /** The service prices the lines itself: forms neither send nor take prices. */
  isPricedByService?: boolean;
  /** The kind's name in requests for the partner's last prices. Absent: the partner's history is not offered. */
  lastPrices?: SkuPriceBizType;
  /** Deliveries, notices and stock bills book no money. */
  hasPayments?: boolean;
  /** Customers may be barred from styles. */
  hasAreaControl?: boolean;
  /** Returned quantities are compared with what the partner bought. */
  checksReturns?: boolean;
  /** Whether the user may see the amounts of this kind, beyond the general right to see money. */
  moneyRight?(params: BizParamsStore): boolean;
  rights?: Partial<Record<'add' | 'detail' | 'verify' | 'billTools' | 'changeHistory' | 'sumData', Right>>;
  printType?: PrintType;
  routes?: { form?: BillFormRoute };
  event?: ChangeEvent;
  /** Sent after a print from a list. Default: `event`. */
  printEvent?: ChangeEvent;
  changes: readonly BillEffect[];
  /** The kind of bill that delivers the goods of this one. */
  deliveredBy?: BillType;
  detail?: KindDetail;
}

/** Keeps the literal types, so that a page can open the routes of a kind it knows. */
export const defineKind = <const Kind extends BillKind>(kind: Kind): Kind => kind;
