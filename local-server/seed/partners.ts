/*
 * Seeds one table with both customers and providers, told apart by `dwxzcode`. Customers are put
 * together from random cities, names and shop words, providers from a fixed list of factories, and
 * sample companies that trade with this one are added at the end. `blank` supplies the columns
 * that rarely differ, for the seeded rows as well as for `newPartner`. Id ranges are fixed, since
 * rows refer to each other by id: customers start at 2001, providers at 9001.
 */
import { PartnerKind } from '@client/contract/values';
import dayjs from 'dayjs';
import { type AccountSet, defineTable } from '../core/AccountSet';
import { amount } from '../core/numbers';
import { searchKey } from '../core/searchKey';
import { openingTime, timeAfterOpening, timeText } from '../core/times';
import type { Wording } from '../core/wording';
import { accountSets } from './accounts';

/** Customers and providers, with the columns of their local copy. A sample company that is one has its `epid` as id. */
export interface Partner {
  id: string;
  name: string;
  namepy: string;
  phone: string;
  /**
   * A factor as text, not a percentage: "0.95" and "1" are among the seeded values.
   */
  discount: string;
  dwxzcode: PartnerKind;
  epid: string;
  rem: string;
  optime: string;
  pricetype: string;
  accode: string;
  /** "0" for a partner of all shops. */
  invid: string;
  delflag: string;
  linkflag: string;
  openid: string;
  vipcode: string;
  addr: string;
  /**
   * The id of the partner that this one is a branch of, or "0".
   */
  superid: string;
  birthday: string;
  creditbalance: string;
  alarmbalance: string;
  fileid: string;
  areaid: string;
  typeid: string;
  noretflag: string;
  rank: string;
  sellerid: string;
  createopid: string;
  createoptime: string;
  /** The opening balance; negative if the partner owes. */
  startbalance: string;
  score: string;
  special: string;
}

const cities: Wording = [
  '杭州,广州,武汉,成都,郑州,沈阳,西安,长沙,石家庄,义乌,昆明,合肥',
  'Leeds,Bristol,York,Bath,Derby,Oxford,Cardiff,Glasgow,Exeter,Norwich,Durham,Chester',
];
const familyNames: Wording = [
  '王,李,张,刘,陈,杨,黄,赵,吴,周,徐,孙,马,朱,胡,郭,何,林,高,罗',
  'Smith,Jones,Taylor,Brown,Wilson,Evans,Thomas,Roberts,Khan,Patel,Green,Hall,Baker,Ward,Morris,King,Moore,Hill,Cooper,Price',
];
const givenNames: Wording = [
  '丽华,秀英,志强,小芳,晓梅,建军,雅琴,海燕,文静,国平,佳怡,春香,俊杰,玉兰',
  'Emma,Alice,Henry,Grace,Chloe,Oliver,Hannah,Lucy,Ruby,Peter,Zoe,Amira,Daniel,Olivia',
];
/**
 * The English words keep their leading space because the name template puts the trade straight
 * after the family name.
 */
const shopWords: Wording = [
  '女装,服饰,衣橱,时尚馆,精品店,服装行',
  ' Womenswear, Clothing, Wardrobe, Fashion, Boutique, Outfitters',
];
const streets: Wording = ['解放路,人民路,中山路,建设路', 'High Street,Station Road,Church Lane,Mill Road'];
const factories: Wording = [
  '虎门鸿兴制衣厂,新塘牛仔世家,濮院锦绣针织,石狮海纳服装厂,织里小天使童装,柯桥轻舞面料,平湖暖阳羽绒,常熟佳裳服饰,中山沙溪休闲服,桐乡毛衫之家,海宁华丰皮草,嘉兴顺达制衣',
  'Redgate Garments,Blue Mill Denim,Fairloom Knits,Stonebridge Clothing,Little Lark Kidswear,Willow Fabrics,Warmwing Down,Linden Apparel,Sandy Creek Casuals,Highfield Woollens,Oakhurst Outerwear,Swiftseam Makers',
];

/**
 * Spread first wherever it is used, so that the columns named after it win. The creator "101" is
 * the first member of `staff`.
 */
const blank = {
  rem: '',
  accode: '',
  delflag: '0',
  linkflag: '0',
  openid: '',
  vipcode: '',
  superid: '0',
  birthday: '',
  creditbalance: '0',
  alarmbalance: '0',
  fileid: '',
  areaid: '0',
  typeid: '0',
  noretflag: '0',
  rank: '0',
  sellerid: '0',
  createopid: '101',
  score: '0',
  special: '0',
};

/** A date of birth whose anniversary is `days` from today. The year is a leap year, so every day exists in it. */
const birthdayIn = (days: number) => dayjs().add(days, 'day').format('1988-MM-DD');

export const partners = defineTable<Partner>('partners', (set, dice) => {
  const { epid, isHuge } = set.profile;
  const pick = (names: Wording) => dice.pick(set.sayEach(names));
  const address = (city: string, street: string, number: number) =>
    set.say([`${city}市${street}${number}号`, `${number} ${street}, ${city}`]);
  // Eleven digits: a 1, two digits from the list and eight drawn ones. The lower bound keeps the
  // last part from being shorter.
  const phone = () => `1${dice.pick(['37', '38', '50', '58', '86'])}${dice.int(10_000_000, 99_999_999)}`;
  // Some traits depend on the index so that they are sure to occur. Index 0 is the walk-in
  // customer, without phone or address. Indexes 60 to 75 are branches of id 2060, which is index
  // 59. Indexes 3, 13 and 23 have their birthday today, in two days and in four. Indexes 26 and
  // 53, ids 2027 and 2054, are marked as deleted.
  const customers = Array.from({ length: isHuge ? 5000 : 80 }, (_, index): Partner => {
    const [city, family, given] = [pick(cities), pick(familyNames), pick(givenNames)];
    const trade = index > 0 && dice.chance(0.4) ? pick(shopWords) : '';
    const name = set.say(
      index === 0
        ? ['零售客户', 'Walk-in customer']
        : [`${city}-${family}${given}${trade}`, `${given} ${family}${trade} (${city})`],
    );
    // The offset grows by 4 per customer and starts again at 0 after 100 of them, so that it stays
    // below 400 in the huge set too.
    const created = timeAfterOpening((index * 4) % 400);
    return {
      ...blank,
      id: String(2001 + index),
      name,
      namepy: searchKey(name),
      phone: index === 0 ? '' : phone(),
      dwxzcode: PartnerKind.customer,
      epid,
      optime: created,
      createoptime: created,
      // Retail at first, then wholesale, large customers and members; some without a price type of their own.
      pricetype: index === 0 ? '1' : dice.pick(['2', '2', '2', '3', '3', '4', '0']),
      discount: dice.pick(['1', '1', '1', '0.98', '0.95', '0.9']),
      invid: dice.pick(['0', '0', '0', '1', '2']),
      addr: index === 0 ? '' : address(city, pick(streets), dice.int(1, 380)),
      typeid: dice.pick(['1', '2', '3']),
      sellerid: dice.pick(['103', '104', '109']),
      startbalance: dice.chance(0.3) ? amount(-dice.int(2, 60) * 100) : '0',
      score: String(dice.int(0, 3000)),
      birthday: index % 10 === 3 ? birthdayIn((index - 3) / 5) : '',
      special: dice.chance(0.1) ? '1' : '0',
      // One chain has 16 branches.
      superid: index >= 60 && index < 76 ? '2060' : '0',
      delflag: index % 27 === 26 ? '1' : '0',
    };
  });
  // Opening balances are zero or positive here, where those of customers are zero or negative.
  const providers = set.sayEach(factories).map((name, index): Partner => {
    const created = timeAfterOpening(index);
    return {
      ...blank,
      id: String(9001 + index),
      name,
      namepy: searchKey(name),
      phone: phone(),
      dwxzcode: PartnerKind.provider,
      epid,
      optime: created,
      createoptime: created,
      pricetype: '0',
      discount: '1',
      invid: '0',
      addr: '',
      startbalance: amount(dice.int(0, 80) * 100),
    };
  });
  // Gives a list, so that a company that is not found simply adds no row. The row's id is the
  // other company's `epid`, while its `epid` column stays that of this account set.
  const company = (id = '', dwxzcode: PartnerKind): Partner[] =>
    accountSets
      .filter((one) => one.epid === id)
      .map(({ name }) => {
        // Replaces the empty `optime` and the current time that `newPartner` sets, so these rows
        // date from the opening.
        const times = { optime: openingTime, createoptime: openingTime };
        return { ...newPartner(set, dwxzcode), ...times, id, name, namepy: searchKey(name) };
      });
  return [
    ...customers,
    ...providers,
    ...company(set.profile.customerEpid, PartnerKind.customer),
    ...company(set.profile.providerEpid, PartnerKind.provider),
  ];
});

/** The defaults of a partner that a user creates. */
export const newPartner = ({ profile }: AccountSet, dwxzcode: PartnerKind): Omit<Partner, 'id'> => ({
  ...blank,
  name: '',
  namepy: '',
  phone: '',
  discount: '1',
  dwxzcode,
  epid: profile.epid,
  optime: '',
  pricetype: '0',
  invid: '0',
  addr: '',
  createoptime: timeText(Date.now()),
  startbalance: '0',
});

/**
 * The ids "1" to "3" are the values that customers draw for `typeid`, so a category added here is
 * not used by them until that draw includes it.
 */
export const customerCategories = defineTable('customerCategories', (set) =>
  set.sayEach(['批发客户,零售客户,VIP客户', 'Wholesale,Retail,VIP']).map((name, index) => {
    const id = String(index + 1);
    return { id, sid: id, name, extra1: name.startsWith('VIP') ? '1' : '0', delflag: '0' };
  }),
);
