/*
 * Answers the requests about the locations themselves: looking one up, listing them by area or
 * with their stock, recommending one for a style, creating a range, and switching them on or off.
 * Most reads start from locationsOf, which finds the stock shop and works out delFlag from the
 * present use instead of the stored flag. The area of a location is not stored either but cut from
 * its name, so the form of the names made at creation matters to the reads.
 */
import {
  type LocationQuery,
  locationOps,
  type NewLocations,
  type StorageLocation,
} from '@client/contract/locations';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import { bookOf } from '../../book/bookOf';
import { readFigure } from '../../book/forms/readLines';
import { goodsAtLocations } from '../../book/goodsAtLocations';
import { locationStockOf } from '../../book/stock';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { filterRows, sumGroups, sumRows } from '../../core/sums';
import { type Location, locationName, locations, specialLocations } from '../../seed/locations';
import { stockShop } from '../selectMats/goodsList';
import { isInUse } from './isInUse';

/**
 * The most locations that one request may create: 1 to 200 passes, 1 to 201 is refused.
 */
const MOST_AT_ONCE = 200;

/** The shelves of a shop, or of the warehouse that it is bound to. */
const locationsOf = (set: AccountSet, invId: unknown) =>
  filterRows(set.table(locations).all(), { invId: stockShopOf(set, String(invId)) }).map((location) => ({
    ...location,
    delFlag: isInUse(set, location) ? '0' : '1',
  }));

/** The first area of every warehouse. */
const specialArea = (set: AccountSet) => ({
  areaCode: set.say(['默认库区', 'Default area']),
  locats: specialLocations(set),
});

/**
 * Cuts at the last hyphen, so A-01 gives A and A-B-01 gives A-B. A name without a hyphen gives an
 * empty area; without Math.max the index -1 would make slice drop just the last letter.
 */
const areaOf = ({ name }: Pick<Location, 'name'>) => name.slice(0, Math.max(0, name.lastIndexOf('-')));

/**
 * Gives the rows of the list. With showInvNum they carry the number of pieces and the special
 * locations are left out; otherwise the special ones follow the shelves.
 */
function locationRows(call: Call, params: { jsonParam?: { invId?: Id; showInvNum?: 1 } }) {
  const { set } = call;
  const { invId, showInvNum } = params.jsonParam ?? {};
  const shopId = stockShop(call, invId);
  const shelves = locationsOf(set, shopId);
  // The special locations get the fields that shelves have, so that filters on the shop or on
  // delFlag treat both alike.
  const special = specialLocations(set).map((one) => ({ ...one, invId: shopId, capacity: '', delFlag: '0' }));
  if (!showInvNum) return [...shelves, ...special];
  const held = sumGroups(goodsAtLocations(bookOf(set), shopId), {
    by: ({ locationId }) => locationId,
    sum: ['num'],
  });
  // A shelf without goods has no group in the sums and counts as 0.
  return shelves.map((shelf) => ({ ...shelf, invNum: Number(held.get(shelf.id)?.num ?? 0) }));
}

function getLocation(
  set: AccountSet,
  { invId, locatId, locatName, locatNo }: LocationQuery,
): StorageLocation {
  // Special locations are matched first, by id alone. Among the shelves of the shop, the first
  // that fits by id, name or number is taken, so one of the three is enough.
  const location =
    specialLocations(set).find(({ id }) => id === String(locatId)) ??
    locationsOf(set, invId).find(
      (one) => one.id === String(locatId) || one.name === locatName || one.locatNo === locatNo,
    );
  if (!location) throw new Refusal(['库位不存在', 'There is no such location.']);
  return location;
}

/**
 * Creates one location for each number from startNo to endNo. The checks are done before the first
 * row is added, so a refused request leaves no part of the range behind.
 */
function createLocations(
  call: Call,
  { invId: sentInvId, areaCode, startNo, endNo, capacity, hashkey }: NewLocations,
) {
  requireRight(call);
  const { set } = call;
  const invId = stockShop(call, sentInvId);
  const area = String(areaCode ?? '').trim();
  const [start, end, room] = [startNo, endNo, capacity].map((value) => Number(readFigure(value)));
  if (!area || /[,\s]/.test(area)) throw new Refusal(['请输入库区编号', 'Enter the code of the area.']);
  // Both ends must be whole numbers from 1 up. The same number twice is allowed and creates one
  // location.
  const isRange = [start, end].every(Number.isInteger) && start! >= 1 && end! >= start!;
  if (!isRange || end! - start! >= MOST_AT_ONCE || room! < 0) {
    throw new Refusal([
      `请输入正确的编号范围，一次最多${MOST_AT_ONCE}个`,
      `Enter a range of up to ${MOST_AT_ONCE} numbers, from the lowest to the highest.`,
    ]);
  }
  // Area C with 1 to 3 gives C-01, C-02 and C-03. Numbers from 100 on keep their three digits.
  const names = Array.from(
    { length: end! - start! + 1 },
    (_, index) => `${area}-${String(start! + index).padStart(2, '0')}`,
  );
  // Taken once before anything is added, so its length stays fixed while the new numbers are given
  // out below.
  const existing = locationsOf(set, invId);
  // A request without a key must not count as a repeat, or it would match older locations that
  // have no key either.
  const repeated = existing.filter((one) => hashkey && one.hashkey === hashkey && names.includes(one.name));
  // Only a full match is answered with the old ids. If 4 to 5 was created and the same key then
  // comes with 4 to 6, two of three names match, and the check below refuses the request.
  if (repeated.length === names.length) return { data: { locatIds: repeated.map(({ id }) => id).join() } };
  const taken = names.find((name) => existing.some((location) => location.name === name));
  if (taken) throw new Refusal([`库位${taken}已存在`, `The location ${taken} exists already.`]);
  // The number goes on from the count of the shop's locations: with 12 of them, the first new one
  // is HW0013. A capacity of 0 is stored as empty.
  const created = names.map((name, index) =>
    set.table(locations).add({
      invId,
      name,
      locatNo: `HW${String(existing.length + index + 1).padStart(4, '0')}`,
      capacity: room ? String(room) : '',
      delFlag: '0',
      hashkey,
    }),
  );
  return { data: { locatIds: created.map(({ id }) => id).join() } };
}

/** Goods at a disabled location could no longer be found where they lie. */
function refuseFilled(set: AccountSet, chosen: Location[]) {
  // A negative number also counts as filled, since only exactly 0 lets a location go.
  const filled = locationStockOf(bookOf(set)).find(
    ({ locationId, num }) => Number(num) !== 0 && chosen.some(({ id }) => id === locationId),
  );
  if (!filled) return;
  const name = locationName(set, filled.locationId);
  throw new Refusal([
    `库位${name}还有商品，请先移走`,
    `There are still goods at ${name}. Move them to another location first.`,
  ]);
}

/**
 * Sets the flag on a comma-separated list of locations. They are looked up, and checked for goods
 * when disabling, before the first change, so one filled location stops the whole request.
 */
function switchLocations(call: Call, locatIds: string | undefined, delFlag: '0' | '1') {
  requireRight(call, permissionMap.warehouse.enableLocation);
  const table = call.set.table(locations);
  const chosen = String(locatIds ?? '')
    .split(',')
    .map((id) => table.get(id));
  if (delFlag === '1') refuseFilled(call.set, chosen);
  for (const { id } of chosen) table.change(id, { delFlag });
  return {};
}

export const locationRecordAnswers = [
  answer(locationOps.info, (query, { set }) => ({ data: getLocation(set, query) })),
  answer(locationOps.detail, (query, { set }) => ({ data: getLocation(set, query) })),
  answer(locationOps.areas, ({ jsonParam: { invId } }, { set }) => {
    const all = locationsOf(set, invId);
    // The areas come in the order in which their first location appears.
    const areas = [...new Set(all.map(areaOf))].map((areaCode) => ({
      areaCode,
      locats: all.filter((location) => areaOf(location) === areaCode),
    }));
    return { data: { rows: [specialArea(set), ...areas] } };
  }),
  answer(locationOps.areaCodes, ({ jsonParam = {} }, call) => {
    const all = locationsOf(call.set, stockShop(call, jsonParam.invId));
    const shown = Number(jsonParam.hideEmptyArea) ? all.filter(({ delFlag }) => delFlag === '0') : all;
    // The sum counts the disabled locations too, even when their areas are hidden.
    return { data: { rows: [...new Set(shown.map(areaOf))].sort(), sum: all.length } };
  }),
  answer(locationOps.list, (params, call) =>
    pageOf(locationRows(call, params), params, {
      search: { name: ['name'] },
      fields: { locatId: 'id' },
      filters: { areaCode: (location, code) => areaOf(location) === code },
      // The locations are always in the order of the way through the warehouse.
      ignores: ['showInvNum', 'invId', 'orderByOrderId'],
    }),
  ),
  // The shelf that holds most of the style.
  answer(locationOps.recommended, ({ styleId, invId }, { set }) => {
    // Only the style is given, so its colours and sizes are added up together for each shelf.
    const stock = locationStockOf(bookOf(set), { styleId: String(styleId) });
    const held = ({ id }: Location) => Number(sumRows(stock, 'num', { locationId: id }));
    // Sorting keeps the order of equal shelves, so if none holds the style, the first shelf of the
    // shop is recommended. A shop without shelves gets an empty list.
    const [best] = locationsOf(set, invId).sort((a, b) => held(b) - held(a));
    return { data: { rows: best ? [best] : [] } };
  }),
  answer(locationOps.create, ({ jsonParam }, call) => createLocations(call, jsonParam)),
  answer(locationOps.disable, ({ locatIds }, call) => switchLocations(call, locatIds, '1')),
  answer(locationOps.enable, ({ locatIds }, call) => switchLocations(call, locatIds, '0')),
];
