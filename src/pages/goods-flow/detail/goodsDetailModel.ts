/*
 * Turns a style's record into the rows and media that its detail page shows. The functions are
 * pure: the record comes in together with a view object that states the user's rights and
 * settings, and plain titles and values go out. Prices of one shop, where wanted, have to be put
 * into the record by withShopPrices before priceInfoOf reads it. Properties without a value are
 * left out, while the first two sale prices keep their rows even when empty.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { GoodsRecord, SkuPriceRow } from '@client/contract/goods';
import type { Id } from '@client/contract/session';
import { dedupeFileids } from '../statistics/resolveStatisticHeader';

const { t } = i18n;

export interface VideoEntry {
  type: 'vedio';
  /** The cover. */
  uri: string;
  videoUrl: string;
  videoId: string;
}

export interface PictureEntry {
  /**
   * The type tells pictures from videos in a mixed list of pages.
   */
  type: 'image';
  /** The signed URL. It may hold alternatives joined by "$$". */
  uri?: string;
  fileid: string;
}

export interface DetailRow {
  title: string;
  value: string;
  /** The value is a range of SKU prices, which a press shows. */
  canJump?: boolean;
}

export interface GoodsBaseDetail {
  vedioInfo?: VideoEntry[];
  imageInfo?: PictureEntry[];
  baseInfo: { code: string; name: string; isDisabled: boolean; invnum: string };
  importPriceInfo: DetailRow[];
  secondPriceInfo: DetailRow[];
  colorSizeInfo: { title: string; values: string[] }[];
  otherInfo: DetailRow[];
}

/**
 * The order of the pictures follows the record's fileid, without duplicates, and not the order of
 * the signed documents. Ids are compared as strings. A picture without a signed document stays in
 * the list with no uri. An empty list leaves its key out altogether.
 */
export function mediaInfoOf(
  { videoDocs = [], fileid }: Partial<GoodsRecord>,
  signed: readonly { id: Id; url?: string }[],
): Pick<GoodsBaseDetail, 'vedioInfo' | 'imageInfo'> {
  const vedioInfo = videoDocs.map(
    ({ coverUrl, videoUrl, videoId }): VideoEntry => ({
      type: 'vedio',
      uri: coverUrl,
      videoUrl,
      videoId: String(videoId),
    }),
  );
  const imageInfo = dedupeFileids(fileid).map(
    (id): PictureEntry => ({
      type: 'image',
      fileid: id,
      uri: signed.find((doc) => String(doc.id) === id)?.url,
    }),
  );
  return { ...(vedioInfo.length > 0 && { vedioInfo }), ...(imageInfo.length > 0 && { imageInfo }) };
}

/** As in "100 ~ 120". An empty price counts as 0; an absent one is skipped. */
export function getSkuPriceRange(field: string, rows: readonly Partial<SkuPriceRow>[] = []): string {
  // Maps the record's spelling to that of the rows: stdprice1 becomes stdPrice1, while purPrice
  // passes unchanged.
  const key = field.replace('stdprice', 'stdPrice');
  const prices = rows.map((row) => Number(Reflect.get(row, key))).filter((price) => !Number.isNaN(price));
  // Must come before the range is taken, since Math.min of nothing is Infinity.
  if (!prices.length) return '';
  const [low, high] = [Math.min(...prices), Math.max(...prices)];
  return low === high ? String(low) : `${low} ~ ${high}`;
}

export interface PriceView {
  /** The price types that the user may see. */
  priceTypes: readonly { sid: Id; name: string }[];
  /**
   * Replaces sale and purchase prices by ranges over the SKU rows. The process price and the tag
   * price aren't affected.
   */
  hasSkuPriceFlag: boolean;
  showsPurchasePrice: boolean;
  showsProcessPrice: boolean;
  showsTagPrice: boolean;
  round(price: string): string;
}

/** The record with the sale prices of one shop. They are empty where the shop has no stored entry. */
export function withShopPrices(
  record: GoodsRecord,
  shopId: Id | undefined,
  priceTypes: PriceView['priceTypes'],
): GoodsRecord {
  const entry = record.pricedetails?.find(({ shopid }) => sameId(shopid, shopId));
  // The keys cover the given price types alone. A price of any other type keeps the record's own
  // value in the copy, and the record passed in isn't changed.
  const keys = priceTypes.map(({ sid }) => `stdprice${Number(sid)}` as const);
  return { ...record, ...Object.fromEntries(keys.map((key) => [key, entry?.pk ? entry[key] : ''])) };
}

export function priceInfoOf(
  record: Partial<GoodsRecord>,
  view: PriceView,
): Pick<GoodsBaseDetail, 'importPriceInfo' | 'secondPriceInfo'> {
  // An empty price skips the rounding, so that a missing price can't turn into a number.
  const rounded = (price = '') => (price === '' ? '' : view.round(price));
  const row = (title: string, skuField: string, price?: string): DetailRow =>
    view.hasSkuPriceFlag
      ? { title, value: getSkuPriceRange(skuField, record.skuPriceDTOList), canJump: true }
      : { title, value: rounded(price) };

  const salePrices = view.priceTypes.map(({ sid, name }) =>
    row(name, `stdprice${sid}`, record[`stdprice${Number(sid)}`]),
  );
  // The split comes before the other prices are added, so that the purchase and tag prices don't
  // use up the two places. With sale prices 10, empty, 0 and 5, the first part holds 10 and the
  // empty one, and the second part holds just 5.
  const importPriceInfo = salePrices.slice(0, 2);
  const secondPriceInfo = salePrices.slice(2).filter(({ value }) => value !== '' && value !== '0');
  if (view.showsPurchasePrice) importPriceInfo.push(row(t('purchasePrice'), 'purPrice', record.purprice));
  // Needs the right, the record's own flag and a price. It joins the second part after that has
  // been filtered.
  if (view.showsProcessPrice && record.isprocess === '1' && record.processunitprice) {
    secondPriceInfo.push({ title: t('ProcessPrice'), value: rounded(record.processunitprice) });
  }
  // Put in front last of all, so the order is tag price, up to two sale prices, then purchase
  // price. The tag price is shown as stored, without rounding.
  if (view.showsTagPrice) importPriceInfo.unshift({ title: t('tagPrice'), value: record.tagprice ?? '' });
  return { importPriceInfo, secondPriceInfo };
}

/**
 * The names may be separated by ASCII or full-width commas. A record without names of one kind
 * gives no row for it, instead of a row with one empty value.
 */
export const colorSizeInfoOf = (record: Partial<GoodsRecord>, colorName: string, sizeName: string) =>
  [
    { title: colorName, names: record.show_colorids },
    { title: sizeName, names: record.show_sizeids },
  ].flatMap(({ title, names }) => (names ? [{ title, values: names.split(/[,，]/) }] : []));

/** As in "pc(1box=10pc)". A unit listed before the base unit is worded with the record's own unit. */
export function multiUnitText({ multiUnit, show_unit = '' }: Partial<GoodsRecord>): string {
  const units: { unitName: string; num: Id; unitId?: Id }[] = JSON.parse(multiUnit || '[]');
  let base = show_unit;
  const parts: string[] = [];
  // The order of the units matters, because each part takes the base known at that moment. With pc
  // (1) before box (10), the base is pc when the box is read, which gives "pc(1box=10pc)". A unit
  // whose number isn't 1 and whose id isn't set is skipped.
  for (const { unitName, num, unitId } of units) {
    if (Number(num) === 1) base = unitName;
    else if (isIdSet(unitId)) parts.push(`1${unitName}=${num}${base}`);
  }
  // Without further units the base stands alone, with no brackets.
  return parts.length ? `${base}(${parts.join('/')})` : base;
}

export interface PropertyView {
  /** The keys of the user's property view. Empty allows all. */
  goodsPropsTds: readonly string[];
  isWms: boolean;
  isUnitManger: boolean;
  isMultiShop: boolean;
  showsProvider: boolean;
  showsProviderCode: boolean;
  showFirstPurinDate: boolean;
}

interface Property {
  key: keyof GoodsRecord;
  title: string;
  /**
   * The key by which the user's property view can hide the row. A property without one isn't
   * subject to that view.
   */
  propShowKey?: string;
  /**
   * Hides the row regardless of the property view. Left out, it counts as true.
   */
  isOffered?: boolean;
  format?(value: string): string;
}

/**
 * The order of this list is the order on the page. The two unit rows exclude each other through
 * isUnitManger, so at most one of them shows.
 */
export function otherInfoOf(record: Partial<GoodsRecord>, view: PropertyView): DetailRow[] {
  const format = dateUtil.formatDateCommon;
  const properties: Property[] = [
    {
      key: 'locationNames',
      title: t('_goods.storagePosition'),
      propShowKey: view.isWms ? undefined : 'location',
    },
    { key: 'marketdate', title: t('_filter.marketDate'), format },
    { key: 'discount', title: t('_goods.goodsDiscount'), propShowKey: 'discount' },
    {
      key: 'special',
      title: t('_goods.isSpecial'),
      propShowKey: 'special',
      // Whatever isn't "0" reads as yes. An absent flag doesn't get this far, since the filter
      // below has removed its row.
      format: (flag) => t(flag === '0' ? 'No' : 'Yes'),
    },
    { key: 'show_classid', title: t('class'), propShowKey: 'class' },
    { key: 'show_brandid', title: t('brand'), propShowKey: 'brand' },
    { key: 'show_dwid', title: t('provider'), propShowKey: 'provider', isOffered: view.showsProvider },
    { key: 'orgCode', title: t('providerCode'), propShowKey: 'orgCode', isOffered: view.showsProviderCode },
    { key: 'show_shopid', title: t('shop'), isOffered: view.isMultiShop },
    { key: 'show_season', title: t('season'), propShowKey: 'season' },
    { key: 'show_designer', title: t('_goods.designer'), propShowKey: 'designer' },
    { key: 'multiUnit', title: t('unit'), isOffered: view.isUnitManger, format: () => multiUnitText(record) },
    { key: 'show_unit', title: t('unit'), isOffered: !view.isUnitManger },
    { key: 'lining', title: t('_goods.lining'), propShowKey: 'lining' },
    { key: 'show_execstdid', title: t('_goods.execstdid'), propShowKey: 'execstd' },
    { key: 'show_safetycatid', title: t('_goods.safetycatid'), propShowKey: 'safetycate' },
    { key: 'show_year1', title: t('particularYear'), propShowKey: 'year' },
    { key: 'firstPurinDate', title: t('_filter.firstPurinDate'), isOffered: view.showFirstPurinDate, format },
    { key: 'rem', title: t('remark'), propShowKey: 'rem' },
  ];
  const isInView = (key?: string) => !key || !view.goodsPropsTds.length || view.goodsPropsTds.includes(key);
  // Tests the stored value and not the formatted one: an empty string drops the row, while the
  // string "0" keeps it. Formatting comes after the filter, so the formatters don't meet absent
  // values.
  return properties
    .filter(({ key, propShowKey, isOffered = true }) => record[key] && isOffered && isInView(propShowKey))
    .map(({ key, title, format = String }) => ({ title, value: format(String(record[key])) }));
}
