/** Small secrets by key, such as a login password. They are never kept in the plain key-value store. */
export interface SecureStore {
  get(key: string): Promise<string | null>;
  /** Rejects with an `UnavailableError` where there is no secure storage. */
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}
