/*
 * Turns a stored style into the record that the form and the detail page load, and offers the
 * parts of that work that other modules need too. The record copies most fields as they are and
 * adds what has to be looked up: SKU prices, units, pictures by color, the first purchase and the
 * state in the user's own shop. Ids that refer to other tables get a companion field with the
 * readable name, through nameOf for a single id and namesOf for ids joined by commas.
 */
import type { ColorDoc, GoodsRecord, SkuPriceRow } from '@client/contract/goods';
import { bookOf } from '../../book/bookOf';
import { skusOf } from '../../book/findSku';
import { purchaseKind } from '../../book/kinds/purchase';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import {
  brands,
  colorEntries,
  execStandards,
  goodsClasses,
  safetyClasses,
  sizeEntries,
} from '../../seed/dictionaries';
import { type Style, skuPrices, styles } from '../../seed/goods';
import { shops, staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { designers, washingNotes } from '../../seed/styleDictionaries';
import { packingUnits } from '../../seed/styleRules';
import { customPropOptions, customProps, dictionaries, shippingSpaces } from '../../seed/userData';
import { isListed } from './cloudBill';

/**
 * The user's shop is that of the staff member who is logged in, not one named in the request.
 */
export const ownShop = ({ set, session }: Call) => set.table(staff).get(session.login.staffId).depid;

/**
 * Looks for a style that names this one as its parent and belongs to exactly the given shop.
 */
export const hasSubStyle = (set: AccountSet, styleId: string, shopId: string) =>
  set
    .table(styles)
    .all()
    .some(({ parentId, shopid }) => parentId === styleId && shopid === shopId);

/**
 * The pictures are kept as JSON in an object keyed by color id: {"colorDocs":{"5":{"docId":"81"}}}
 * becomes one entry with colorId 5 and docId 81. An empty text or a JSON without colorDocs gives
 * an empty list.
 */
export function colorDocsOf({ extendJson }: Style): ColorDoc[] {
  const { colorDocs = {} }: { colorDocs?: Record<string, { docId: string }> } = JSON.parse(
    extendJson || '{}',
  );
  return Object.entries(colorDocs).map(([colorId, { docId }]) => ({ colorId, docId }));
}

/** The day of each style's first purchase, by style id. */
export function firstPurchaseDates(set: AccountSet): Map<string, string> {
  const dates = new Map<string, string>();
  for (const { styleId, prodate } of bookOf(set).lines(purchaseKind)) {
    const known = dates.get(styleId);
    // Lines may come in any order, so the earliest date is kept. YYYY-MM-DD texts compare like the
    // days they stand for. Styles without purchases are absent from the map.
    if (!known || prodate < known) dates.set(styleId, prodate);
  }
  return dates;
}

/**
 * Keeps the order of the ids and drops those without an entry: "3,9" with no entry 9 gives just
 * the name of 3. Without ids the result is an empty text.
 */
const namesOf = (entries: readonly { id: string; name: string }[], ids = '') =>
  ids
    .split(',')
    .flatMap((id) => entries.find((entry) => entry.id === id)?.name ?? [])
    .join();

/**
 * SKUs without a price row are left out, so there can be fewer rows than SKUs.
 */
export function skuPriceRows(set: AccountSet, style: Style): SkuPriceRow[] {
  return skusOf(set, style.id).flatMap(({ id, colorid, sizeid }) => {
    const prices = set.table(skuPrices).find(id);
    if (!prices) return [];
    const { purPrice, stdPrice1, stdPrice2, stdPrice3, stdPrice4, stdPrice5 } = prices;
    return {
      key: `${colorid}_${sizeid}`,
      skuId: id,
      colorId: colorid,
      sizeId: sizeid,
      show_colorId: nameOf(set, colorEntries, colorid),
      show_sizeId: nameOf(set, sizeEntries, sizeid),
      ...{ purPrice, stdPrice1, stdPrice2, stdPrice3, stdPrice4, stdPrice5 },
    };
  });
}

/**
 * The style's own unit comes first and counts as 1. A packing unit follows if the style has one,
 * and then any further units kept in the same packing row.
 */
export function unitsOf(set: AccountSet, style: Style) {
  const packing = set.table(packingUnits).find(style.id);
  return [{ unitId: style.unit, num: '1' }, ...(packing ? [packing, ...(packing.further ?? [])] : [])].map(
    ({ unitId, num }) => ({
      unitId,
      unitName: namesOf(dictionaries(set).sql_style_unit, unitId),
      num,
    }),
  );
}

/** The names of the chosen options of the style's custom properties. */
function customPropNames(set: AccountSet, style: Style) {
  const options = set.table(customPropOptions).all();
  return Object.fromEntries(
    set
      .table(customProps)
      .all()
      .flatMap(({ sid, code }) => {
        // The options of all properties share one table, in which parentid names the property.
        // Only its own are searched, so an id belonging to another property yields no name.
        const own = options.filter(({ parentid }) => parentid === sid);
        const names = namesOf(own, style[`customizeProps.${code}`]);
        // A property with no chosen option adds no field at all.
        return names ? [[`show_customizeProps.${code}`, names]] : [];
      }),
  );
}

/** A style as the form and the detail page load it. */
export function styleRecord(call: Call, style: Style): GoodsRecord {
  const { set } = call;
  // Takes out the fields that must not reach the client as they are. The id and the year return
  // below as pk and year1, and the JSON only as colorDocs.
  const { id, year, codepy: _key, extendJson: _json, flag: _flag, shopBit: _bit, ...fields } = style;
  const { sql_matseason, sql_style_unit, dict_fabric, dict_styleId } = dictionaries(set);
  const location = nameOf(set, shippingSpaces, style.locationid);
  // The copied fields come first, so a computed field of the same name replaces them.
  return {
    ...fields,
    ...customPropNames(set, style),
    pk: id,
    year1: year,
    multiSpecification: style.skuPriceFlag,
    skuPriceDTOList: skuPriceRows(set, style),
    colorDocs: colorDocsOf(style),
    multiUnit: JSON.stringify(unitsOf(set, style)),
    firstPurinDate: firstPurchaseDates(set).get(id),
    hasSubStyleOfCurShop: hasSubStyle(set, id, ownShop(call)),
    cloudBillState: isListed(set, ownShop(call), id) ? 1 : 0,
    locationNames: location,
    show_locationid: location,
    show_colorids: namesOf(set.table(colorEntries).all(), style.colorids),
    show_sizeids: namesOf(set.table(sizeEntries).all(), style.sizeids),
    show_dwid: nameOf(set, partners, style.dwid),
    show_classid: nameOf(set, goodsClasses, style.classid),
    show_brandid: nameOf(set, brands, style.brandid),
    show_shopid: nameOf(set, shops, style.shopid),
    show_accessShopIds: namesOf(set.table(shops).all(), style.accessShopIds),
    show_season: namesOf(sql_matseason, style.season),
    show_fabric: namesOf(dict_fabric, style.fabric),
    show_theme: namesOf(dict_styleId, style.theme),
    show_year1: year,
    show_unit: namesOf(sql_style_unit, style.unit),
    show_designer: nameOf(set, designers, style.designer),
    show_execstdid: nameOf(set, execStandards, style.execstdid),
    show_safetycatid: nameOf(set, safetyClasses, style.safetycatid),
    show_washingrem: nameOf(set, washingNotes, style.washingrem),
  };
}
