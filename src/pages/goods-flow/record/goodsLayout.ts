/** Layout keys of the goods properties. */
export enum GoodsPropTypes {
  BARCODE = 'barcode',
  BARCODENEW = 'barcodeNew',
  ORGCODE = 'orgCode',
  SPECIAL = 'special',
  DISCOUNT = 'discount',
  CLASS = 'class',
  BRAND = 'brand',
  PROVIDER = 'provider',
  SEASON = 'season',
  YEAR = 'year',
  LOCATION = 'location',
  DESIGNER = 'designer',
  UNIT = 'unit',
  LINING = 'lining',
  EXECSTD = 'execstd',
  SAFETYCATE = 'safetycate',
  FABRIC = 'fabric',
  INSIDECLOTH = 'insideCloth',
  THEME = 'theme',
  ORIGIN = 'origin',
  REM = 'rem',
  WASHINGREM = 'washingrem',
}

const keys = (text: string): readonly string[] => text.split(/\s+/);

/** The default layout. The slot "stdprice10" stands for all extra price types. */
export const originalPropGroups: readonly (readonly string[])[] = [
  'fileid',
  `code orgCode name tagprice purprice stdprice1 stdprice2 stdprice3 stdprice4 stdprice5 stdprice10
  processunitprice`,
  'isprocess multiSpecification',
  'colorids sizeids skuPriceDTOList barcode barcodeNew',
  'marketdate discount',
  'special uselastprice',
  'minstock maxstock maxminInv',
  `class brand provider shopid accessShopIds season year designer unit multiUnit lining execstd safetycate fabric
  insideCloth theme origin location washingrem`,
  'rem',
].map(keys);

const hiddenByDefault = keys('accessShopIds fabric insideCloth theme origin');

export const defaultShowProps: readonly string[] = originalPropGroups
  .flat()
  .filter((key) => !hiddenByDefault.includes(key));

export const defaultRequiredProps = keys('code name shopid');

/** The keys that a configuration in the old format can show or hide. */
export const oldSupportedCustomizeProps = keys(
  `barcode special discount class brand provider season year location designer unit lining execstd safetycate fabric
  insideCloth theme origin washingrem accessShopIds rem`,
);

/** The layout key "barcode" belongs to the SKU barcodes, so the style's own barcode input has another one. */
export function layoutKeyOf({ key = '', propShowKey }: { key?: string; propShowKey?: string }): string {
  return key === 'barcode' ? GoodsPropTypes.BARCODENEW : (propShowKey ?? key);
}
