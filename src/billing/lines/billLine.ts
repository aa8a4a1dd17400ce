import { punctuate } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { CHARGE_LINE } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import type { Size } from '@/core/database/entities/Size';
import type { Spu } from '@/core/database/entities/Spu';

/** A quantity or an amount: a number, or its text as the server sends it. */
export type Amount = number | string;

export interface SkuIds {
  mat_propdres_styleid: Id;
  mat_propdres_colorid: Id;
  mat_propdres_sizeid: Id;
}

/** The unit that `num` counts. All lines of a style have the same one. */
export interface LineUnit {
  /** Base units per chosen unit; absent means 1. */
  conversionCoefficient?: Amount;
  conversionUnit?: Id;
  show_conversionUnit?: string;
}

/** One style in one colour and size. Field names are the server's; compare ids and flags as text. */
export interface BillLine extends SkuIds, LineUnit {
  /** Style code. */
  show_mat_propdres_styleid?: string;
  mat_propdres_style_name?: string;
  show_mat_propdres_colorid?: string;
  show_mat_propdres_sizeid?: string;
  mat_propdres_style_fileid?: string;
  mat_propdres_style_fileidSigned?: string;
  mat_propdres_style_unit?: Id;

  /** Negative for a return. */
  num: Amount;
  /** Quantity still to deliver. */
  restNum?: Amount;
  /** Confirmed quantity. */
  recvnum?: Amount;
  /** The part of goods that were delivered ahead that is stocked in already. */
  puredpreindetPurednum?: Amount;
  /** The quantity up to which scans count onto the line. */
  originNum?: Amount;
  /** Picked quantity. */
  actualNum?: Amount;
  /** The quantity that a check of picked or delivered goods has counted. */
  __checkNum?: Amount;
  /** Hands (packs). */
  groupnum?: Amount;
  /** Pieces per hand. */
  numberOfGroup?: Amount;

  /** The unit as the server stores it, beside a `num` in base units. */
  unitId?: Id;
  unitName?: string;
  conversionNum?: Amount;
  /** The quantity that was stored in that unit, on a line that is shown in base units. */
  storedNum?: Amount;

  price?: Amount;
  /** A factor; 1 or absent means none. */
  discount?: Amount;
  realprice?: Amount;
  total?: Amount;
  /** The price of the price type, before last prices and discounts. */
  originalPrice?: Amount;
  stdpricetype?: Id;
  /** 1: a special-price line, which is never discounted. */
  specialpriceflag?: Id;
  /**
   * False from the start of a request for the line's last price until it succeeds. Then true, like the price of a loaded
   * line, or one that the user has typed meanwhile. Absent if none was requested.
   */
  loadLastPriceFlag?: boolean;

  /** The provider of the line's goods, and their name, on a batch that buys from several. */
  mainDwid?: Id;
  orgName?: string;

  /** On a purchase order made from sale orders: the stock left for the line, the whole stock, and the customers. */
  availableNum?: Amount;
  invnum?: Amount;
  clientInfo?: string;

  rem?: string;
  /** "2": an other-charge line. */
  flag?: Id;
  /** Row of the size-header layout. */
  rowid?: Amount;
  /** Function note; "4": the line delivers owed goods. */
  capability?: Id;
  /** Id of the source line. */
  billid?: Id;
  /** Server id of a saved line. */
  pk?: Id;
  /** "1": the customer has bought this SKU before. */
  repFlag?: string;
  /** The unique code, or the RFID codes, that the line was made from. */
  _fromUniCode?: string | string[];
  uniCodes?: string | string[];
  /** The codes of the pieces that were counted onto the line, joined by ",". Forms that count in `num` have none. */
  countedCodes?: string;
  isBeyondBackLimit?: boolean;
  beyondBackLimitDays?: number;

  wmsLocatId?: Id;
  wmsLocatName?: string;
  wmsLocatAutoLoaded?: boolean;
  /** Where the goods are stored. The server sends the list as JSON text. */
  locationNames?: string | string[];

  isSingleSkuMat?: boolean;
  isFormHome?: boolean;
  /** The line comes from the owed-goods editor, which identifies it by `key`. */
  __fromOweEdit?: boolean;
  key?: string;
}

/** A style of the local goods table, with its extra prices (`stdprice10` and up) and its sizes in use. */
export type MatModel = Spu & { [price: `stdprice${string}`]: string | undefined; sizeItems?: Size[] };

/** The lines of one style. Its other line fields are those of the first line when the group was formed. */
export interface StyleGroup extends BillLine {
  details: BillLine[];
  isExpand?: boolean;
  matModel?: MatModel;
  /** Where the style is kept. */
  locationName?: string;
}

export type SKUModel = BillLine;
export type SPUModel = StyleGroup;
export type BillFormSPUModel = SPUModel;
export type SelectMatModel = MatModel;

/** Row kinds of a bill's flat goods list. */
export const FLASH_LIST_ITEM_TYPE = { spu: 'spu', sku: 'sku', sep: 'sep' } as const;

const OWED_GOODS = '4';
const ALWAYS_TAKEN = [OWED_GOODS, '32'];

// Keys

export const joinSkuKey = (styleId?: Id, colorId?: Id, sizeId?: Id): string =>
  `${styleId}_${colorId}_${sizeId}`;

/** Style, colour and size. */
export const getSKUKey = (line: SkuIds): string =>
  joinSkuKey(line.mat_propdres_styleid, line.mat_propdres_colorid, line.mat_propdres_sizeid);

/** Style, colour, size and direction: a return and a sale of one SKU have different keys. */
export const getSkuKey = (line: SkuIds & { num?: Amount }, ignoreSign = false): string =>
  ignoreSign ? getSKUKey(line) : `${getSKUKey(line)}_${numberOf(line.num) < 0 ? 0 : 1}`;

/** Style, colour, size and the line's index in its group: the key of the line events. */
export const getSkuIndexKey = (line: SkuIds, index: number): string => `${getSKUKey(line)}_${index}`;

// Kinds of line

type Directed = Pick<BillLine, 'num' | 'capability'>;

const isAlwaysTaken = (line: Directed) => ALWAYS_TAKEN.includes(String(line.capability ?? ''));

export const isTakeRow = (line: Directed): boolean => isAlwaysTaken(line) || numberOf(line.num) > 0;

export const isReturnRow = (line: Directed): boolean => !isAlwaysTaken(line) && numberOf(line.num) < 0;

export const deliversOwedGoods = (line: Pick<BillLine, 'capability'>): boolean =>
  String(line.capability) === OWED_GOODS;

/** Owed goods that were taken over from an earlier bill. */
export const isOwedLine = (line: Pick<BillLine, 'capability' | 'billid'>): boolean =>
  isIdSet(line.billid) && deliversOwedGoods(line);

export const isOtherCharge = (line: Pick<BillLine, 'flag'>): boolean => String(line.flag) === CHARGE_LINE;

export const isSpecialPriceSKU = (line: Pick<BillLine, 'specialpriceflag'>): boolean =>
  String(line.specialpriceflag) === '1';

export const hasUniqueCode = (line: Pick<BillLine, '_fromUniCode' | 'uniCodes'>): boolean =>
  Boolean(line._fromUniCode?.length || line.uniCodes?.length);

export const locationsText = ({ locationNames }: Pick<BillLine, 'locationNames'>): string =>
  Array.isArray(locationNames) ? locationNames.join(punctuate`、`) : '';

/** The different remarks of the lines. */
export const remarksText = (lines: readonly Pick<BillLine, 'rem'>[]): string =>
  [...new Set(lines.map(({ rem }) => rem).filter(Boolean))].join(punctuate`，`);

/** The ids of a comma-separated list. */
export const idsOf = (list: string | undefined): string[] =>
  isIdSet(list) ? list.split(',').filter(Boolean) : [];

/** The style has exactly one colour and one size. */
export const isSingleSkuMat = (goods: { colorids?: string; sizeids?: string } | undefined): boolean =>
  idsOf(goods?.colorids).length === 1 && idsOf(goods?.sizeids).length === 1;

export const unitOf = ({
  conversionCoefficient,
  conversionUnit,
  show_conversionUnit,
}: LineUnit): LineUnit => ({
  conversionCoefficient,
  conversionUnit,
  show_conversionUnit,
});

// Prices

export const isPriceMissing = (value: unknown): boolean =>
  !numberUtil.isNumber(typeof value === 'string' ? value.trim() : value);

export const isPriceEmptyOrZero = (value: unknown): boolean => isPriceMissing(value) || Number(value) === 0;

/** The last price of the line was requested, has not arrived, and the user has typed no price since. */
export const waitsForLastPrice = ({ loadLastPriceFlag }: Pick<BillLine, 'loadLastPriceFlag'>): boolean =>
  loadLastPriceFlag === false;

/** New pieces of the line's goods take over its price, which the user may have changed. */
export const setsPrice = (line: BillLine): boolean =>
  !deliversOwedGoods(line) && !isPriceEmptyOrZero(line.price);

const discountOf = ({ discount }: BillLine) => numberOf(discount) || 1;

/** Whether the lines have the same price and the same discount. */
export const hasSamePrice = (line: BillLine, other: BillLine): boolean =>
  numberOf(line.price) === numberOf(other.price) && discountOf(line) === discountOf(other);

/**
 * The user has set the price to 0. Goods without a list price have cost nothing from the start. `other`: another line of
 * the SKU, since a saved line may lack its list price.
 */
export const isGivenAway = (
  { price, originalPrice }: BillLine,
  other?: Pick<BillLine, 'originalPrice'>,
): boolean =>
  !isPriceMissing(price) && Number(price) === 0 && Number(originalPrice ?? other?.originalPrice) !== 0;

export function toAmountOrZero(value: unknown, onBad?: (value: unknown) => void): number {
  if (!isPriceMissing(value)) return Number(value);
  onBad?.(value);
  return 0;
}

/** `__originPrice` is the price before a batch change. */
type PricedLine = Pick<BillLine, 'price'> & { realprice?: Amount; __originPrice?: Amount };
type PriceField = keyof PricedLine;

/** The price of a style's lines, or their range: "88", "88~120". */
export function getSingleSPUPriceDesc(
  group: { details?: readonly PricedLine[] } | undefined,
  field: PriceField = 'price',
): string {
  const prices = (group?.details ?? [])
    .map((line) => line[field] ?? line.price)
    .filter((price) => !isPriceMissing(price))
    .map(Number);
  if (!prices.length) return '';
  const lowest = Math.min(...prices);
  const highest = Math.max(...prices);
  return lowest === highest ? String(lowest) : `${lowest}~${highest}`;
}

export const getSPUPriceDesc = (
  groups: readonly { mat_propdres_styleid: Id; details?: readonly PricedLine[] }[],
  styleId: Id,
  field?: PriceField,
): string =>
  getSingleSPUPriceDesc(
    groups.find((group) => sameId(group.mat_propdres_styleid, styleId)),
    field,
  );
