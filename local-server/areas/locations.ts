/*
 * Answers questions about the shelves of a warehouse: one shelf, the areas, a paged list and the
 * shelf to recommend for a style. These go through `locationsOf`, which first turns a shop into
 * the place that keeps its stock. Areas are not stored but derived from the names of the shelves.
 * The last answer stands apart and lists the shipping spaces.
 */
import { locationOps } from '@client/contract/locations';
import { bookOf } from '../book/bookOf';
import { locationStockOf } from '../book/stock';
import { stockShopOf } from '../book/stockShopOf';
import type { AccountSet } from '../core/AccountSet';
import { answer } from '../core/answer';
import { Refusal } from '../core/Refusal';
import { pageOf } from '../core/selectRows';
import { filterRows, sumRows } from '../core/sums';
import { type Location, locations, specialLocations } from '../seed/locations';
import { staff } from '../seed/organisation';
import { shippingSpaces } from '../seed/userData';

/** The shelves of a shop, or of the warehouse that it is bound to. */
const locationsOf = (set: AccountSet, invId: unknown) =>
  filterRows(set.table(locations).all(), { invId: stockShopOf(set, String(invId)) });

/** The first area of every warehouse. */
const specialArea = (set: AccountSet) => ({
  areaCode: set.say(['默认库区', 'Default area']),
  locats: specialLocations(set),
});

/**
 * The part of the name before the first "-": "A-01-02" is in area "A". A name without "-" is an
 * area of its own.
 */
const areaOf = ({ name }: Location) => name.split('-')[0] ?? '';

export const locationAnswers = [
  answer(locationOps.info, ({ invId, locatId, locatName, locatNo }, { set }) => {
    const location = locationsOf(set, invId).find(
      (one) => one.id === locatId || one.name === locatName || one.locatNo === locatNo,
    );
    if (!location) throw new Refusal(['库位不存在', 'There is no such location.']);
    return { data: location };
  }),
  answer(locationOps.areas, ({ jsonParam: { invId } }, { set }) => {
    const all = locationsOf(set, invId);
    // The Set keeps the areas in the order in which their first shelves appear.
    const areas = [...new Set(all.map(areaOf))].map((areaCode) => ({
      areaCode,
      locats: all.filter((location) => areaOf(location) === areaCode),
    }));
    return { data: { rows: [specialArea(set), ...areas] } };
  }),
  answer(locationOps.list, (params, { set, session }) => {
    // Without an `invId` the list is for the department of the staff member who is logged in.
    const all = locationsOf(
      set,
      params.jsonParam?.['invId'] ?? set.table(staff).get(session.login.staffId).depid,
    );
    return pageOf(all, params, {
      search: { name: ['name'] },
      fields: { locatId: 'id' },
      filters: { areaCode: (location, code) => areaOf(location) === code },
      ignores: ['showInvNum'],
    });
  }),
  // The shelf that holds most of the style.
  answer(locationOps.recommended, ({ styleId, invId }, { set }) => {
    const stock = locationStockOf(bookOf(set), { styleId: String(styleId) });
    const held = ({ id }: Location) => Number(sumRows(stock, 'num', { locationId: id }));
    // The sort is stable, so with equal stock, or none at all, the earlier shelf wins. A place
    // without shelves gives an empty list.
    const [best] = locationsOf(set, invId).sort((a, b) => held(b) - held(a));
    return { data: { rows: best ? [best] : [] } };
  }),
  answer(locationOps.goodsLocations, (params, { set }) => {
    const rows = set
      .table(shippingSpaces)
      .all()
      .map(({ sid, name, delflag }) => ({ locationId: sid, locationName: name, delFlag: delflag }));
    return pageOf(rows, params, { search: { searchKey: ['locationName'] }, ignores: ['onlyEmpty'] });
  }),
];
