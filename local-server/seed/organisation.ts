import type { RoleEntry } from '@client/contract/session';
import type { Shop } from '@client/contract/shops';
import type { LoginDevice, StaffRecord } from '@client/contract/staff';
import { type AccountSet, defineTable } from '../core/AccountSet';
import { searchKey } from '../core/searchKey';
import { openingTime } from '../core/times';

export interface StoredShop extends Omit<Shop, 'pk'> {
  epid: string;
}

const shop = (id: string, name: string, addr: string, more: Partial<StoredShop> = {}) => ({
  id,
  code: id.padStart(3, '0'),
  name,
  phone: `0571-8600${id.padStart(4, '0')}`,
  addr,
  bindinvid: '0',
  show_bindinvid: '',
  logoUrl: '',
  isWarehouse: '0',
  optime: openingTime,
  delflag: '0',
  ...more,
});

export const shops = defineTable<StoredShop>('shops', ({ profile: { epid } }) =>
  [
    shop('1', '四季青总店', '杭州市上城区杭海路31号3楼3018'),
    shop('2', '意法二店', '杭州市上城区杭海路29号1楼1126'),
    shop('3', '九堡仓库', '杭州市上城区九堡镇德胜东路2218号', { isWarehouse: '1' }),
  ].map((one) => ({ ...one, epid })),
);

export const posts = defineTable<RoleEntry & { id: string; sid: string; delflag: string }>('posts', () =>
  [
    ['1', '总经理', 'gm'],
    ['2', '店长', 'shopmanager'],
    ['3', '销售员', 'seller'],
    ['4', '仓管员', 'warehouse'],
    ['5', '财务', 'finance'],
    ['6', '审计', 'auditor'],
  ].map(([id, name, typename]) => ({ id: id!, sid: id!, name: name!, typename: typename!, delflag: '0' })),
);

export interface StoredStaff {
  id: string;
  code: string;
  name: string;
  namepy: string;
  mobile: string;
  depid: string;
  roleids: string;
  loginMode: string;
  qrContent: string;
  qrTopic: string;
  qrFileid: string;
  epid: string;
  compid: string;
  accode: string;
  optime: string;
  delflag: string;
}

/** The first post of a staff member. */
export const postOf = (set: AccountSet, staffId: string) =>
  set.table(posts).get(set.table(staff).get(staffId).roleids.split(',')[0]);

/** Name, shop, post, application mode. */
const people: [string, string, string, string][] = [
  ['陈建国', '1', '1', '0'],
  ['林晓燕', '1', '2', '0,1'],
  ['王美丽', '1', '3', '0'],
  ['张小强', '2', '3', '0'],
  ['李娜', '2', '2', '0'],
  ['周大海', '3', '4', '1'],
  ['吴丹', '1', '5', '0'],
  ['郑审', '1', '6', '0'],
  ['孙倩', '2', '3', '0'],
  ['赵磊', '3', '4', '1'],
];

export const staff = defineTable<StoredStaff>('staff', ({ profile: { epid } }) =>
  people.map(([name, depid, roleids, loginMode], index) => ({
    id: String(101 + index),
    code: `Y${String(index + 1).padStart(3, '0')}`,
    name,
    namepy: searchKey(name),
    mobile: `1390571${String(1001 + index)}`,
    depid,
    roleids,
    loginMode,
    qrContent: '',
    qrTopic: '',
    qrFileid: '',
    epid,
    compid: epid,
    accode: '',
    optime: openingTime,
    delflag: '0',
  })),
);

/** `StaffRecord` without its looked-up fields. */
export type StaffFields = Partial<Omit<StaffRecord, 'pk' | 'show_depid' | 'show_roleids'>>;

export const loginDevices = defineTable<LoginDevice>('loginDevices', (set) => [
  {
    id: '1',
    staffId: '103',
    staffName: set.table(staff).get('103').name,
    deviceIdentity: 'sample-device',
    deviceName: 'Redmi Note 12',
    optime: openingTime,
    flag: '0',
  },
]);
