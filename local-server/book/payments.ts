import { type PayWay, payWays } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import type { AccountSet } from '../core/AccountSet';
import { accounts, type StoredAccount } from '../seed/settlementAccounts';
import type { Payment } from './Bill';
import { shopOfPlace } from './stockPlaces';

/** Per pay way: its id in the pay-type dictionary, and the `typeid` of the accounts that take it. */
const ways: Record<PayWay, { payTypeId: string; accountType?: string }> = {
  finpay_cash: { payTypeId: '1', accountType: '0' },
  finpay_weixinpay: { payTypeId: '2', accountType: '3' },
  finpay_alipay: { payTypeId: '3', accountType: '4' },
  finpay_card: { payTypeId: '4', accountType: '1' },
  finpay_remit: { payTypeId: '5', accountType: '1' },
  finpay_mobilePay: { payTypeId: '6', accountType: '5' },
  aggregate_pay: { payTypeId: '6', accountType: '5' },
  finpay_agency: { payTypeId: '7' },
};

export const payTypeIdOf = ({ way }: Payment) => ways[way].payTypeId;

/** The pay way of money that goes into an account by a transfer or the like, which chooses none. */
export const payWayOf = ({ typeid }: Pick<StoredAccount, 'typeid'>): PayWay =>
  payWays.find((way) => ways[way].accountType === typeid) ?? 'finpay_agency';

/** A payment taken by a shop, into the chosen account or the shop's first one that takes the pay way. */
export function payment(
  set: AccountSet,
  shopId: string,
  way: PayWay,
  amount: string,
  accountId?: Id,
): Payment {
  const table = set.table(accounts);
  if (Number(accountId)) {
    const chosen = table.get(String(accountId));
    return { way, amount, accountId: chosen.id, shopId: chosen.invid };
  }
  if (!ways[way].accountType) return { way, amount, accountId: '' };
  const suitable = table
    .all()
    .filter(({ typeid, delflag }) => typeid === ways[way].accountType && delflag === '0');
  const invid = shopOfPlace(set, shopId);
  const account = suitable.find((one) => one.invid === invid) ?? suitable[0];
  return { way, amount, accountId: account?.id ?? '', shopId: invid };
}
