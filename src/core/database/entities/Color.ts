/*
 * Defines the colour table: the shared dictionary columns plus each colour's group, position and
 * codes.
 */
import { dictColumns } from './dict';
import { integer, optionalText, tableOf, text } from './table';

export class Color extends tableOf('color', {
  ...dictColumns,
  extra3: optionalText,
  parentid: text,
  /** Position within the group. */
  parenttypeid: integer,
  rgbcode: optionalText,
  code: optionalText,
}) {}
