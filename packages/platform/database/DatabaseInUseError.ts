/** Another window of the client holds the local database. */
export class DatabaseInUseError extends Error {
  override readonly name = 'DatabaseInUseError';
}
