/** Milliseconds between two background synchronisations of the local database. */
export const SYNC_DB_INTERVAL = 300000;
