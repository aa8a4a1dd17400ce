/*
 * Creates and changes styles together with what depends on them: SKUs, prices by colour and size,
 * packing units and opening stock. saveStyle lays the form over the stored or a blank style and
 * checks the result before it writes anything. The order of the writes matters: the style's
 * colours and sizes decide its SKUs, and the prices and the opening stock are then built from
 * those SKUs.
 */
import { type GoodsRecord, goodsOps, type SkuPriceRow } from '@client/contract/goods';
import { permissionMap } from '@client/contract/permissions';
import { bookOf } from '../../book/bookOf';
import { skusOf } from '../../book/findSku';
import { openingStockKind } from '../../book/kinds/openingStock';
import { pricedLine } from '../../book/lines';
import { purchasePrice } from '../../book/purchasePrice';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { searchKey } from '../../core/searchKey';
import { timeText } from '../../core/times';
import { UNIFORM_COLOR, UNIFORM_SIZE } from '../../seed/dictionaries';
import { type Style, skuPrices, skus, styles } from '../../seed/goods';
import { packingUnits } from '../../seed/styleRules';
import { barcodeIssuer } from './barcodeIssuer';
import { withColorDocs } from './media';
import { changeStyle } from './providerHistory';
import { ownShop } from './styleRecord';

/**
 * The quantity that a new style starts with in one colour and size.
 */
export interface OpeningStock {
  colorid: string;
  sizeid: string;
  num: string;
}

type StyleForm = Partial<GoodsRecord> & { purinjson?: OpeningStock[] | '' };

const PRICES = 'tagprice purprice stdprice1 stdprice2 stdprice3 stdprice4 stdprice5 processunitprice'.split(
  ' ',
);

/**
 * Only these fields, year1 and the customizeProps ones pass from a form to a style. A new text
 * field must be added here, or it is dropped silently.
 */
const TEXT_FIELDS = new Set([
  ...PRICES,
  ...`code name orgCode barcode colorids sizeids fileid extPrices isprocess marketdate discount special uselastprice
  minstock maxstock classid brandid dwid shopid accessShopIds season designer unit lining execstdid safetycatid fabric
  insideCloth theme origin locationid washingrem rem`.split(/\s+/),
]);

/** The stored fields among those of a form. */
export function styleFieldsOf(form: Record<string, unknown>): Partial<Style> {
  // Values become text and unknown keys vanish: { discount: 1, foo: 2 } gives { discount: '1' }.
  return Object.fromEntries(
    Object.entries(form).flatMap(([key, value]) => {
      if (key === 'year1') return [['year', String(value)]];
      return TEXT_FIELDS.has(key) || key.startsWith('customizeProps.') ? [[key, String(value)]] : [];
    }),
  );
}

const blankStyle = (set: AccountSet): Omit<Style, 'id'> => ({
  ...{ name: '', code: '', codepy: '', colorids: '', sizeids: '', fileid: '', extendJson: '', extPrices: '' },
  ...{ purprice: '0', stdprice1: '0', stdprice2: '0', stdprice3: '0', stdprice4: '0', stdprice5: '0' },
  ...{ comboFlag: '0', flag: '0', delflag: '0', special: '0', skuPriceFlag: '0', shopBit: '0', shopid: '0' },
  ...{ isprocess: '0', processunitprice: '0', discount: '1', unit: '1' },
  ...{ dwid: '', classid: '', brandid: '', season: '', year: '', rem: '', optime: '' },
  epid: set.profile.epid,
});

/**
 * Only codes of exactly six digits count. 'A12', '100003' and '100007' give '100008'; with none
 * above 100000 the first is '100001'.
 */
function nextCode(all: readonly Style[]): string {
  const last = all.reduce(
    (most, { code }) => Math.max(most, /^\d{6}$/.test(code) ? Number(code) : 0),
    100_000,
  );
  return String(last + 1);
}

/**
 * The return type never tells the compiler that code after a call is not reached.
 */
export function refuseUsedBarcode(code: string): never {
  throw new Refusal([`条码 ${code} 已被使用`, `Barcode ${code} is already in use.`]);
}

/**
 * `others` must leave out the style being saved, or it would clash with its own code.
 */
function check(set: AccountSet, style: Omit<Style, 'id'>, others: readonly Style[]) {
  const { code, name, barcode } = style;
  if (!code) throw new Refusal(['款号不能为空', "The style no. can't be empty."]);
  if (!name) throw new Refusal(['名称不能为空', "The name can't be empty."]);
  // Case is ignored, so 'ab1' clashes with 'AB1'.
  if (others.some((other) => other.code.toLowerCase() === code.toLowerCase())) {
    throw new Refusal([`款号 ${code} 已存在`, `Style no. ${code} is already in use.`]);
  }
  // The SKUs searched include the style's own, so its barcode must differ from theirs too. An
  // empty barcode is not compared.
  if (barcode && [...others, ...set.table(skus).all()].some((other) => other.barcode === barcode)) {
    refuseUsedBarcode(barcode);
  }
  // The negated comparison also catches text that is no number, since NaN >= 0 is false. Empty
  // text counts as 0 and passes.
  if (Object.entries(style).some(([key, price]) => PRICES.includes(key) && !(Number(price) >= 0))) {
    throw new Refusal(['价格须为不小于0的数字', 'A price must be a number that is not negative.']);
  }
}

/**
 * The lists are split before the search, so that colour '1' is not found in '12'.
 */
const isVariantOf = ({ colorids, sizeids }: Omit<Style, 'id'>, colorId: string, sizeId: string) =>
  colorids.split(',').includes(colorId) && sizeids.split(',').includes(sizeId);

function refuseRemovalOfUsedSkus(set: AccountSet, id: string, style: Omit<Style, 'id'>) {
  // The bills are read only if the new colours and sizes would drop an existing SKU.
  if (skusOf(set, id).every(({ colorid, sizeid }) => isVariantOf(style, colorid, sizeid))) return;
  const lines = bookOf(set)
    .bills()
    .flatMap((bill) => bill.lines);
  if (lines.some(({ styleId, colorId, sizeId }) => styleId === id && !isVariantOf(style, colorId, sizeId))) {
    throw new Refusal([
      '已有库存或单据的颜色尺码不能删除',
      'A colour or size that has stock or is used in a bill cannot be removed.',
    ]);
  }
}

/**
 * Brings the SKUs in line with the style's colours and sizes. Those that remain keep their id and
 * barcode. With two colours, adding a third size adds two SKUs. The removal doesn't look at bills,
 * so refuseRemovalOfUsedSkus has to run first.
 */
export function updateSkus(set: AccountSet, style: Style) {
  const { id: styleid, epid } = style;
  const stored = skusOf(set, styleid);
  const issueBarcode = barcodeIssuer(set);
  for (const { id, colorid, sizeid } of stored) {
    if (isVariantOf(style, colorid, sizeid)) continue;
    set.table(skus).remove(id);
    // A price row has the id of its SKU, so the two go together.
    set.table(skuPrices).remove(id);
  }
  for (const colorid of style.colorids.split(',')) {
    for (const sizeid of style.sizeids.split(',')) {
      // `stored` dates from before the removals, which does no harm: a removed SKU is in none of
      // the new combinations.
      if (stored.some((sku) => sku.colorid === colorid && sku.sizeid === sizeid)) continue;
      set.table(skus).add({ styleid, epid, colorid, sizeid, barcode: issueBarcode(), optime: '' });
    }
  }
}

/** A price that a row lacks stays as it is, or starts as the style's. */
export function updateSkuPrices({ set, session }: Call, style: Style, rows: readonly SkuPriceRow[]) {
  const table = set.table(skuPrices);
  const [by, now] = [session.login.staffId, timeText(Date.now())];
  for (const { id, colorid, sizeid } of skusOf(set, style.id)) {
    // Without separate prices, leftover rows are removed.
    if (style.skuPriceFlag !== '1') {
      table.remove(id);
      continue;
    }
    const row = rows.find(({ colorId, sizeId }) => String(colorId) === colorid && String(sizeId) === sizeid);
    const old = table.find(id);
    // Only a missing value falls through to the next source; a '0' from the form counts as a
    // price.
    const price = (sid: 1 | 2 | 3 | 4 | 5) =>
      row?.[`stdPrice${sid}`] ?? old?.[`stdPrice${sid}`] ?? style[`stdprice${sid}`];
    // The row is written whole under the SKU's id, so the creator and creation time have to be
    // carried over from the old row.
    table.add({
      ...{ id, skuId: id, styleId: style.id, shopId: '0', epid: style.epid },
      purPrice: row?.purPrice ?? old?.purPrice ?? style.purprice,
      ...{
        stdPrice1: price(1),
        stdPrice2: price(2),
        stdPrice3: price(3),
        stdPrice4: price(4),
        stdPrice5: price(5),
      },
      ...{
        createdBy: old?.createdBy ?? by,
        createdDate: old?.createdDate ?? now,
        updatedBy: by,
        updatedDate: now,
      },
    });
  }
}

function updateUnits(set: AccountSet, style: Style, multiUnit: string) {
  const units: { unitId: string; num: string }[] = JSON.parse(multiUnit);
  // The style's own unit is left out, the next one stands in the row itself and the rest go into
  // `further`. With unit '1', the units 1, 2 and 3 give unitId '2' and further with '3'.
  const [first, ...further] = units
    .map(({ unitId, num }) => ({ unitId: String(unitId), num: String(num) }))
    .filter(({ unitId }) => unitId !== style.unit);
  if (first) set.table(packingUnits).add({ id: style.id, ...first, further });
  else set.table(packingUnits).remove(style.id);
}

/**
 * Posts the opening quantities as one bill in the user's own shop. The lines are built from the
 * stored SKUs, so a row for another colour or size has no effect.
 */
export function postOpeningStock(call: Call, style: Style, rows: readonly OpeningStock[]) {
  const { set, session } = call;
  const lines = skusOf(set, style.id).flatMap(({ colorid, sizeid }) => {
    const num = rows.find((row) => String(row.colorid) === colorid && String(row.sizeid) === sizeid)?.num;
    const sku = { styleId: style.id, colorId: colorid, sizeId: sizeid };
    const cost = purchasePrice(set, sku);
    // A quantity that is missing, zero or not a number gives no line, and without lines no bill is
    // posted.
    return Number(num) ? [pricedLine(sku, { num: String(num), price: cost, cost })] : [];
  });
  if (!lines.length) return;
  bookOf(set).post(openingStockKind, { shopId: ownShop(call), lines }, { operatorId: session.login.staffId });
}

/** Creates or changes a style. A field that the form leaves out stays as it is. */
export function saveStyle(call: Call, pk: string | undefined, jsonparam: Record<string, unknown>) {
  const { set } = call;
  requireRight(call, permissionMap.goodsManage[pk ? 'edit' : 'add']);
  // The sample bills are posted on first use, and must not include the new style.
  bookOf(set);
  const form = jsonparam as StyleForm;
  const table = set.table(styles);
  const old = pk ? table.get(pk) : blankStyle(set);
  const others = table.all().filter(({ id }) => id !== pk);
  // Later entries win, so the form overrides the old values and absent fields keep them.
  const merged = { ...old, ...styleFieldsOf(jsonparam) };
  // With automatic codes, a blanked code falls back to the old one, and a new style gets the next
  // free number. Otherwise it stays empty and check refuses it.
  const code = merged.code || (set.param('dres_style_auto_code') === '1' ? old.code || nextCode(others) : '');
  // Blank colours or sizes become the uniform ones, because splitting an empty list would yield a
  // SKU with an empty id. `codepy` is derived from the code and must be renewed with it.
  const fields = {
    ...merged,
    code,
    codepy: searchKey(code),
    colorids: merged.colorids || UNIFORM_COLOR,
    sizeids: merged.sizeids || UNIFORM_SIZE,
    discount: merged.discount || '1',
    skuPriceFlag: form.multiSpecification ?? old.skuPriceFlag,
    ...(form.videoDocs && { videoDocs: form.videoDocs }),
    ...(form.colorDocs && { extendJson: withColorDocs(old, form.colorDocs) }),
  };
  // All refusals of the form's content come before the first write to the style.
  check(set, fields, others);
  if (pk) refuseRemovalOfUsedSkus(set, pk, fields);

  const style = pk ? changeStyle(call, pk, fields) : table.add(fields);
  updateSkus(set, style);
  updateSkuPrices(call, style, form.skuPriceDTOList ?? []);
  // An empty multiUnit leaves the stored units as they are.
  if (form.multiUnit) updateUnits(set, style, form.multiUnit);
  // Opening stock is posted for a new style only, so later saves cannot post it again.
  if (!pk && form.purinjson) postOpeningStock(call, style, form.purinjson);
  return { val: style.id, pk: style.id };
}

export const saveStyleAnswer = answer(goodsOps.save, ({ pk, jsonparam }, call) =>
  saveStyle(call, pk, jsonparam),
);
