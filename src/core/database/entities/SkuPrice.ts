import { key, optionalText, tableOf, text } from './table';

/** Prices of single SKUs. */
export class SkuPrice extends tableOf('sku_price', {
  id: key,
  skuId: text,
  styleId: text,
  shopId: optionalText,
  purPrice: optionalText,
  stdPrice1: optionalText,
  stdPrice2: optionalText,
  stdPrice3: optionalText,
  stdPrice4: optionalText,
  stdPrice5: optionalText,
  epid: text,
  createdBy: text,
  createdDate: text,
  updatedBy: text,
  updatedDate: text,
}) {}
