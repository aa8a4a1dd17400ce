import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isText } from '@client/base/storage/shapes';
import { keptPasswords } from './keptPasswords';

const key = 'lastLogInMessage';
const passwordKey = 'lastLogIn';

export interface LastLogin {
  /** The account that was typed. */
  code: string;
  password?: string;
}

/** What was typed at the last login, for the login page. */
export const lastLogin = {
  async load(): Promise<LastLogin | undefined> {
    const code = await loadStored(key, isText);
    return code ? { code, password: await keptPasswords.get(passwordKey) } : undefined;
  },

  /** Changes or deletes the stored password, if one is stored for this account. */
  async replacePassword(code: string, password: string | undefined) {
    const last = await lastLogin.load();
    if (last?.code === code && last.password) await keptPasswords.set(passwordKey, password);
  },

  /** A login without a password keeps the stored one only if the account is the same. Never rejects. */
  async save({ code, password }: LastLogin) {
    if (!code) return;
    const before = await loadStored(key, isText);
    await localStorage.save({ key, data: code }).catch(() => {});
    if (password || code !== before) await keptPasswords.set(passwordKey, password);
  },
};
