/** Small secrets by key, such as a login password. They are never kept in the plain key-value store. */
export interface SecureStore {
  get(key: string): Promise<string | null>;
  /** Fails with an `UnavailableError` where nothing is safe. */
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}
