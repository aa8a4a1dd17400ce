import { NO_PAY_ACCOUNT, type PayWay, payWays } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import type { AccountSet } from '../core/AccountSet';
import { nameOf } from '../core/names';
import { Refusal } from '../core/Refusal';
import { filterRows } from '../core/sums';
import type { Wording } from '../core/wording';
import { shops } from '../seed/organisation';
import { accounts, type StoredAccount } from '../seed/settlementAccounts';
import type { Payment } from './Bill';
import { shopOfPlace } from './stockPlaces';

/** The `busitypeid` of accounts that serve only one side of the business. */
export const AccountSide = { sales: '1', purchases: '2' };
const BOTH_SIDES = '0';

/** The accounts that take a pay way: their `typeid`, and what they are for, as a refusal names it. */
interface AccountsOfWay {
  typeid: string;
  purpose: Wording;
}

const bank = (purpose: Wording): AccountsOfWay => ({ typeid: '1', purpose });
const online: AccountsOfWay = { typeid: '5', purpose: ['扫码付', 'payments by code'] };

/** Per pay way: its id in the pay-type dictionary, and its accounts. */
const ways: Record<PayWay, { payTypeId: string; accounts?: AccountsOfWay }> = {
  finpay_cash: { payTypeId: '1', accounts: { typeid: '0', purpose: ['现金', 'cash'] } },
  finpay_weixinpay: { payTypeId: '2', accounts: { typeid: '3', purpose: ['微信', 'WeChat payments'] } },
  finpay_alipay: { payTypeId: '3', accounts: { typeid: '4', purpose: ['支付宝', 'Alipay payments'] } },
  finpay_card: { payTypeId: '4', accounts: bank(['银行卡', 'cards']) },
  finpay_remit: { payTypeId: '5', accounts: bank(['汇款', 'bank transfers']) },
  finpay_mobilePay: { payTypeId: '6', accounts: online },
  aggregate_pay: { payTypeId: '6', accounts: online },
  finpay_agency: { payTypeId: '7' },
};

export const payTypeIdOf = ({ way }: Payment) => ways[way].payTypeId;

/** The pay way of money that goes into an account by a transfer or the like, which chooses none. */
export const payWayOf = ({ typeid }: Pick<StoredAccount, 'typeid'>): PayWay =>
  payWays.find((way) => ways[way].accounts?.typeid === typeid) ?? 'finpay_agency';

/**
 * A payment taken by a shop, into the chosen account or the shop's first one that takes the pay way on this side of the
 * business. Refused if the shop has none, since the money must not end up in the account of another shop.
 */
export function payment(
  set: AccountSet,
  shopId: string,
  way: PayWay,
  amount: string,
  accountId?: Id,
  side = AccountSide.sales,
): Payment {
  const table = set.table(accounts);
  if (Number(accountId)) {
    const chosen = table.get(String(accountId));
    return { way, amount, accountId: chosen.id, shopId: chosen.invid };
  }
  const needed = ways[way].accounts;
  if (!needed) return { way, amount, accountId: '' };
  const invid = shopOfPlace(set, shopId);
  const account = filterRows(table.all(), { invid, typeid: needed.typeid, delflag: '0' }).find(
    ({ busitypeid }) => [BOTH_SIDES, side].includes(busitypeid),
  );
  if (account) return { way, amount, accountId: account.id, shopId: invid };
  const shop = nameOf(set, shops, invid);
  const [zh, en] = needed.purpose;
  throw new Refusal(
    [
      `${shop}没有可收${zh}的账户，请先添加账户，或选择其他支付方式`,
      `${shop} has no account for ${en}. Add one, or choose another way to pay.`,
    ],
    -1,
    { msgId: NO_PAY_ACCOUNT },
  );
}
