import { integer, key, optionalText, text } from './table';

/** The first columns of every dictionary; other records refer to an entry by its `sid`. */
export const dictColumns = {
  id: key,
  epid: text,
  sid: text,
  name: text,
  namepy: optionalText,
  optime: text,
  delflag: integer,
} as const;

/** Groups of colours and of sizes; a member's `parentid` is the `sid` of its group. */
export const dictGroupColumns = {
  id: key,
  epid: text,
  sid: text,
  /** Position in the list. */
  parenttypeid: integer,
  name: text,
  delflag: integer,
} as const;
