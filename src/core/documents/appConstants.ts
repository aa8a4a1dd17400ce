/** Milliseconds between two background synchronisations of the local database. */
export const SYNC_DB_INTERVAL = 300000;
/** Means no particular storage location. */
export const DEFAULT_LOCAT_ID = -1;
