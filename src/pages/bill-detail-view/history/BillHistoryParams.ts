export interface BillHistoryParams {
  billid: string;
  /** A `ServerBillType`. */
  billType: number;
  billno?: string;
  orderno?: string;
  shopid?: string;
  /** The tab to open on. Default: the first. */
  activeKey?: string;
  /** "saleOrder", "purchaseOrder", "goods" or "customer": selects the general information. */
  type?: string;
}
