/** "unavailable": the storage does not respond, or refuses data for a reason other than its size. */
export type StorageFault = 'full' | 'unavailable';

/** Data that a browser does not store, and that is therefore kept in memory. */
export interface RefusedWrites {
  /** Can also be called in a worker. */
  report(fault: StorageFault): void;
  /** Calls the listener at the next report, in each open tab. An earlier report of this page counts too. */
  once(listener: (fault: StorageFault) => void): void;
}
