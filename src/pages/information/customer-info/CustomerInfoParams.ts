/** A customer as the bill and delivery pages take it. */
export type CustomerObj = Record<'id' | 'title' | 'addr' | 'pricetype' | 'discount' | 'sellerid', string>;

export interface CustomerInfoParams {
  id: string;
  /** The tab shown first: owed goods, sale history, collections, then deliveries or orders. */
  secondTabIndex?: number;
  /** Opens the statement form at once. */
  showCheckBillView?: boolean;
  /** The page was opened from a bill, and offers fewer actions. */
  fromBill?: boolean;
  /** Called before the page for delivering owed goods opens. */
  callBack?(customer: CustomerObj): void;
}
