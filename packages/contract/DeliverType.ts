/** Whose owed goods a delivery hands over: those of sales bills or of sale orders. */
export enum DeliverType {
  Sale = '1',
  SaleOrder = '2',
}
