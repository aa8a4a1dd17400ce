/*
 * Serves shops, their staff list and the separate stores within them. Shops go through
 * recordAnswers, which is given hooks here for checking, numbering and follow-up work, whereas
 * separate stores are saved by an answer of their own. Both ways use checkName for names and
 * pushBaseDataChange to announce a change. A saved shop is also given a cash account if it has no
 * account yet.
 */
import { permissionMap } from '@client/contract/permissions';
import { type ShopStaff, shopOps } from '@client/contract/shops';
import { bookOf } from '../book/bookOf';
import type { AccountSet } from '../core/AccountSet';
import { firstPictureUrl } from '../core/addresses';
import { answer } from '../core/answer';
import { nextCode } from '../core/nextCode';
import { pushBaseDataChange } from '../core/pushRoleChange';
import { Refusal } from '../core/Refusal';
import { recordAnswers } from '../core/recordAnswers';
import { requireRight } from '../core/rights';
import { pageOf } from '../core/selectRows';
import { filterRows } from '../core/sums';
import { type StoredShop, type StoredStaff, shops, staff, subStores } from '../seed/organisation';
import { accounts, cashAccount } from '../seed/settlementAccounts';
import { staffRecord } from './staffRecord';

/** Separate stores are listed together with the shops, so their ids must differ from those of shops. */
const FIRST_SUB_STORE_ID = 9001;

/** Each shop is a department with the shop's id. */
const listed = (shop: StoredShop) => ({ ...shop, pk: shop.id, depid: shop.id, logoUrl: '' });

/**
 * The caller must leave the record itself out of others, or saving it under its present name would
 * be refused. Spaces are trimmed only for the test for emptiness.
 */
function checkName(name: string, others: readonly { name: string }[]) {
  if (!name.trim()) throw new Refusal(['名称不能为空', 'The name must not be empty.']);
  if (others.some((other) => other.name === name))
    throw new Refusal(['该名称已存在', 'This name is already in use.']);
}

/**
 * Serves both the form of a shop and the name check of a separate store.
 */
const subStoresOf = (set: AccountSet, id: string) =>
  set
    .table(subStores)
    .all()
    .filter(({ shopId }) => shopId === id);

/**
 * Renames the fields of staffRecord for the shop screens: depid becomes shopId, and the names
 * looked up for shop and posts become depName and roleNames.
 */
function shopStaff(person: StoredStaff, set: AccountSet): ShopStaff {
  const { id, name, code, mobile, delflag, depid, show_depid, show_roleids } = staffRecord(person, set);
  return { id, name, code, mobile, delflag, shopId: depid, depName: show_depid, roleNames: show_roleids };
}

export const shopAnswers = [
  ...recordAnswers(shopOps, {
    table: shops,
    rights: permissionMap.basicMessage.shop,
    // Lists keep the empty logoUrl; only the form works out the picture address.
    listed: (set) => set.table(shops).all().map(listed),
    selection: { search: { name: ['name', 'code'] } },
    // logoUrl has to follow the spread, since listed sets it to an empty string.
    form: (shop, set, { origin }) => ({
      ...listed(shop),
      logoUrl: firstPictureUrl(origin, shop.logofileid),
      subInvList: subStoresOf(set, shop.id),
    }),
    derived({ id, name, code }, set) {
      // A new shop has no sample bills, so they are posted before it is stored.
      bookOf(set);
      // Without this filter, an existing shop would clash with its own name and code.
      const others = set
        .table(shops)
        .all()
        .filter((other) => other.id !== id);
      checkName(name, others);
      if (code && others.some((other) => other.code === code))
        throw new Refusal(['该门店编号已存在', 'This shop code is already in use.']);
      // A code that was entered is kept, and a missing one is numbered from the codes of the other
      // shops.
      return { code: code || nextCode('', others) };
    },
    // This runs after every save, so the test for existing accounts keeps a second save from
    // adding another cash account.
    onSaved({ id: invid }, { set }) {
      const table = set.table(accounts);
      if (!filterRows(table.all(), { invid }).length) table.add(cashAccount(set, invid));
    },
    onChanged: pushBaseDataChange,
    // A new shop starts as enabled and as a shop rather than a warehouse.
    blank: ({ profile }) => ({
      epid: profile.epid,
      code: '',
      name: '',
      phone: '',
      addr: '',
      addr2: '',
      bindinvid: '0',
      show_bindinvid: '',
      logofileid: '',
      isWarehouse: '0',
      optime: '',
      delflag: '0',
    }),
  }),
  answer(shopOps.staff, (params, { set }) =>
    pageOf(
      set
        .table(staff)
        .all()
        .map((person) => shopStaff(person, set)),
      params,
      { search: { nameLike: ['name', 'code', 'mobile'] } },
    ),
  ),
  answer(shopOps.subStores, (params, { set }) => pageOf(set.table(subStores).all(), params)),
  answer(shopOps.saveSubStore, ({ jsonParam }, call) => {
    requireRight(call, permissionMap.basicMessage.shop.edit);
    const { set } = call;
    const table = set.table(subStores);
    // A new store starts from a template, so the code below treats both cases alike. Its id
    // follows from the number of stores: the first gets 9001, and with two present the next gets
    // 9003.
    const old = jsonParam.id
      ? table.get(jsonParam.id)
      : {
          id: String(FIRST_SUB_STORE_ID + table.all().length),
          shopId: set.table(shops).get(jsonParam.shopId).id,
          name: '',
          delflag: '0',
        };
    // The defaults apply only to fields that are not sent. An empty name that is sent stays empty
    // and is refused by checkName.
    const { name = old.name, delflag = old.delflag } = jsonParam;
    // Names need to differ only within one shop, so two shops may each have a store of the same
    // name.
    checkName(
      name,
      subStoresOf(set, old.shopId).filter(({ id }) => id !== old.id),
    );
    const changed = { ...old, name, delflag };
    // The choice depends on the id that was sent, because old has an id in both cases.
    const { id } = jsonParam.id ? table.change(old.id, changed) : table.add(changed);
    pushBaseDataChange(call);
    return { data: { id } };
  }),
];
