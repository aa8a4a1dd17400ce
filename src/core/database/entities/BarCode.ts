import { key, optionalText, tableOf, text } from './table';

/** SKUs: a style in one colour and size (their `sid`s), with its barcode. */
export class BarCode extends tableOf('bar_code', {
  id: key,
  epid: text,
  styleid: text,
  colorid: text,
  sizeid: text,
  barcode: optionalText,
  optime: text,
}) {}
