import { defineTable } from '../core/AccountSet';
import { searchKey } from '../core/searchKey';
import { openingTime } from '../core/times';

/** The `sid`s for goods without colours or sizes. */
export const UNIFORM_COLOR = '1';
export const UNIFORM_SIZE = '1';

export interface DictGroup {
  id: string;
  epid: string;
  sid: string;
  parenttypeid: string;
  name: string;
  delflag: string;
  optime: string;
}

interface DictEntry extends DictGroup {
  namepy: string;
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

const colors: Record<string, string> = {
  均色: '均色 #B8B8B8',
  黑白灰: '黑色 #1D1D1F,白色 #F7F7F5,深灰 #55585C,浅灰 #C9CCD0,花灰 #9A9DA1',
  红粉系: '酒红 #7B1F2F,大红 #C8202F,西瓜红 #E5486A,粉色 #F4BFC9,豆沙粉 #C98B8B',
  蓝绿系: '藏青 #1E2A44,牛仔蓝 #4A6A94,雾霾蓝 #8FA6B8,墨绿 #27463A,军绿 #5C6144,薄荷绿 #A9D5C2',
  大地色: '卡其 #B79B74,驼色 #B98A5A,咖啡 #5A4032,杏色 #EBD9BF,米白 #F1E9DA',
  亮色: '姜黄 #D9A02B,柠檬黄 #F3DE6B,橘色 #E5793B,香芋紫 #A995C9',
};

const colorCodes = Object.values(colors).flatMap((text) =>
  text.split(',').map((label) => label.split(' ')[1]!),
);

/** Colour of a `sid`, the same in every account set. */
export const colorCode = (sid: string) => colorCodes[Number(sid) - 1];

const sizes: Record<string, string> = {
  均码: '均码',
  字母码: 'XS,S,M,L,XL,2XL,3XL',
  裤码: '25,26,27,28,29,30,31,32,33,34',
  童码: '90,100,110,120,130,140,150',
};

const international: Record<string, string> = {
  XS: '155/76A',
  S: '160/80A',
  M: '165/84A',
  L: '170/88A',
  XL: '175/92A',
  '2XL': '180/96A',
  '3XL': '185/100A',
};

const groupsOf = (epid: string, names: string[]): DictGroup[] =>
  names.map((name, index) => ({
    id: String(101 + index),
    sid: String(101 + index),
    epid,
    parenttypeid: String(index + 1),
    name,
    delflag: '0',
    optime: openingTime,
  }));

const entriesOf = (epid: string, groups: Record<string, string>): (DictEntry & { label: string })[] =>
  Object.values(groups).flatMap((text, groupIndex) =>
    text.split(',').map((label, index) => ({
      label,
      id: '',
      sid: '',
      epid,
      parentid: String(101 + groupIndex),
      parenttypeid: String(index + 1),
      name: label.split(' ')[0]!,
      namepy: searchKey(label.split(' ')[0]!),
      code: '',
      extra3: '',
      delflag: '0',
      optime: openingTime,
    })),
  );

const numbered = <Entry extends object>(entry: Entry, index: number) => ({
  ...entry,
  id: String(index + 1),
  sid: String(index + 1),
  code: String(index + 1).padStart(2, '0'),
});

export const colorGroups = defineTable<DictGroup>('colorGroups', ({ profile }) =>
  groupsOf(profile.epid, Object.keys(colors)),
);

export const sizeGroups = defineTable<DictGroup>('sizeGroups', ({ profile }) =>
  groupsOf(profile.epid, Object.keys(sizes)),
);

export const colorEntries = defineTable<Color>('colors', ({ profile }) =>
  entriesOf(profile.epid, colors).map(({ label, ...entry }, index) => ({
    ...numbered(entry, index),
    rgbcode: label.split(' ')[1]!,
  })),
);

export const sizeEntries = defineTable<Size>('sizes', ({ profile }) =>
  entriesOf(profile.epid, sizes).map(({ label, ...entry }, index) => ({
    ...numbered(entry, index),
    // Pieces in a hand: more of the middle sizes.
    num: ['M', 'L', '28', '29', '110', '120'].includes(label) ? '2' : '1',
    unit: '件',
    internationalSize: international[label] ?? '',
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

export const brands = defineTable<Brand>('brands', ({ profile: { epid } }) =>
  ['晨曦', '云裳', '木棉花开', '北岸'].map((name, index) => ({
    id: String(index + 1),
    sid: String(index + 1),
    epid,
    name,
    namepy: searchKey(name),
    optime: openingTime,
    delflag: '0',
  })),
);

/** Factors on the tag price, by price type; 0 is the purchase price. */
export const brandDiscounts = defineTable('brandDiscounts', ({ profile: { epid } }) =>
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
  parentid: string;
  showorder: string;
  delflag: string;
  optime: string;
}

const classTree: Record<string, string> = {
  女装: 'T恤,衬衫,卫衣,针织衫,连衣裙,半身裙,牛仔裤,休闲裤,外套,羽绒服',
  男装: '男T恤,男衬衫,男裤,夹克',
  童装: '童T恤,童裤,童裙',
};

export const goodsClasses = defineTable<GoodsClass>('goodsClasses', ({ profile: { epid } }) => {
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
  return Object.entries(classTree).flatMap(([name, children], index) => {
    const id = (index + 1) * 100;
    return [
      entry(id, name, 0),
      ...children.split(',').map((child, place) => entry(id + place + 1, child, id)),
    ];
  });
});

export const priceTypes = defineTable('priceTypes', () =>
  [
    ['1', '零售价'],
    ['2', '批发价'],
    ['3', '大客户价'],
    ['4', '会员价'],
    ['5', '吊牌价'],
    ['10', '直播价'],
  ].map(([sid, name], index) => ({
    id: String(index + 1),
    sid: sid!,
    name: name!,
    // For price types, 1 means enabled.
    delflag: '1',
    parenttypeid: sid!,
    accode: '',
    priceValueField: '',
    rate: '',
    additional: '',
    mantissa: '',
  })),
);
