/** Small secrets by key, such as a login password. They are never kept in the plain key-value store. */
export interface SecureStore {
  /** Without it, `set` fails with an `UnavailableError` and `get` finds nothing. */
  isAvailable(): boolean;
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}
