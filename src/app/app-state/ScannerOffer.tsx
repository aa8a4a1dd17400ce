/** Android sends a scanner's keys only to text fields, so an unused scanner can't be recognised. */
export const ScannerOffer = () => null;
