import { i18n } from '@client/base/i18n/i18n';

/** Texts that follow the language: each is translated when it is read. */
export function texts<Key extends string>(group: string, ...keys: Key[]): Readonly<Record<Key, string>> {
  const table = {} as Record<Key, string>;
  for (const key of keys) {
    const get = () => i18n.t(`touchSticker.${group}.${key}`);
    Object.defineProperty(table, key, { enumerable: true, get });
  }
  return table;
}
