/*
 * Turns the lines of a purchase batch into the body that parks it, and the stored text back into
 * lines. Building does not check the lines, so findIncompleteBatchTempRow has to be asked
 * beforehand. On the way back, isBatchTempLegacy tells from the stored record whether its text can
 * be used, and parseBatchTempData then reads it. Both directions rely on an empty price meaning
 * "no price", which is different from 0.
 */
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { sumField } from '@client/base/math/sumField';
import { isIdSet } from '@client/base/util/isIdSet';
import type { BatchTempBody } from '@client/contract/purchaseBills';
import type { BillLine } from '@/billing/lines/billLine';
import { tagsOf } from '@/billing/lines/lineCodes';
import { lineAmount } from '@/billing/money/lineAmount';

// A parked batch is kept on the server as the text of a snapshot, which other clients of the service read, too.

export interface SnapshotMain {
  prodate: string;
  remark: string;
  deliver: string;
  invid: string;
  purchaseMark: string;
  /** The discount of the bill; empty if the user sees no prices. */
  maindiscount: string;
}

/**
 * Numbers of decimals. Reading uses both, while building rounds only amounts.
 */
export interface SnapshotRounds {
  priceRound: number;
  amountRound: number;
}

const DEFAULT_ROUNDS: SnapshotRounds = { priceRound: 2, amountRound: 2 };

/**
 * Only undefined and null become empty; a 0 stays "0", so a price of 0 survives being stored.
 */
const textOf = (value: unknown) => (value === undefined || value === null ? '' : String(value));

/**
 * Lines without a style are left out of the snapshot, and so they can't block parking either.
 */
const hasStyle = (line: BillLine) => numberOf(line.mat_propdres_styleid) > 0;

/**
 * A discount that is no number is stored as "1", which leaves the price unchanged, while 0 stays
 * "0".
 */
const discountText = (discount: BillLine['discount']) =>
  numberUtil.isNumber(discount) ? String(discount) : '1';

/** The first line that can't be parked, by its place among all lines, counted from 1. */
export function findIncompleteBatchTempRow(
  lines: readonly BillLine[],
): { index: number; reason: 'provider' | 'num' } | undefined {
  // The provider is checked before the quantity, so a line lacking both is reported for its
  // provider.
  const reasonOf = (line: BillLine) => {
    if (!hasStyle(line)) return undefined;
    if (!isIdSet(line.mainDwid)) return 'provider';
    return numberOf(line.num) === 0 ? 'num' : undefined;
  };
  for (const [index, line] of lines.entries()) {
    const reason = reasonOf(line);
    // The index counts lines without a style, too, so it can differ from the rowid that the
    // snapshot gives the same line.
    if (reason) return { index: index + 1, reason };
  }
  return undefined;
}

interface SnapshotSource {
  main: SnapshotMain & { shopid: string };
  /** In base units. */
  skus: readonly BillLine[];
  /**
   * If false, the price and total of each line are stored empty and the sum is 0. The discounts
   * are still written, so the caller has to empty maindiscount itself.
   */
  hasPricePermission: boolean;
  appVersion: string;
  rounds?: SnapshotRounds;
}

/** The body that parks a batch. */
export function buildBatchTempSnapshot({
  main: { shopid, ...main },
  skus,
  hasPricePermission,
  appVersion,
  rounds = DEFAULT_ROUNDS,
}: SnapshotSource): BatchTempBody {
  // Filtering comes before numbering, so the row numbers run from 1 without gaps.
  const details = skus.filter(hasStyle).map((line, index) => ({
    styleid: textOf(line.mat_propdres_styleid),
    colorid: textOf(line.mat_propdres_colorid),
    sizeid: textOf(line.mat_propdres_sizeid),
    num: numberOf(line.num),
    price: hasPricePermission ? textOf(line.price) : '',
    discount: discountText(line.discount),
    // It may have been typed, and is that of the rounded real price.
    total: hasPricePermission ? textOf(line.total) : '',
    rem: textOf(line.rem),
    dwid: textOf(line.mainDwid),
    uniCodes: tagsOf(line).join(),
    rowid: index + 1,
    extra: 0,
    originPrice: '',
  }));
  // A stored total wins over num × price × discount. Both are texts here, so a total of "0" counts
  // as present, and only an empty one falls through to the calculation.
  const amounts = details.map(({ num, price, discount, total }) => {
    const amount = total || (price && decimalMath.times(num, numberOf(price), discount));
    // Each amount is rounded before the sum is taken: two lines of 1.004 give 1 + 1 = 2, not 2.01.
    // A line with neither total nor price adds 0.
    return numberUtil.toFixed(amount || 0, rounds.amountRound);
  });
  // The shop goes only beside the snapshot, as it was split off from main above. The counts and
  // sums are taken from the stored details, so they cover the same lines.
  return {
    shopid,
    ...main,
    rownum: details.length,
    totalnum: sumField(details, 'num'),
    totalsum: decimalMath.plus(0, ...amounts),
    appVersion,
    snapshot: JSON.stringify({ ver: 2, source: 'app', main, details, specials: [] }),
  };
}

/**
 * Fields of parsed JSON may be missing or of another type, so readers turn them into text first.
 */
type StoredEntry = Partial<Record<string, unknown>>;

/**
 * Anything but an array gives no entries, and null or plain values inside one are dropped, so
 * callers can read fields without checks.
 */
const entriesOf = (value: unknown): StoredEntry[] =>
  Array.isArray(value) ? value.filter((entry) => entry !== null && typeof entry === 'object') : [];

function lineOf(entry: StoredEntry, position: number, { priceRound, amountRound }: SnapshotRounds): BillLine {
  const text = (field: string) => textOf(entry[field]);
  const [styleid, colorid, sizeid] = [text('styleid'), text('colorid'), text('sizeid')];
  const num = numberOf(text('num'));
  const price = numberOf(text('price'));
  // A missing discount means 1, but a stored "0" is kept and makes the real price 0.
  const discount = text('discount') === '' ? 1 : numberOf(text('discount'));
  const uniCodes = text('uniCodes');
  // A price of 10 at 0.533 gives 5.33, and the amount is then built on this rounded value.
  const realprice = numberUtil.toFixed(decimalMath.times(price, discount), priceRound);
  // The position in the key keeps two lines of the same style, colour and size apart. Price, real
  // price and total appear together or not at all, so a line parked without a price can be told
  // from one priced 0. A provider id that is not set leaves out the name as well.
  return {
    key: `batchTemp_${position}_${styleid}_${colorid}_${sizeid}`,
    mat_propdres_styleid: styleid,
    show_mat_propdres_styleid: text('styleCode') || text('show_styleid').split(',')[0],
    mat_propdres_style_name: text('styleName'),
    mat_propdres_colorid: colorid,
    show_mat_propdres_colorid: text('show_colorid'),
    mat_propdres_sizeid: sizeid,
    show_mat_propdres_sizeid: text('show_sizeid'),
    num,
    discount,
    ...(text('price') !== '' && {
      price,
      realprice,
      total: text('total') ? numberOf(text('total')) : lineAmount({ num, realprice }, amountRound),
    }),
    rem: text('rem'),
    rowid: numberOf(text('rowid')),
    ...(isIdSet(text('dwid')) && { mainDwid: text('dwid'), orgName: text('show_dwid') }),
    ...(uniCodes && { _fromUniCode: uniCodes, uniCodes }),
  };
}

export interface TakenSnapshot {
  /**
   * What gets built has no field for these two display names, so they stay empty unless the stored
   * text brings them.
   */
  main: SnapshotMain & { show_deliver: string; show_invid: string };
  skus: BillLine[];
  /** The number of other charges, which a batch does not have. */
  specials: number;
}

/** Reads a parked batch. Throws on text that is no JSON. */
export function parseBatchTempData(text: string, rounds = DEFAULT_ROUNDS): TakenSnapshot {
  let stored: { main?: unknown; details?: unknown; specials?: unknown } | null;
  try {
    stored = JSON.parse(text);
  } catch (error) {
    throw new Error(`tempDataJson parse failed: ${(error as Error).message}`);
  }
  // A main that is missing or no object becomes an empty one, and its fields then read as empty
  // texts. The text "null" thus gives a batch without lines instead of an error.
  const [main = {}] = entriesOf([stored?.main]);
  const field = (name: string) => textOf(main[name]);
  // An entry without a usable row number is sorted by its place, counted from 0. Row numbers
  // written here start at 1, so an unnumbered second entry ties with row 1, and the stable sort
  // keeps their stored order.
  const orderOf = ({ rowid }: StoredEntry, position: number) =>
    rowid === undefined || rowid === '' || !Number.isFinite(Number(rowid)) ? position : Number(rowid);
  return {
    main: {
      prodate: field('prodate'),
      remark: field('remark'),
      deliver: field('deliver'),
      show_deliver: field('show_deliver'),
      invid: field('invid'),
      show_invid: field('show_invid'),
      purchaseMark: field('purchaseMark'),
      maindiscount: field('maindiscount'),
    },
    skus: entriesOf(stored?.details)
      .map((entry, position) => ({
        order: orderOf(entry, position),
        line: lineOf(entry, position, rounds),
      }))
      .sort((a, b) => a.order - b.order)
      .map(({ line }) => line),
    specials: entriesOf(stored?.specials).filter(({ styleid }) => textOf(styleid) !== '').length,
  };
}

/** A batch that was parked in an earlier format, or does not exist. */
export const isBatchTempLegacy = (
  stored: { tempVer?: string | number; tempDataJson?: string } | undefined,
): boolean => !stored || isIdSet(stored.tempVer) || !stored.tempDataJson;
