/** Receives the print URL of the base server's new line. */
type PrintAddressHolder = (printUrl: string) => void;

const holders = new Set<PrintAddressHolder>();

/** Registers a print client that holds the base server's URL. Returns an unregister function. */
export function holdPrintAddress(holder: PrintAddressHolder): () => void {
  holders.add(holder);
  return () => {
    holders.delete(holder);
  };
}

export function changePrintAddresses(printUrl: string) {
  for (const holder of holders) holder(printUrl);
}
