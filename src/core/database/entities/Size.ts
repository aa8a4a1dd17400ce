import { dictColumns } from './dict';
import { integer, optionalText, tableOf, text } from './table';

export class Size extends tableOf('size', {
  ...dictColumns,
  extra3: optionalText,
  parentid: text,
  /** Position within the group. */
  parenttypeid: integer,
  /** Pieces of this size in one hand. */
  num: integer,
  unit: optionalText,
  code: optionalText,
  internationalSize: optionalText,
}) {}
