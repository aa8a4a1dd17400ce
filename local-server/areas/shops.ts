import { permissionMap } from '@client/contract/permissions';
import { shopOps } from '@client/contract/shops';
import { defineTable } from '../core/AccountSet';
import { answer } from '../core/answer';
import { recordAnswers } from '../core/recordAnswers';
import { requireRight } from '../core/rights';
import { pageOf } from '../core/selectRows';
import { type StoredShop, shops, staff } from '../seed/organisation';

const subStores = defineTable<{ id: string; shopId: string; name: string }>('subStores', () => []);

const withPk = (shop: StoredShop) => ({ ...shop, pk: shop.id });

export const shopAnswers = [
  ...recordAnswers(shopOps, {
    table: shops,
    rights: permissionMap.basicMessage.shop,
    listed: (set) => set.table(shops).all().map(withPk),
    selection: { search: { name: ['name', 'code'] } },
    form: (shop, set) => ({
      ...withPk(shop),
      subInvList: set
        .table(subStores)
        .all()
        .filter(({ shopId }) => shopId === shop.id),
    }),
    blank: ({ profile }) => ({
      epid: profile.epid,
      code: '',
      name: '',
      phone: '',
      addr: '',
      bindinvid: '0',
      show_bindinvid: '',
      logoUrl: '',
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
        .map(({ id, name, depid, delflag }) => ({ id, name, shopId: depid, delflag })),
      params,
    ),
  ),
  answer(shopOps.subStores, (params, { set }) => pageOf(set.table(subStores).all(), params)),
  answer(shopOps.saveSubStore, ({ jsonParam: { id, shopId = '', name = '' } }, { set, session }) => {
    requireRight({ set, session }, permissionMap.basicMessage.shop.edit);
    const table = set.table(subStores);
    const saved = id ? table.change(id, { name }) : table.add({ shopId, name });
    return { data: { id: saved.id } };
  }),
];
