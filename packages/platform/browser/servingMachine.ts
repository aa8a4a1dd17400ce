/** Developer options in the address apply only to a client that is served from the machine it runs on. */
export const isServingMachine = (): boolean =>
  ['localhost', '127.0.0.1'].includes(globalThis.location.hostname);
