/*
 * Defines the staff table. StaffDao lists only records whose delflag is 0 and searches name,
 * namepy and code.
 */
import { integer, key, optionalText, tableOf, text } from './table';

export class Staff extends tableOf('staff', {
  id: key,
  name: text,
  code: text,
  namepy: optionalText,
  epid: text,
  optime: text,
  compid: text,
  accode: optionalText,
  delflag: integer,
  /** The staff member's shop. */
  depid: text,
}) {}
