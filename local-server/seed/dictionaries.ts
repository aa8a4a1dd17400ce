/*
 * Seeds the lists that goods refer to by number: colours, sizes, brands, classes, price types,
 * units and standards. Most names are joined by "," in two languages, and ids come from a name's
 * position. Both languages therefore need the same names in the same order, and a name inserted in
 * the middle renumbers those after it. For colours and sizes, groupsOf and entriesOf read the same
 * list, which keeps an entry's parent equal to its group's id.
 */
import type { BrandDiscountRow } from '@client/contract/goodsBaseData';
import { type AccountSet, defineTable } from '../core/AccountSet';
import { searchKey } from '../core/searchKey';
import { openingTime } from '../core/times';
import type { Wording } from '../core/wording';

/** The `sid`s for goods without colours or sizes. */
export const UNIFORM_COLOR = '1';
/**
 * Both are '1' because the group with the single uniform entry comes first in `colors` and in
 * `sizes`.
 */
export const UNIFORM_SIZE = '1';

export interface DictGroup {
  id: string;
  epid: string;
  sid: string;
  /**
   * The position, counted from 1: of a group among the groups, of an entry within its group.
   */
  parenttypeid: string;
  name: string;
  /**
   * '1' marks a disabled colour or group. Price types use it the other way round.
   */
  delflag: string;
  optime: string;
}

interface DictEntry extends DictGroup {
  namepy: string;
  /**
   * The id of the group, from '101' upwards.
   */
  parentid: string;
  code: string;
  extra3: string;
}

export interface Color extends DictEntry {
  rgbcode: string;
}

export interface Size extends DictEntry {
  num: string;
  unit: string;
  internationalSize: string;
}

/** A group's name, and the names of its entries joined by ",". */
type Grouped = [group: Wording, entries: Wording];

/**
 * Entries are numbered straight through all groups, 28 in total, so Black is 2 and Neon green 28.
 * A new colour needs its code at the same place in `colorCodes`, and the disabled numbers below
 * must still fit.
 */
const colors: Grouped[] = [
  [
    ['均色', 'One colour'],
    ['均色', 'One colour'],
  ],
  [
    ['黑白灰', 'Neutrals'],
    ['黑色,白色,深灰,浅灰,花灰', 'Black,White,Charcoal,Light grey,Heather'],
  ],
  [
    ['红粉系', 'Reds and pinks'],
    ['酒红,大红,西瓜红,粉色,豆沙粉', 'Burgundy,Red,Coral,Pink,Dusty rose'],
  ],
  [
    ['蓝绿系', 'Blues and greens'],
    ['藏青,牛仔蓝,雾霾蓝,墨绿,军绿,薄荷绿', 'Navy,Denim,Mist blue,Forest,Olive,Mint'],
  ],
  [
    ['大地色', 'Earth tones'],
    ['卡其,驼色,咖啡,杏色,米白', 'Khaki,Camel,Coffee,Apricot,Cream'],
  ],
  [
    ['亮色', 'Brights'],
    ['姜黄,柠檬黄,橘色,香芋紫,孔雀蓝', 'Mustard,Lemon,Orange,Lilac,Turquoise'],
  ],
  [
    ['荧光色', 'Neons'],
    ['荧光绿', 'Neon green'],
  ],
];

/** Turquoise is disabled, and so are the neons and their group. */
const DISABLED_COLORS = ['27', '28'];
/**
 * Groups count from 101, so the seventh is 107.
 */
const DISABLED_GROUP = '107';

/** One line per group of `colors`. */
const colorCodes = `#B8B8B8
  #1D1D1F #F7F7F5 #55585C #C9CCD0 #9A9DA1
  #7B1F2F #C8202F #E5486A #F4BFC9 #C98B8B
  #1E2A44 #4A6A94 #8FA6B8 #27463A #5C6144 #A9D5C2
  #B79B74 #B98A5A #5A4032 #EBD9BF #F1E9DA
  #D9A02B #F3DE6B #E5793B #A995C9 #2FA8A8
  #7CF53B`.split(/\s+/);

/** Colour of a `sid`, the same in every account set. */
export const colorCode = (sid: string) => colorCodes[Number(sid) - 1];

/**
 * For names that are written alike in both languages.
 */
const inBoth = (names: string): Wording => [names, names];

/**
 * The order gives the groups the ids 101 to 104, which the goods seed repeats as constants for
 * letter, waist and children's sizes.
 */
const sizes: Grouped[] = [
  [
    ['均码', 'One size'],
    ['均码', 'One size'],
  ],
  [['字母码', 'Letter sizes'], inBoth('XS,S,M,L,XL,2XL,3XL')],
  [['裤码', 'Waist sizes'], inBoth('25,26,27,28,29,30,31,32,33,34')],
  [['童码', "Children's sizes"], inBoth('90,100,110,120,130,140,150')],
];

/**
 * Looked up by size name. Sizes missing here, such as waist sizes, get an empty text.
 */
const international: Record<string, string> = {
  XS: '155/76A',
  S: '160/80A',
  M: '165/84A',
  L: '170/88A',
  XL: '175/92A',
  '2XL': '180/96A',
  '3XL': '185/100A',
};

const groupsOf = (set: AccountSet, groups: Grouped[]): DictGroup[] =>
  groups.map(([name], index) => ({
    id: String(101 + index),
    sid: String(101 + index),
    epid: set.profile.epid,
    parenttypeid: String(index + 1),
    name: set.say(name),
    delflag: '0',
    optime: openingTime,
  }));

/**
 * `index` runs through all groups while `place` restarts in each. White has index 2 and place 1 in
 * the second group, which gives sid '3', code '03', parentid '102' and parenttypeid '2'.
 */
const entriesOf = (set: AccountSet, groups: Grouped[]): DictEntry[] =>
  groups
    .flatMap(([, names], group) => set.sayEach(names).map((name, place) => ({ name, group, place })))
    .map(({ name, group, place }, index) => ({
      id: String(index + 1),
      sid: String(index + 1),
      epid: set.profile.epid,
      parentid: String(101 + group),
      parenttypeid: String(place + 1),
      name,
      namepy: searchKey(name),
      code: String(index + 1).padStart(2, '0'),
      extra3: '',
      delflag: '0',
      optime: openingTime,
    }));

export const colorGroups = defineTable<DictGroup>('colorGroups', (set) =>
  groupsOf(set, colors).map((group) => (group.sid === DISABLED_GROUP ? { ...group, delflag: '1' } : group)),
);

export const sizeGroups = defineTable<DictGroup>('sizeGroups', (set) => groupsOf(set, sizes));

/**
 * Disabling a group doesn't reach its entries, so the neon colour is listed among the disabled
 * colours as well.
 */
export const colorEntries = defineTable<Color>('colors', (set) =>
  entriesOf(set, colors).map((entry) => ({
    ...entry,
    rgbcode: colorCode(entry.sid)!,
    delflag: DISABLED_COLORS.includes(entry.sid) ? '1' : '0',
  })),
);

/**
 * A hand of letter sizes comes to 9 pieces: two each of M and L, and one each of the other five.
 */
export const sizeEntries = defineTable<Size>('sizes', (set) =>
  entriesOf(set, sizes).map((entry) => ({
    ...entry,
    // Pieces in a hand: more of the middle sizes.
    num: ['M', 'L', '28', '29', '110', '120'].includes(entry.name) ? '2' : '1',
    unit: set.say(['件', 'pcs']),
    internationalSize: international[entry.name] ?? '',
  })),
);

export interface Brand {
  id: string;
  epid: string;
  sid: string;
  name: string;
  namepy: string;
  optime: string;
  delflag: string;
}

/**
 * Generated styles pick a brand from '1' to '4', so all four have to exist. Only the first two get
 * discounts below.
 */
export const brands = defineTable<Brand>('brands', (set) =>
  set
    .sayEach(['晨曦,云裳,木棉花开,北岸', 'Daybreak,Cloudline,Cotton Bloom,North Shore'])
    .map((name, index) => ({
      id: String(index + 1),
      sid: String(index + 1),
      epid: set.profile.epid,
      name,
      namepy: searchKey(name),
      optime: openingTime,
      delflag: '0',
    })),
);

/** Factors on the tag price, by price type; 0 is the purchase price. */
export const brandDiscounts = defineTable<BrandDiscountRow & { id: string; epid: string }>(
  'brandDiscounts',
  ({ profile: { epid } }) =>
    ['1', '2'].map((sid) => ({
      id: sid,
      epid,
      brandsid: sid,
      discount0: '0.3',
      discount1: '1',
      discount2: '0.5',
      discount3: '0.45',
      discount4: '0.4',
      discount5: '1',
      optime: openingTime,
    })),
);

export interface GoodsClass {
  id: string;
  epid: string;
  name: string;
  namepy: string;
  /**
   * '0' for a class at the top level.
   */
  parentid: string;
  showorder: string;
  delflag: string;
  optime: string;
}

/**
 * Top classes get the ids 100, 200 and 300, and their children count up from there: Dresses is 101
 * + 4 = 105. The goods seed uses these numbers, so new children belong at the end of their list.
 */
const classTree: Grouped[] = [
  [
    ['女装', 'Women'],
    [
      'T恤,衬衫,卫衣,针织衫,连衣裙,半身裙,牛仔裤,休闲裤,外套,羽绒服',
      'T-shirts,Shirts,Sweatshirts,Knitwear,Dresses,Skirts,Jeans,Trousers,Coats,Down jackets',
    ],
  ],
  [
    ['男装', 'Men'],
    ['男T恤,男衬衫,男裤,夹克', "Men's T-shirts,Men's shirts,Men's trousers,Jackets"],
  ],
  [
    ['童装', 'Children'],
    ['童T恤,童裤,童裙', "Kids' T-shirts,Kids' trousers,Kids' dresses"],
  ],
];

/**
 * The ninth child of the first class, and the parent of the third level.
 */
const COATS = 109;

export const goodsClasses = defineTable<GoodsClass>('goodsClasses', (set) => {
  const { epid } = set.profile;
  // The order number falls as the id rises: class 101 gets 899 and class 102 gets 898.
  const entry = (id: number, name: string, parentid: number): GoodsClass => ({
    id: String(id),
    epid,
    name,
    namepy: searchKey(name),
    parentid: String(parentid),
    showorder: String(1000 - id),
    delflag: '0',
    optime: openingTime,
  });
  const twoLevels = classTree.flatMap(([name, children], index) => {
    // Steps of 100 leave room for 99 children before the next class's number is reached.
    const id = (index + 1) * 100;
    return [
      entry(id, set.say(name), 0),
      ...set.sayEach(children).map((child, place) => entry(id + place + 1, child, id)),
    ];
  });
  const coats = set.sayEach(['风衣,大衣', 'Trench coats,Overcoats']);
  // The third level takes 401 and 402. A fourth top class would be 400 and its children would
  // collide with these.
  return [...twoLevels, ...coats.map((name, place) => entry(401 + place, name, COATS))];
});

/**
 * Matched by position with the sids below, so the sixth name belongs to sid '10'.
 */
const priceTypeNames: Wording = [
  '零售价,批发价,大客户价,会员价,商场价,直播价',
  'Retail,Wholesale,Key account,Member,Mall,Live stream',
];

/** The retail and wholesale prices follow the purchase price. */
const priceRules: Partial<Record<string, object>> = {
  1: { priceValueField: '0', rate: '2.4', additional: '0', mantissa: '8' },
  2: { priceValueField: '0', rate: '1.4', additional: '0' },
};

/**
 * The sixth type has id '6' but sid '10', so the two can't be swapped. The rule is spread last to
 * replace the empty fields, and a type without a rule keeps them empty.
 */
export const priceTypes = defineTable('priceTypes', (set) =>
  ['1', '2', '3', '4', '5', '10'].map((sid, index) => ({
    id: String(index + 1),
    sid,
    name: set.sayEach(priceTypeNames)[index]!,
    // For price types, 1 means enabled.
    delflag: '1',
    parenttypeid: sid,
    accode: '',
    priceValueField: '',
    rate: '',
    additional: '',
    mantissa: '',
    ...priceRules[sid],
  })),
);

export interface NamedEntry {
  id: string;
  sid: string;
  name: string;
  delflag: string;
}

/**
 * Makes a table from a list of names, where id and sid are both the position counted from 1.
 */
const namedTable = (table: string, names: Wording) =>
  defineTable<NamedEntry>(table, (set) =>
    set
      .sayEach(names)
      .map((name, index) => ({ id: String(index + 1), sid: String(index + 1), name, delflag: '0' })),
  );

/**
 * Generated styles have unit '1', the first name here.
 */
export const units = namedTable('units', ['件,条,套,双,包', 'pcs,item,set,pair,pack']);

export const execStandards = namedTable(
  'execStandards',
  inBoth('GB/T 22849-2014,FZ/T 81004-2022,FZ/T 81006-2017'),
);

/**
 * The second class is the one that the goods seed gives to its styles with details.
 */
export const safetyClasses = namedTable('safetyClasses', [
  'GB 18401 A类,GB 18401 B类,GB 18401 C类',
  'Class A (infants),Class B (skin contact),Class C (no skin contact)',
]);
