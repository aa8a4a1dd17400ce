/** Where the goods of a barcode print come from. */
export enum PrintBarcodeType {
  PRINT_SALE,
  PRINT_PURCHASE,
  PRINT_BATCH,
}
