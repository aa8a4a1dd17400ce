/** Takes the address that the base server's new line answers print requests at. */
type PrintAddressHolder = (printUrl: string) => void;

const holders = new Set<PrintAddressHolder>();

/** A print client that keeps the address of the base server registers here; the returned function ends that. */
export function holdPrintAddress(holder: PrintAddressHolder): () => void {
  holders.add(holder);
  return () => {
    holders.delete(holder);
  };
}

export function changePrintAddresses(printUrl: string) {
  for (const holder of holders) holder(printUrl);
}
