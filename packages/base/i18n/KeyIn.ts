import type { TextKey } from './packs/TextKey';

type NameIn<Key, Group extends string> = Key extends `${Group}.${infer Name}` ? Name : never;

/** The names of the keys in a group, for code that composes keys: "title" for "_login.title". */
export type KeyIn<Group extends string> = NameIn<TextKey, Group>;
