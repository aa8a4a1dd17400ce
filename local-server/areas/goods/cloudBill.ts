/*
 * Keeps which styles each shop has in its catalogue and answers the requests to list and unlist
 * them. A listing is a row whose id joins shop and style, so its mere presence is the whole state.
 * Both requests check the right first, then resolve all styles, and write only after that.
 */
import { cloudBillOps } from '@client/contract/goods';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { styles } from '../../seed/goods';
import { shops } from '../../seed/organisation';

/**
 * Shop '1' and style '10003' give '1_10003'. Adding, finding and removing a listing must all build
 * the id here.
 */
const listingId = (shopId: Id, styleId: string) => `${shopId}_${styleId}`;

export const isOpen = (set: AccountSet) => set.param('marketed_shop') === '1';

/** The mini program in which customers see the catalogue. */
export const CATALOGUE_PROGRAM = 'sample_catalogue';

/** Identifies a shop in that program. */
export const programIdOf = (set: AccountSet, shopId: Id) => `${set.profile.epid}${shopId}`;

/** The styles in each shop's catalogue. An open catalogue starts with every third style. */
const listings = defineTable<{ id: string }>('cloudBillListings', (set) => {
  // The index counts disabled styles too: positions 0, 3 and 6 are candidates, and a disabled one
  // at 3 is dropped without a substitute. While the catalogue is closed, nothing is chosen.
  const listed = set
    .table(styles)
    .all()
    .filter(({ delflag }, index) => isOpen(set) && index % 3 === 0 && delflag === '0');
  return set
    .table(shops)
    .all()
    .flatMap((shop) => listed.map(({ id }) => ({ id: listingId(shop.id, id) })));
});

export const isListed = (set: AccountSet, shopId: Id, styleId: string) =>
  set.table(listings).find(listingId(shopId, styleId)) !== undefined;

/**
 * Goes through every shop, since each has its own row for the style. It calls remove without
 * asking whether the shop lists the style.
 */
export function unlistEverywhere(set: AccountSet, styleId: string) {
  for (const shop of set.table(shops).all()) set.table(listings).remove(listingId(shop.id, styleId));
}

/** Refuses the whole request if an id is unknown, so that a batch is applied whole or not at all. */
export const stylesOf = (set: AccountSet, ids: string) =>
  String(ids)
    .split(',')
    .map((id) => set.table(styles).get(id));

export const cloudBillAnswers = [
  answer(cloudBillOps.status, (_, { set }) => ({ data: { val: isOpen(set) } })),

  answer(cloudBillOps.myErpId, ({ shopid }, { set }) => ({ data: { mpErpId: programIdOf(set, shopid) } })),
  answer(cloudBillOps.originalId, () => ({ data: { val: CATALOGUE_PROGRAM } })),

  answer(cloudBillOps.list, ({ jsonParam: { styleIds, shopId } }, call) => {
    const { set } = call;
    requireRight(call, permissionMap.cloudBill);
    if (!isOpen(set)) throw new Refusal(['该店铺尚未开通云单', 'This shop has not opened its catalogue.']);
    const chosen = stylesOf(set, styleIds);
    // One disabled style refuses the whole batch. The check stands before the loop, so nothing has
    // been listed by then.
    if (chosen.some(({ delflag }) => delflag === '1')) {
      throw new Refusal(['已停用的商品不能上架', 'A disabled style cannot be listed.']);
    }
    for (const { id } of chosen) {
      set.table(listings).add({ id: listingId(shopId, id) });
      // No field is given: the listing lives in another table, and this call puts the style itself
      // through a change.
      set.table(styles).change(id, {});
    }
    return {};
  }),

  answer(cloudBillOps.unlist, ({ jsonParam: { styleIds, shopId } }, call) => {
    const { set } = call;
    requireRight(call, permissionMap.cloudBill);
    // Neither the open catalogue nor the disabled flag is checked here, so a style can be taken
    // out after it was disabled or the catalogue was closed.
    for (const { id } of stylesOf(set, styleIds)) {
      set.table(listings).remove(listingId(shopId, id));
      set.table(styles).change(id, {});
    }
    return {};
  }),
];
