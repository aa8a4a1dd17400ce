/*
 * Defines a table keyed by an integer, unlike the text keys elsewhere.
 */
import { integer, optionalText, tableOf } from './table';

export class TmpFormData extends tableOf('tmp_form_data', {
  id: { ...integer, primary: true },
  epid: integer,
  data: optionalText,
}) {}
