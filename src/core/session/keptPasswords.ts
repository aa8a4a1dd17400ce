import { secureStore } from '@client/platform/secure-store';

/** Passwords for the next login. They live in the device's secure store and nowhere else. */
export const keptPasswords = {
  get: async (name: string): Promise<string | undefined> =>
    (await secureStore.get(storeKey(name)).catch(() => null)) ?? undefined,

  /** Without a password the kept one goes. */
  async set(name: string, password: string | undefined) {
    try {
      await (password ? secureStore.set(storeKey(name), password) : secureStore.remove(storeKey(name)));
    } catch (error) {
      kwlog(`password not kept: ${(error as Error).name}`);
    }
  },
};

const storeKey = (name: string) => `password.${name}`;
