/*
 * Seeds the shops, posts, staff and login devices of an account set, with the rights saved for a
 * post. The tables refer to each other by id: a staff row holds its shop in `depid` and its posts
 * in `roleids`, and `postOf` follows the latter. Post and staff ids come from list positions, so
 * an entry inserted in the middle shifts the ids after it, while references written out as text
 * stay as they were.
 */
import type { RoleEntry } from '@client/contract/session';
import type { Shop, SubStore } from '@client/contract/shops';
import type { LoginDevice } from '@client/contract/staff';
import { type AccountSet, defineTable } from '../core/AccountSet';
import { searchKey } from '../core/searchKey';
import { openingTime } from '../core/times';
import type { Wording } from '../core/wording';
import { logins } from './accounts';
import { WAREHOUSE } from './params';

export interface StoredShop extends Omit<Shop, 'pk' | 'depid' | 'logoUrl' | 'isWarehouse'> {
  /**
   * Text here, "1" for the warehouse and "0" for a shop, which is why the contract's own field is
   * omitted above.
   */
  isWarehouse: string;
  epid: string;
}

/**
 * Fills in what the sample shops have in common. `more` is spread last so that it overrides the
 * defaults; `false` is accepted because spreading it adds nothing. Id "1" gives the code "001" and
 * the phone number "0571-86000001".
 */
const shop = (id: string, name: string, addr: string, more: Partial<StoredShop> | false = {}) => ({
  id,
  code: id.padStart(3, '0'),
  name,
  phone: `0571-8600${id.padStart(4, '0')}`,
  addr,
  addr2: '',
  bindinvid: '0',
  show_bindinvid: '',
  logofileid: '',
  isWarehouse: '0',
  optime: openingTime,
  delflag: '0',
  ...more,
});

export const shops = defineTable<StoredShop>('shops', (set) => {
  // Used twice, as the warehouse's own name and as the name shown at the shop bound to it, so the
  // two agree.
  const warehouse = set.say(['九堡仓库', 'Dock Warehouse']);
  return [
    shop(
      '1',
      set.say(['四季青总店', 'Market Street']),
      set.say(['杭州市上城区杭海路31号3楼3018', '31 Market Street, Manchester']),
      set.profile.sharesWarehouse && { bindinvid: WAREHOUSE, show_bindinvid: warehouse },
    ),
    shop(
      '2',
      set.say(['意法二店', 'Riverside Arcade']),
      set.say(['杭州市上城区杭海路29号1楼1126', '26 Riverside Arcade, Manchester']),
    ),
    shop(WAREHOUSE, warehouse, set.say(['杭州市上城区九堡镇德胜东路2218号', '218 Dock Road, Salford']), {
      isWarehouse: '1',
    }),
  ].map((one) => ({ ...one, epid: set.profile.epid }));
});

export const subStores = defineTable<SubStore>('subStores', () => []);

const postNames: Wording = [
  '总经理,店长,销售员,仓管员,财务,审计,实习店员',
  'General manager,Shop manager,Salesperson,Warehouse keeper,Accountant,Auditor,Trainee',
];

/**
 * Names and type names are paired by position, so both lists need the same length and order. The
 * seventh post shares the type `seller` with the third; its id "7" is the one that `postRights`
 * refers to.
 */
export const posts = defineTable<RoleEntry & { id: string; sid: string; delflag: string }>('posts', (set) =>
  ['gm', 'shopmanager', 'seller', 'warehouse', 'finance', 'auditor', 'seller'].map((typename, index) => {
    const id = String(index + 1);
    return { id, sid: id, name: set.sayEach(postNames)[index]!, typename, delflag: '0' };
  }),
);

/** What was saved for a post. Anything else has the defaults of `core/rights.ts`. */
export interface PostRights {
  id: string;
  /** The granted ids, by tree. */
  trees: Record<string, string[] | undefined>;
  /**
   * By column name; the trainees' entry has "0" for what they may not see.
   */
  columns: Record<string, string | undefined>;
  params: Record<string, string | undefined>;
  /** By bill type: whether each department and shop that existed at the save is granted. */
  dataRights: Record<string, Record<string, boolean | undefined> | undefined>;
}

/** The trainees see no amounts, balances or providers. */
export const postRights = defineTable<PostRights>('postRights', () => [
  {
    id: '7',
    trees: {},
    columns: { purprice: '0', movepricemoney: '0', styleproviderid: '0' },
    params: { show_money: '0', show_customer_balance: '0' },
    dataRights: {},
  },
]);

export interface StoredStaff {
  id: string;
  code: string;
  name: string;
  namepy: string;
  mobile: string;
  depid: string;
  /**
   * Post ids separated by commas; `postOf` reads just the first.
   */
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
const people: [Wording, string, string, string][] = [
  [['陈建国', 'George Carter'], '1', '1', '0'],
  [['林晓燕', 'Laura Bennett'], '1', '2', '0,1'],
  [['王美丽', 'Mia Walker'], '1', '3', '0'],
  [['张小强', 'Jack Turner'], '2', '3', '0'],
  [['李娜', 'Nina Lewis'], '2', '2', '0'],
  [['周大海', 'David Hughes'], '3', '4', '1'],
  [['吴丹', 'Dana Wood'], '1', '5', '0'],
  [['郑审', 'Simon Reid'], '1', '6', '0'],
  [['孙倩', 'Sophie Clark'], '2', '3', '0'],
  [['赵磊', 'Liam Shaw'], '3', '4', '1'],
  [['何静', 'Holly Dean'], '1', '7', '0'],
];

/**
 * Both staff id and company must match, because each account set numbers its staff from 101.
 * Without a login the result is undefined, and `staff` makes up a number, such as 13905711001 for
 * the first person.
 */
const loginMobileOf = ({ profile }: AccountSet, id: string) =>
  logins.find(({ staffId, epids }) => staffId === id && epids.includes(profile.epid))?.mobile;

/**
 * Ids start at 101 in the order of `people`. Other seeds count on it: the customers in
 * `partners.ts` have 103, 104 or 109 as seller, which are the three people with post 3.
 */
export const staff = defineTable<StoredStaff>('staff', (set) =>
  people.map(([name, depid, roleids, loginMode], index) => ({
    id: String(101 + index),
    code: `Y${String(index + 1).padStart(3, '0')}`,
    name: set.say(name),
    namepy: searchKey(set.say(name)),
    mobile: loginMobileOf(set, String(101 + index)) ?? `1390571${String(1001 + index)}`,
    depid,
    roleids,
    loginMode,
    qrContent: '',
    qrTopic: '',
    qrFileid: '',
    epid: set.profile.epid,
    compid: set.profile.epid,
    accode: '',
    optime: openingTime,
    delflag: '0',
  })),
);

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
