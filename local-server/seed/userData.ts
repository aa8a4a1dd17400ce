import type { FiscalYear } from '@client/contract/accountSets';
import type { HotGoodsSettingRecord } from '@client/contract/home';
import type { CustomProp, SelfView } from '@client/contract/session';
import { type AccountSet, defineTable } from '../core/AccountSet';
import { filterRows } from '../core/sums';
import { thisYear } from '../core/times';
import type { Wording } from '../core/wording';
import { units } from './dictionaries';
import { EXPENSE, INCOME, incomeExpenseCategories } from './incomeExpense';

const entries = (set: AccountSet, names: Wording) =>
  set.sayEach(names).map((name, index) => ({ id: String(index + 1), sid: String(index + 1), name }));

/** In the order of the codes of `CalcMethod`, `CalcRule` and `CalcType`. */
export const commissionDictionaries = (set: AccountSet) => ({
  dict_perfCalcMethod: entries(set, ['按销售额,按件数,按毛利', 'By sales,By pieces,By gross profit']),
  dict_perfCalcRule: entries(set, ['按比例', 'Percentage']),
  dict_perfCalcRuleNew: entries(set, ['按比例,每件定额', 'Percentage,Amount per piece']),
  dict_perfCalcType: entries(set, [
    '金额区间,时间段,类别,品牌,是否特价,厂商',
    'Tiers,Periods,Categories,Brands,Special offers,Suppliers',
  ]),
});

/** Dictionaries of the basic parameters, under the names that the client reads. */
export const dictionaries = (set: AccountSet) => ({
  sql_style_unit: set.table(units).all(),
  sql_matseason: entries(set, ['春季,夏季,秋季,冬季', 'Spring,Summer,Autumn,Winter']),
  dict_fabric: entries(set, ['棉,麻,真丝,羊毛', 'Cotton,Linen,Silk,Wool']),
  dict_styleId: entries(set, ['通勤,休闲,度假', 'Office,Casual,Holiday']),
  sql_year: [thisYear - 2, thisYear - 1, thisYear, thisYear + 1].map((year) => {
    const name = String(year);
    return { id: name, sid: name, name };
  }),
  // In the order of `ReceiptStatus`. The client compares state 5 as a number.
  sql_puredmain_type: set
    .sayEach(['未到货,已到货,部分到货,已终止,未完成', 'Not received,Received,Partly received,Ended,Open'])
    .map((name, index) => ({
      sid: index + 1,
      name,
    })),
  dict_payStat: entries(set, ['未付款,部分付款,已付款', 'Unpaid,Partly paid,Paid']),
  dict_orderType: entries(set, ['现货订单,预售订单,补货订单', 'From stock,Pre-order,Repeat order']),
  dict_dwtype_self: entries(set, ['客户,厂商', 'Customer,Provider']),
  dict_deliverStatus: entries(set, ['未发货,部分发货,已发货', 'Not delivered,Partly delivered,Delivered']),
  dict_function_note: [
    { sid: '4', name: set.say(['补欠货', 'Owed goods']) },
    { sid: '32', name: set.say(['换货', 'Exchange']) },
    { sid: '64', name: set.say(['次品', 'Faulty']) },
  ],
  ...commissionDictionaries(set),
});

/** The source of the dictionary of pay ways. */
export const PAY_TYPES = '610';

const payTypes: Wording = [
  '现金,微信,支付宝,银行卡,汇款,扫码付,代收',
  'Cash,WeChat,Alipay,Card,Bank transfer,Scan to pay,Agency collection',
];

/** Per dictionary of categories, the `inouttype` of its entries. */
const categorySources: Record<string, string | undefined> = {
  fincatincode: INCOME,
  fincatoutcode: EXPENSE,
};

/** A dictionary that is requested by its source. */
export function dictionaryBySource(set: AccountSet, source: string) {
  if (source === PAY_TYPES) return entries(set, payTypes);
  const inouttype = categorySources[source];
  return inouttype
    ? filterRows(set.table(incomeExpenseCategories).all(), { inouttype, delflag: '0' }).map(
        ({ id, name }) => ({
          id,
          sid: id,
          name,
        }),
      )
    : [];
}

const OF_GOODS = '1';
const OF_CUSTOMERS = '2';
const [NUMBER, TEXT, CHOICE, CHOICES] = ['1', '2', '3', '4'];

export const customPropDataTypes = (set: AccountSet) => [
  { code: NUMBER!, name: set.say(['数字', 'Number']) },
  { code: TEXT!, name: set.say(['文本', 'Text']) },
  { code: CHOICE!, name: set.say(['单选', 'One choice']) },
  { code: CHOICES!, name: set.say(['多选', 'Several choices']) },
];

export const customProps = defineTable<CustomProp & { id: string }>('customProps', (set) =>
  [
    [set.say(['克重', 'Fabric weight']), 'weight', OF_GOODS, NUMBER],
    [set.say(['版型', 'Fit']), 'fit', OF_GOODS, CHOICE],
    [set.say(['元素', 'Trim']), 'element', OF_GOODS, CHOICES],
    [set.say(['微信号', 'Chat id']), 'wechat', OF_CUSTOMERS, TEXT],
    [set.say(['经营风格', 'Shop style']), 'shopstyle', OF_CUSTOMERS, CHOICE],
    [set.say(['拿货周期', 'Order cycle']), 'cycle', OF_CUSTOMERS, NUMBER],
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

export const customPropOptions = defineTable('customPropOptions', (set) =>
  Object.entries({
    2: set.say(['修身,直筒,宽松,oversize', 'Slim,Straight,Loose,Oversize']),
    3: set.say(['蕾丝,印花,刺绣,钉珠', 'Lace,Print,Embroidery,Beads']),
    5: set.say(['韩系,欧美,日系,中老年', 'Korean,Western,Japanese,Classic']),
  }).flatMap(([parentid, names]) =>
    names.split(',').map((name, index) => {
      const id = `${parentid}${index + 1}`;
      return { id, sid: id, name, parentid, delflag: 0 };
    }),
  ),
);

/** Every key of the goods form in layout order. Each group begins with the entry "group". */
const GOODS_LAYOUT = `group fileid
  group code orgCode name tagprice purprice stdprice1 stdprice2 stdprice3 stdprice4 stdprice5 stdprice10 processunitprice
  group isprocess multiSpecification
  group colorids sizeids skuPriceDTOList barcode barcodeNew
  group marketdate discount
  group special uselastprice
  group minstock maxstock maxminInv
  group class brand provider shopid accessShopIds season year designer unit multiUnit lining execstd safetycate fabric
  insideCloth theme origin location washingrem customizeProps.weight customizeProps.fit customizeProps.element
  group rem`.split(/\s+/);
const NOT_SHOWN =
  `group barcodeNew uselastprice minstock maxstock accessShopIds fabric insideCloth theme origin
  customizeProps.weight`.split(/\s+/);
const GOODS_FIELDS = GOODS_LAYOUT.filter((key) => !NOT_SHOWN.includes(key)).join();
const CUSTOMER_FIELDS = 'birthday,special,idCardFiled,customizeProps.wechat,customizeProps.shopstyle';

/** The fields that each user sees in forms, by menu. A record without `staffId` serves users who saved none. */
export const selfViews = defineTable<SelfView & { id: string; menuCode: string; staffId?: string }>(
  'selfViews',
  () =>
    [
      ['altimo_goods_prop', GOODS_FIELDS, 'code,name,shopid', GOODS_LAYOUT.join()],
      ['altimo_customer_prop', CUSTOMER_FIELDS, 'nameshort'],
      ['altimo_provider_prop', 'openingPayable,dwxxextendCompanyName,dwxxextendCity', 'nameshort'],
    ].map(([menuCode, tds, require, allTds = tds], index) => ({
      id: String(index + 1),
      menuCode: menuCode!,
      viewType: '1',
      tds: tds!,
      options: JSON.stringify({ require, allTds }),
    })),
);

/** What a staff member arranged on the home page; without a record the client has its own defaults. */
export interface HomePage {
  /** The staff id. */
  id: string;
  /** The stored text of each menu, by menu code. */
  menus?: Record<string, string>;
  hotGoods?: HotGoodsSettingRecord;
}

export const homePages = defineTable<HomePage>('homePages', () => []);

/** How a user arranged the tiles of the warehouse home, by the ids of the user and the warehouse. */
export const warehouseHomes = defineTable<{ id: string; tds: string }>('warehouseHomes', () => []);

/** A user's preferences, by mobile number. */
export interface Preferences {
  id: string;
  language?: string;
  settings?: unknown[];
}

export const preferences = defineTable<Preferences>('preferences', () => []);

export const fiscalYears = defineTable<FiscalYear>('fiscalYears', (set) =>
  [thisYear, thisYear - 1].map((year) => ({
    id: String(year),
    name: set.say([`${year}年度`, `Year ${year}`]),
    begindate: `${year}-01-01`,
    enddate: `${year}-12-31`,
  })),
);

/** Columns of the ticket that is shared with customers. */
export const ticketColumns = (set: AccountSet) =>
  [
    ['picture', set.say(['图片', 'Picture'])],
    ['code', set.say(['款号', 'Style'])],
    ['color', set.say(['颜色', 'Colour'])],
    ['size', set.say(['尺码', 'Size'])],
    ['num', set.say(['数量', 'Quantity'])],
    ['price', set.say(['单价', 'Price'])],
    ['total', set.say(['金额', 'Amount'])],
  ].map(([code, name]) => ({ code: code!, name: name!, val: '1' }));

/** Storage locations of goods that are bound to them by name. */
export const shippingSpaces = defineTable('shippingSpaces', () =>
  ['A-01-01', 'A-01-02', 'A-02-01', 'B-01-01', 'B-01-02'].map((name, index) => {
    const id = String(index + 1);
    return { id, sid: id, name, delflag: '0' };
  }),
);
