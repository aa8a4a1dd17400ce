import { i18n } from '@client/base/i18n/i18n';
import type { KeyIn } from '@client/base/i18n/KeyIn';
import type { TextKey } from '@client/base/i18n/packs/TextKey';

/** Texts that follow the language: each is translated when it is read. */
export function texts<Group extends string, Key extends KeyIn<`touchSticker.${Group}`>>(
  group: Group,
  ...keys: Key[]
): Readonly<Record<Key, string>> {
  const table = {} as Record<Key, string>;
  for (const key of keys) {
    const get = () => i18n.t(`touchSticker.${group}.${key}` as TextKey);
    Object.defineProperty(table, key, { enumerable: true, get });
  }
  return table;
}
