/** Where the list of orders to receive starts. */
export interface OrdersToReceiveParams {
  /** "YYYY-MM-DD" */
  prodate1?: string;
  prodate2?: string;
  shopId?: string;
  shopName?: string;
  /** The provider. */
  dwid?: string;
  dwName?: string;
}
