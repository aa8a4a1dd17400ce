/*
 * Turns a received bill into the body of an own bill and creates or updates the goods that its
 * lines name. `takeOver` first runs `refusals` over the goods lines; if that finds a clash it
 * returns the messages and stores nothing. Otherwise each goods line passes through `entryId` for
 * its colours and sizes, `ownStyle` for the style and `remember` for the link between the
 * partner's goods and the own ones. Charge lines skip these steps and follow the goods lines in
 * the body. The caller has to run the returned `postOpeningStocks` itself, once the purchase has
 * been accepted.
 */
import { type BillBody, type BillLineBody, CHARGE_LINE } from '@client/contract/bills';
import {
  ownFieldNames,
  type PreviewBill,
  type PreviewSku,
  type PreviewStyle,
  salePricesOf,
} from '@client/contract/scanInStorage';
import type { SkuIds } from '../../book/Bill';
import { skusOf } from '../../book/findSku';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { searchKey } from '../../core/searchKey';
import { colorEntries, sizeEntries } from '../../seed/dictionaries';
import { type Style, skus, styles } from '../../seed/goods';
import { specialGoods } from '../../seed/specialGoods';
import { type OpeningStock, postOpeningStock, saveStyle, updateSkus } from '../goods/saveStyle';
import { chargeKindId } from '../partners/purchaseCharges';
import { ownSkuOf, relateSku } from '../partners/relatedGoods';

/** The bit of `needsMark` with which own goods take over the received barcode. */
const TAKES_BARCODE = 16;

/**
 * `needsMark` is a sum of bits, so 24 (16 + 8) includes the barcode bit and 8 does not. The keys
 * of `finPay` are payment ways, which `paymentsOf` turns into `finpay_` fields.
 */
export interface TakenBill extends PreviewBill {
  needsMark: number;
  finPay?: Record<string, string | number>;
  hashkey?: string;
}

type Entries = typeof colorEntries | typeof sizeEntries;

/** The id of a colour or size. One that the company lacks is added under its name. */
function entryId(set: AccountSet, table: Entries, id: string, name: string): string {
  const entries = set.table<{ id: string; sid: string; name: string }>(table as never);
  // An id that is zero, empty or not a number can't identify an entry, so the name decides. An id
  // that is a number but unknown here does not fall back to the name: the entry is added under a
  // new `sid`.
  const known = entries.all().find((one) => (Number(id) ? one.sid === String(id) : one.name === name));
  if (known) return known.sid;
  if (!name) throw new Refusal(['颜色尺码不能为空', 'Goods need a colour and a size.']);
  // The next free number: entries 1, 2 and 7 give 8. A `sid` that is not a number counts as 0.
  const sid = String(Math.max(...entries.all().map((one) => Number(one.sid) || 0)) + 1);
  const [first] = entries.all();
  // The first entry serves as a template for the fields other than the id and the name.
  entries.add({ ...first!, id: sid, sid, name });
  return sid;
}

/** Without an own number, a new style has the partner's. */
const codeOf = ({ styleCode, providerStyleCode }: PreviewStyle) => styleCode || providerStyleCode;

/**
 * Adds ids to a comma-separated list without duplicates, the held ones first: '1,2' with ['2',
 * '3'] gives '1,2,3'. Splitting an empty list yields one empty text, which the filter drops.
 */
const joined = (held = '', ids: string[]) =>
  [...new Set([...held.split(','), ...ids])].filter(Boolean).join();

type Fields = Record<string, unknown>;

/** The entered sale prices. Those of the types from 10 on are a list, and replace single prices of the stored one. */
function priceFields(line: Fields, stored = ''): Fields {
  const prices = salePricesOf(line).map(({ sid, price }): [string, string] => [`stdprice${sid}`, price]);
  // The length tells one digit from two: `stdprice9` is a field of its own, `stdprice10` goes into
  // the list.
  const isExtra = ([field]: [string, string]) => field.length > 'stdprice1'.length;
  const listIn = (text: unknown): object[] => JSON.parse(String(text || '[]'));
  // Later sources win: the stored list, then the list on the line, then the single entered prices.
  // A stored `stdprice10` of 5 with an entered 6 ends as 6, while a stored `stdprice11` that was
  // not entered stays.
  const extra = Object.entries(
    Object.assign(
      {},
      ...listIn(stored),
      ...listIn(line['extPrices']),
      Object.fromEntries(prices.filter(isExtra)),
    ),
  );
  return {
    ...Object.fromEntries(prices.filter((entry) => !isExtra(entry))),
    extPrices: extra.length ? JSON.stringify(extra.map(([field, price]) => ({ [field]: price }))) : '',
  };
}

/** The prices by colour and size, and the units, which a goods form names and formats differently. */
function skuFields({ skuPriceDTOList, multiUnit }: { skuPriceDTOList?: Fields[]; multiUnit?: Fields[] }) {
  // A row may hold both spellings of a price. The `stdPrice` one is dropped and the `stdprice` one
  // takes its name, so the two can't collide and the lower-case value is the one that counts.
  const rows = skuPriceDTOList?.map((row) =>
    Object.fromEntries(
      Object.entries(row).flatMap(([field, value]) =>
        field.startsWith('stdPrice') ? [] : [[field.replace('stdprice', 'stdPrice'), value]],
      ),
    ),
  );
  // Fields that were not sent are left out rather than set to undefined, because this result is
  // spread over the form and would otherwise overwrite it.
  return {
    ...(rows && { skuPriceDTOList: rows }),
    ...(multiUnit && { multiUnit: JSON.stringify(multiUnit) }),
  };
}

/** A received style as a goods form sends it. */
function goodsFormOf(line: PreviewStyle, own: Style | undefined, { needsMark, dwid }: TakenBill): Fields {
  const names: Partial<Record<string, string>> = ownFieldNames;
  const fields = Object.entries(line).map(([field, value]) => [names[field] ?? field, value]);
  // Both fields are held back from the form: the barcode goes in only if `needsMark` has its bit,
  // and the opening stock is collected by `takeOver`.
  const { barcode, purinjson: _, ...form } = Object.fromEntries(fields);
  // The order of the spreads matters. The partner's number and price are defaults for a new style
  // and stand before the form, so that entered values replace them; what follows the form
  // overrides it.
  return {
    ...(!own && {
      orgCode: line.providerStyleCode,
      purprice: line.price ?? line.colorSizeDetails[0]?.price ?? '0',
    }),
    ...form,
    ...(!own && { dwid: form['dwid'] || dwid }),
    ...priceFields({ ...line }, own?.extPrices),
    ...skuFields(form),
    code: codeOf(line),
    fileid: line.styleFileId,
    ...(Number(needsMark) & TAKES_BARCODE && { barcode }),
  };
}

/** The own style of a received one: the matched one with what it takes over, or a new one. */
function ownStyle(call: Call, line: PreviewStyle, skuIds: SkuIds[], bill: TakenBill): Style {
  const { set } = call;
  // A `styleId` of '0' or one that is not a number means that no own style was matched, so a new
  // one is made.
  const own = Number(line.styleId) ? set.table(styles).get(line.styleId) : undefined;
  const [colors, sizes] = [skuIds.map(({ colorId }) => colorId), skuIds.map(({ sizeId }) => sizeId)];
  // The received colours and sizes are added to the held ones, so the style loses none that it
  // already has.
  const variants = { colorids: joined(own?.colorids, colors), sizeids: joined(own?.sizeids, sizes) };
  // Without the cover flag a matched style keeps its own data and gains only the missing colours
  // and sizes.
  if (own && line.coverFlag !== '1') {
    const style = set.table(styles).change(own.id, variants);
    updateSkus(set, style);
    return style;
  }
  // `variants` comes last so that the merged lists replace any colour or size ids in the form.
  const { pk } = saveStyle(call, own?.id, {
    ...goodsFormOf(line, own, bill),
    ...variants,
  });
  const style = set.table(styles).get(pk);
  // This has to follow `saveStyle`, since the SKUs of a new style can't be found before it is
  // stored. The key is colour id and size id joined by an underscore, and a key without a matching
  // SKU is skipped.
  for (const { key, code } of barcodesOf(line)) {
    const sku = skusOf(set, pk).find(({ colorid, sizeid }) => `${colorid}_${sizeid}` === key);
    if (sku) set.table(skus).change(sku.id, { barcode: code });
  }
  return style;
}

/** The barcodes by colour and size that the user has entered. */
const barcodesOf = (line: PreviewStyle): { key: string; code: string }[] =>
  (line as { colorsizeBarCode?: { key: string; code: string }[] }).colorsizeBarCode ?? [];

/** What each style can't be taken over for, by the partner's style number. Checked before anything is stored. */
function refusals(set: AccountSet, details: PreviewStyle[]): Record<string, string> {
  const all = set.table(styles).all();
  const codes = details.map((line) => searchKey(codeOf(line)));
  const entered = details.flatMap(barcodesOf).map(({ code }) => code);
  // Where a style and a SKU have the same barcode, the SKU's entry comes later and decides the
  // owner.
  const barcodeOwners = new Map([
    ...all.map(({ barcode, id }) => [barcode, id] as const),
    ...set
      .table(skus)
      .all()
      .map(({ barcode, styleid }) => [barcode, styleid] as const),
  ]);
  const reasonOf = (line: PreviewStyle, index: number) => {
    const ownId = Number(line.styleId) ? String(line.styleId) : '';
    // Such a line writes neither a style number nor barcodes, so it can't clash.
    if (ownId && line.coverFlag !== '1') return undefined;
    // The number may not belong to another stored style, nor to an earlier line if this one makes
    // a new style. With two new lines numbered A, the first passes and the second is refused.
    const isUsed =
      all.some(({ id, code }) => id !== ownId && searchKey(code) === codes[index]) ||
      (!ownId && codes.indexOf(codes[index]!) !== index);
    if (isUsed) return set.say([`款号${codeOf(line)}已存在`, `Style no. ${codeOf(line)} is already in use`]);
    // A barcode without an owner falls back to `ownId` and so passes, as does one that this style
    // already has. One entered twice on the bill is refused wherever it occurs.
    const taken = barcodesOf(line).find(
      ({ code }) =>
        (barcodeOwners.get(code) ?? ownId) !== ownId || entered.indexOf(code) !== entered.lastIndexOf(code),
    );
    return taken && set.say([`条码${taken.code}已被使用`, `Barcode ${taken.code} is already in use`]);
  };
  return Object.fromEntries(
    details.flatMap((line, index) => {
      const reason = reasonOf(line, index);
      return reason ? [[line.providerStyleCode, reason]] : [];
    }),
  );
}

/**
 * { 1: 50 } becomes { finpay_1: '50' }; a missing value becomes an empty text.
 */
const paymentsOf = (finPay: TakenBill['finPay'] = {}) =>
  Object.fromEntries(Object.entries(finPay).map(([way, value]) => [`finpay_${way}`, String(value ?? '')]));

/**
 * The body of an own bill, after the goods that the company lacks have been created. Their opening stock is
 * posted by `postOpeningStocks`, since a posted bill can't be undone if the purchase is refused.
 */
export function takeOver(
  call: Call,
  bill: TakenBill,
): { body: BillBody; postOpeningStocks: () => void } | { mapError: Record<string, string> } {
  const { set } = call;
  const isCharge = ({ specialFlag }: PreviewStyle) => String(specialFlag) === '1';
  const goods = bill.details.filter((line) => !isCharge(line));
  const mapError = refusals(set, goods);
  if (Object.keys(mapError).length) return { mapError };

  const openingStocks: { styleId: string; rows: OpeningStock[] }[] = [];
  const lines = goods.flatMap((line): BillLineBody[] => {
    // Colours and sizes are resolved before the style, which needs their ids for its variants.
    // `styleId` stays empty here and is filled in below, once the style exists.
    const skuIds = line.colorSizeDetails.map(({ colorId, color, sizeId, size }) => ({
      styleId: '',
      colorId: entryId(set, colorEntries, colorId, color),
      sizeId: entryId(set, sizeEntries, sizeId, size),
    }));
    const { id: styleId } = ownStyle(call, line, skuIds, bill);
    const { purinjson: rows } = line as { purinjson?: OpeningStock[] | '' };
    // Only goods that were new on this bill get opening stock; a matched style is left as it is.
    if (!Number(line.styleId) && rows) openingStocks.push({ styleId, rows });
    // `skuIds` was built from the same list, so the index pairs each received SKU with its own
    // ids.
    return line.colorSizeDetails.map((sku, index) => {
      const own = { ...skuIds[index]!, styleId };
      remember(set, bill, sku, own);
      return {
        mat_propdres_styleid: styleId,
        mat_propdres_colorid: own.colorId,
        mat_propdres_sizeid: own.sizeId,
        num: sku.num,
        price: sku.price,
        total: sku.total,
      };
    });
  });
  // A charge whose `styleId` is not among the special goods is looked up by its name and by
  // whether its quantity is negative.
  const charges = bill.details.filter(isCharge).map(({ styleId, styleName, num, price, total }) => ({
    mat_propdres_styleid:
      set.table(specialGoods).find(styleId)?.id ?? chargeKindId(set, styleName, Number(num) < 0),
    flag: CHARGE_LINE,
    num,
    price,
    total,
  }));
  const { dwid, totalsum, totalnum, finPay, hashkey, details: _, ...rest } = bill;
  // The remaining fields of the bill come first, so that they can't replace the action, the totals
  // or the new lines.
  return {
    body: {
      ...(rest as object),
      ...paymentsOf(finPay),
      action: 'add',
      dwid,
      hashkey,
      totalsum,
      totalnum,
      details: [...lines, ...charges],
    } as BillBody,
    postOpeningStocks() {
      for (const { styleId, rows } of openingStocks) {
        postOpeningStock(call, set.table(styles).get(styleId), rows);
      }
    },
  };
}

/**
 * Links the partner's goods to own ones. `providerSku` holds one or more keys of style, colour and
 * size, such as '5_2_3,5_2_4'. Nothing is linked without a `targetepid`, and a key that lacks one
 * of its three parts is skipped.
 */
function remember(set: AccountSet, { targetepid }: PreviewBill, { providerSku }: PreviewSku, own: SkuIds) {
  const received = providerSku?.split(',') ?? [];
  for (const key of received) {
    const [styleId, colorId, sizeId] = key.split('_');
    if (!targetepid || !styleId || !colorId || !sizeId) continue;
    const sku = { styleId, colorId, sizeId };
    // A line that stands for several must not replace their own colours and sizes.
    if (received.length === 1 || !ownSkuOf(set, targetepid, sku)) relateSku(set, targetepid, sku, own);
  }
}
