/*
 * Lists, loads, saves and disables transfers of money between two accounts. A transfer is a bill
 * with two payments of the same size, negative for the account that pays and positive for the one
 * that receives. Saving writes that pair, and `sidesOf` reads it back for the list and the form,
 * so both depend on the signs.
 */
import {
  type AccountTransfer,
  type AccountTransferRow,
  accountTransferOps,
} from '@client/contract/moneyBills';
import type { Bill } from '../../book/Bill';
import { disableBill } from '../../book/forms/billActions';
import { readFigure } from '../../book/forms/readLines';
import { accountTransferKind } from '../../book/kinds/accountTransfer';
import { payWayOf } from '../../book/payments';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { negated } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { shops } from '../../seed/organisation';
import { accounts } from '../../seed/settlementAccounts';
import { checkCents, loadMoneyBill, moneyBillList, saveMoneyBill } from './moneyBills';

/** Accounts of several shops may have the same name, so that of another shop than the bill's has its shop with it. */
function accountName(set: AccountSet, { shopId }: Bill, id: string): string {
  const account = set.table(accounts).find(id);
  if (!account) return '';
  return account.invid === shopId ? account.name : `${account.name} (${nameOf(set, shops, account.invid)})`;
}

/**
 * The sign of a payment decides its side, not its place. Payments of -50 on account 1 and 50 on
 * account 4 give 1 as the source, 4 as the target and 50 as the money. A side that is not found
 * has an empty id and an empty name.
 */
function sidesOf(set: AccountSet, bill: Bill) {
  const { payments } = bill;
  const idOf = (isSide: (amount: number) => boolean) =>
    payments.find(({ amount }) => isSide(Number(amount)))?.accountId ?? '';
  const [outaccountid, inaccountid] = [idOf((amount) => amount < 0), idOf((amount) => amount > 0)];
  return {
    outaccountid,
    outaccountname: accountName(set, bill, outaccountid),
    inaccountid,
    inaccountname: accountName(set, bill, inaccountid),
    money: payments.find(({ amount }) => Number(amount) > 0)?.amount ?? '0',
  };
}

export const accountTransferAnswers = [
  answer(
    accountTransferOps.list,
    moneyBillList<AccountTransferRow>(accountTransferKind, sidesOf, {
      search: ['outaccountname', 'inaccountname'],
      amounts: ['money'],
    }),
  ),
  answer(
    accountTransferOps.load,
    loadMoneyBill<AccountTransfer>(accountTransferKind, (set, bill) => {
      const { outaccountname, inaccountname, ...sides } = sidesOf(set, bill);
      return {
        ...sides,
        show_outaccountid: outaccountname,
        show_inaccountid: inaccountname,
        prodate: bill.prodate,
        rem: bill.remark,
      };
    }),
  ),
  answer(
    accountTransferOps.save,
    saveMoneyBill<AccountTransfer>(accountTransferKind, {}, (form, { set }) => {
      const source = set.table(accounts).get(form.outaccountid);
      const target = set.table(accounts).get(form.inaccountid);
      if (source.id === target.id) {
        throw new Refusal(['转出与转入账户不能相同', 'Choose two different accounts.']);
      }
      // The figure stays text after the checks and is used for both payments, so the two sides
      // cancel out exactly.
      const money = checkCents(readFigure(form.money));
      if (Number(money) <= 0) throw new Refusal(['金额须大于0', 'The amount must be above 0.']);
      // The bill belongs to the shop of the paying account, so on a newly saved transfer only a
      // target in another shop is shown with its shop. A date is cut to its first ten characters,
      // and without one the key is left out altogether.
      return {
        shopId: source.invid,
        payments: [
          { way: payWayOf(source), accountId: source.id, amount: negated(money) },
          { way: payWayOf(target), accountId: target.id, amount: money },
        ],
        remark: form.rem ?? '',
        ...(form.prodate && { prodate: form.prodate.slice(0, 10) }),
      };
    }),
  ),
  answer(accountTransferOps.disable, disableBill(accountTransferKind)),
];
