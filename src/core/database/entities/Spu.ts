import { integer, key, optionalInteger, optionalText, tableOf, text } from './table';

/** Styles. Lists of ids in a column are joined by ",". */
export class Spu extends tableOf('spu', {
  id: key,
  name: text,
  code: text,
  codepy: optionalText,
  colorids: text,
  sizeids: text,
  stdprice1: optionalText,
  stdprice2: optionalText,
  stdprice3: optionalText,
  stdprice4: optionalText,
  stdprice5: optionalText,
  purprice: optionalText,
  /** 1: a combination of other styles. */
  comboFlag: { ...integer, default: 0 },
  discount: optionalText,
  fileid: optionalText,
  epid: text,
  optime: text,
  flag: optionalText,
  unit: optionalText,
  delflag: text,
  /** The main provider. */
  dwid: optionalText,
  shopid: optionalText,
  classid: optionalText,
  /** "1": a special-price style. */
  special: optionalText,
  /** 1: the style has per-SKU prices. */
  skuPriceFlag: integer,
  isprocess: optionalText,
  processunitprice: optionalText,
  /** JSON; `colorDocs` maps a colour's `sid` to its image. */
  extendJson: optionalText,
  rem: optionalText,
  /** JSON: prices of the additional price types. */
  extPrices: optionalText,
  shopBit: optionalInteger,
}) {}
