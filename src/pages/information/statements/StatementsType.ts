export enum StatementsType {
  StatementsTypeCustomer,
  StatementsTypeProvider,
  /** A customer's statement from an export template, as Excel or PDF. */
  StatementsTypeExport,
}
