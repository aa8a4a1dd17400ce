import type { FiscalYear } from '@client/contract/accountSets';
import type { CustomProp, SelfView, SettlementAccount } from '@client/contract/session';
import { defineTable } from '../core/AccountSet';
import { thisYear } from '../core/times';

const entries = (names: string) =>
  names.split(',').map((name, index) => ({ id: String(index + 1), sid: String(index + 1), name }));

/** Dictionaries of the basic parameters, under the names that the client reads. */
export const dictionaries = {
  sql_style_unit: entries('件,条,套,双,包'),
  sql_matseason: entries('春季,夏季,秋季,冬季'),
  sql_year: [thisYear - 2, thisYear - 1, thisYear, thisYear + 1].map((year) => {
    const name = String(year);
    return { id: name, sid: name, name };
  }),
  // The client compares state 5 as a number.
  sql_puredmain_type: ['未到货', '部分到货', '已到货', '已终止', '未完成'].map((name, index) => ({
    sid: index + 1,
    name,
  })),
  dict_payStat: entries('未付款,部分付款,已付款'),
  dict_orderType: entries('现货订单,预售订单,补货订单'),
  dict_dwtype_self: entries('客户,厂商'),
  dict_deliverStatus: entries('未发货,部分发货,已发货'),
  dict_function_note: [
    { sid: '4', name: '补欠货' },
    { sid: '32', name: '换货' },
    { sid: '64', name: '次品' },
  ],
  dict_perfCalcMethod: entries('按销售额,按件数,按毛利'),
  dict_perfCalcRule: entries('固定比例,阶梯比例'),
  dict_perfCalcRuleNew: entries('固定比例,阶梯比例,按款固定'),
  dict_perfCalcType: entries('个人提成,店铺提成'),
};

export const payTypes = entries('现金,微信,支付宝,银行卡,汇款,扫码付');

/** Dictionaries that are requested by their source. */
export const dictionariesBySource: Record<string, { id: string; sid: string; name: string }[]> = {
  610: payTypes,
};

export const accounts = defineTable<SettlementAccount & { id: string; delflag: string }>('accounts', () =>
  [
    ['现金账户', '2', '0', '1'],
    ['微信收款', '3', '0', '0'],
    ['支付宝收款', '4', '0', '0'],
    ['工商银行 8866', '1', '1', '0'],
    ['建设银行 3021', '1', '2', '0'],
    ['聚合支付', '5', '1', '0'],
  ].map(([name, typeid, busitypeid, isdefault], index) => ({
    id: String(index + 1),
    name: name!,
    typeid: typeid!,
    busitypeid: busitypeid!,
    parentid: '0',
    isdefault: isdefault!,
    delflag: '0',
  })),
);

const OF_GOODS = '1';
const OF_CUSTOMERS = '2';
const [NUMBER, TEXT, CHOICE, CHOICES] = ['1', '2', '3', '4'];

export const customPropDataTypes = [
  { code: NUMBER!, name: '数字' },
  { code: TEXT!, name: '文本' },
  { code: CHOICE!, name: '单选' },
  { code: CHOICES!, name: '多选' },
];

export const customProps = defineTable<CustomProp & { id: string }>('customProps', () =>
  [
    ['克重', 'weight', OF_GOODS, NUMBER],
    ['版型', 'fit', OF_GOODS, CHOICE],
    ['元素', 'element', OF_GOODS, CHOICES],
    ['微信号', 'wechat', OF_CUSTOMERS, TEXT],
    ['经营风格', 'shopstyle', OF_CUSTOMERS, CHOICE],
    ['拿货周期', 'cycle', OF_CUSTOMERS, NUMBER],
  ].map(([name, code, parentid, parenttypeid], index) => ({
    id: String(index + 1),
    sid: String(index + 1),
    name: name!,
    code: code!,
    parentid: parentid!,
    parenttypeid: parenttypeid!,
    // The client compares these with numbers.
    delflag: 0,
  })),
);

export const customPropOptions = defineTable('customPropOptions', () =>
  Object.entries({
    2: '修身,直筒,宽松,oversize',
    3: '蕾丝,印花,刺绣,钉珠',
    5: '韩系,欧美,日系,中老年',
  }).flatMap(([parentid, names]) =>
    names.split(',').map((name, index) => {
      const id = `${parentid}${index + 1}`;
      return { id, sid: id, name, parentid, delflag: 0 };
    }),
  ),
);

const GOODS_FIELDS = 'code,name,classid,brandid,dwid,season,year,unit,purprice,rem,customizeProps.fit';
const CUSTOMER_FIELDS = 'phone,pricetype,discount,invid,sellerid,typeid,addr,rem,customizeProps.shopstyle';

/** The fields that each user sees in forms, by menu. */
export const selfViews = defineTable<SelfView & { id: string; menuCode: string }>('selfViews', () =>
  [
    ['altimo_goods_prop', GOODS_FIELDS, 'code,name'],
    ['altimo_customer_prop', CUSTOMER_FIELDS, 'nameshort'],
    ['altimo_provider_prop', 'phone,addr,rem', 'nameshort'],
  ].map(([menuCode, tds, require], index) => ({
    id: String(index + 1),
    menuCode: menuCode!,
    viewType: '1',
    tds: tds!,
    options: JSON.stringify({ require, allTds: tds }),
  })),
);

/** The home page as a user arranged it; without a record the client has its own defaults. */
export const homePages = defineTable<{ id: string; tds: string }>('homePages', () => []);

/** A user's preferences, by mobile number. */
export interface Preferences {
  id: string;
  language?: string;
  settings?: unknown[];
}

export const preferences = defineTable<Preferences>('preferences', () => []);

export const fiscalYears = defineTable<FiscalYear>('fiscalYears', () =>
  [thisYear, thisYear - 1].map((year) => ({
    id: String(year),
    name: `${year}年度`,
    begindate: `${year}-01-01`,
    enddate: `${year}-12-31`,
  })),
);

/** Columns of the ticket that is shared with customers. */
export const ticketColumns = [
  ['picture', '图片'],
  ['code', '款号'],
  ['color', '颜色'],
  ['size', '尺码'],
  ['num', '数量'],
  ['price', '单价'],
  ['total', '金额'],
].map(([code, name]) => ({ code: code!, name: name!, val: '1' }));

/** Storage locations of goods that are bound to them by name. */
export const shippingSpaces = defineTable('shippingSpaces', () =>
  ['A-01-01', 'A-01-02', 'A-02-01', 'B-01-01', 'B-01-02'].map((name, index) => {
    const id = String(index + 1);
    return { id, sid: id, name, delflag: '0' };
  }),
);
