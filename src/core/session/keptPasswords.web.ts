/** A page's storage opens to every script that runs in the page, so a browser keeps no password. */
export const keptPasswords = {
  get: async (_name: string): Promise<string | undefined> => undefined,
  set: async (_name: string, _password: string | undefined) => {},
};
