import { secureStore } from '@client/platform/secure-store';

/** Passwords for the next login, kept only in the device's secure store. */
export const keptPasswords = {
  get: async (name: string): Promise<string | undefined> =>
    (await secureStore.get(storeKey(name)).catch(() => null)) ?? undefined,

  /** An undefined password deletes the stored one. */
  async set(name: string, password: string | undefined) {
    try {
      await (password ? secureStore.set(storeKey(name), password) : secureStore.remove(storeKey(name)));
    } catch (error) {
      kwlog(`password not kept: ${(error as Error).name}`);
    }
  },
};

const storeKey = (name: string) => `password.${name}`;
