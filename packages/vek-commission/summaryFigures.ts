/** The four figures that sum up a commission, with the text keys of their labels. */
export const SUMMARY_FIGURES = [
  ['actualSalesSum', 'realSaleSum'],
  ['actualSalesNum', 'realSaleNum'],
  ['collectionMoney', 'amountReceived'],
  ['performance', 'staffCommission.commission'],
] as const;
