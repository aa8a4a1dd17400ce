/*
 * Seeds the settlement accounts that shops and the warehouse take payments into. A shop's cash
 * account doubles as the template for its other accounts: each sample is spread over it and
 * overrides only what differs. The lists are then joined and numbered, so an id is a position in
 * the joined list and shifts when a sample is inserted before it.
 */
import { type AccountSet, defineTable } from '../core/AccountSet';
import type { Wording } from '../core/wording';
import { WAREHOUSE } from './params';

/** A settlement account of one shop. */
export interface StoredAccount {
  id: string;
  name: string;
  nameshort: string;
  /** Its `AccountType`. */
  typeid: string;
  /** The business it serves: 0 both sides, 1 sale, 2 purchase. */
  busitypeid: string;
  /** What a bank account is used for: 0 cards and bank transfers, 1 cards, 2 bank transfers. */
  parentid: string;
  invid: string;
  /** "1": the first choice among the accounts of its shop and type. */
  isdefault: string;
  delflag: string;
}

export const cashAccount = (set: AccountSet, invid: string): Omit<StoredAccount, 'id'> => ({
  name: set.say(['现金账户', 'Cash drawer']),
  nameshort: '',
  typeid: '0',
  busitypeid: '0',
  parentid: '0',
  invid,
  isdefault: '1',
  delflag: '0',
});

type Sample = [name: Wording, more: Partial<StoredAccount>, shortName?: Wording];

/**
 * The last entry has delflag "1", so the seed also holds an account that is no longer in use.
 */
const ofMainShop: Sample[] = [
  [['微信收款', 'WeChat account'], { typeid: '3' }],
  [['支付宝收款', 'Alipay account'], { typeid: '4' }],
  [['工商银行 8866', 'City Bank 8866'], { typeid: '1', busitypeid: '1' }],
  [['建设银行 3021', 'Trade Bank 3021'], { typeid: '1', busitypeid: '2' }],
  [['聚合支付', 'Online payments'], { typeid: '5', busitypeid: '1' }],
  [['农业银行 1177', 'Farmers Bank 1177'], { typeid: '1', delflag: '1' }],
];

const ofSecondShop: Sample[] = [
  [['二店微信收款', 'Arcade WeChat account'], { typeid: '3' }, ['二店微信', 'WeChat 2']],
  [['二店支付宝收款', 'Arcade Alipay account'], { typeid: '4' }, ['二店支付宝', 'Alipay 2']],
  [['招商银行 5502', 'Harbour Bank 5502'], { typeid: '1' }],
  [['二店聚合支付', 'Arcade online payments'], { typeid: '5' }],
];

const ofWarehouse: Sample[] = [[['中国银行 7310', 'Union Bank 7310'], { typeid: '1' }]];

export const accounts = defineTable<StoredAccount>('accounts', (set) =>
  Object.entries({ 1: ofMainShop, 2: ofSecondShop, [WAREHOUSE]: ofWarehouse })
    .flatMap(([shopId, samples]) => {
      const cash = cashAccount(set, shopId);
      // The order of the spreads matters. The cash account supplies the shop and the zero
      // defaults, isdefault goes back to "0" so that cash stays the one first choice of the shop,
      // and the sample's own fields come last to win over both.
      const others = samples.map(([name, more, shortName]) => ({
        ...cash,
        isdefault: '0',
        name: set.say(name),
        nameshort: shortName ? set.say(shortName) : '',
        ...more,
      }));
      return [cash, ...others];
    })
    .map((account, index) => ({ ...account, id: String(index + 1) })),
);
