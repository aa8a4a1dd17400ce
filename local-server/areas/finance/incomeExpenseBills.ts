/*
 * Lists, loads, saves and disables the bills for income and expenses. Such a bill has a charge for
 * each category line, with a positive amount, and a single payment whose sign alone tells an
 * expense from an income. Saving works out the total and the payment from the lines, and
 * `directionOf` and `accountOf` read the direction and the account back from the payment.
 */
import {
  type IncomeExpenseBill,
  type IncomeExpenseRow,
  incomeExpenseOps,
} from '@client/contract/incomeExpense';
import { permissionMap } from '@client/contract/permissions';
import type { Bill } from '../../book/Bill';
import { disableBill } from '../../book/forms/billActions';
import { readFigure } from '../../book/forms/readLines';
import { categoryAmount, incomeExpenseKind } from '../../book/kinds/incomeExpense';
import { payWayOf } from '../../book/payments';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { negated } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { sumRows } from '../../core/sums';
import { EXPENSE, INCOME, incomeExpenseCategories } from '../../seed/incomeExpense';
import { accounts } from '../../seed/settlementAccounts';
import { checkCents, loadMoneyBill, moneyBillList, saveMoneyBill } from './moneyBills';

/**
 * Saving writes exactly one payment, so the first is the only one to read. Without a payment the
 * account id is empty.
 */
const accountOf = (set: AccountSet, { payments: [payment] }: Bill) => ({
  accountid: payment?.accountId ?? '',
  accountname: nameOf(set, accounts, payment?.accountId),
});

/**
 * A payment of -1080.5 makes the bill an expense. A sum of zero, also that of no payments, counts
 * as income.
 */
const directionOf = ({ payments }: Bill) => (Number(sumRows(payments, 'amount')) < 0 ? EXPENSE : INCOME);

const rights = permissionMap.finance.incomeExpense;

/**
 * The money shown is the sum of the charges, so an expense is listed as a positive amount although
 * its payment is negative.
 */
export const incomeExpenseBillAnswers = [
  answer(
    incomeExpenseOps.list,
    moneyBillList<IncomeExpenseRow>(
      incomeExpenseKind,
      (set, bill) => ({
        ...accountOf(set, bill),
        inouttype: directionOf(bill),
        catnames: bill.charges.map(({ styleId }) => nameOf(set, incomeExpenseCategories, styleId)).join(),
        money: sumRows(bill.charges, 'total'),
      }),
      { search: ['catnames', 'accountname'], amounts: ['money'] },
    ),
  ),
  answer(
    incomeExpenseOps.load,
    loadMoneyBill<Omit<IncomeExpenseBill, 'pk' | 'version' | 'invalidflag'>>(
      incomeExpenseKind,
      (set, bill) => {
        const { accountid, accountname } = accountOf(set, bill);
        return {
          accountid,
          show_accountid: accountname,
          inouttype: directionOf(bill),
          prodate: bill.prodate,
          totalsum: sumRows(bill.charges, 'total'),
          rem: bill.remark,
          details: bill.charges.map(({ id, styleId, total, remark }) => ({
            pk: id,
            catid: styleId,
            show_catid: nameOf(set, incomeExpenseCategories, styleId),
            money: total,
            rem: remark,
          })),
        };
      },
    ),
  ),
  answer(incomeExpenseOps.save, ({ jsonparam }, call) => {
    // The direction may arrive as a number or as text, so it is compared as text.
    const isExpense = String(jsonparam.inouttype) === EXPENSE;
    const { addIncome, editIncome, addExpense, editExpense } = rights;
    // Built for each call, because the rights to add and edit depend on the direction in the form.
    const save = saveMoneyBill<typeof jsonparam>(
      incomeExpenseKind,
      isExpense ? { add: addExpense, edit: editExpense } : { add: addIncome, edit: editIncome },
      ({ accountid, prodate, rem, details = [] }, { set }, stored) => {
        // The rights were chosen by the form's direction. Without this check, a stored expense
        // could be changed with the right to edit incomes.
        if (stored && (directionOf(stored) === EXPENSE) !== isExpense) {
          throw new Refusal(['收支类型不能修改', 'An income cannot become an expense.']);
        }
        const account = set.table(accounts).get(String(accountid ?? ''));
        // A form that is saved twice sends its new lines without `pk` again, so the lines sent replace all others.
        const charges = details.map(({ catid, money, rem: remark }) => {
          const category = set.table(incomeExpenseCategories).get(String(catid ?? ''));
          const amount = checkCents(readFigure(money as string));
          // A line never carries the direction, so a negative amount is refused instead of being
          // taken as a correction.
          if (Number(amount) <= 0) throw new Refusal(['金额须大于0', 'The amount must be above 0.']);
          return categoryAmount(category.id, amount, String(remark ?? ''));
        });
        // Covers an empty list as well as a form without `details`, which defaults to one.
        if (!charges.length) throw new Refusal(['单据明细不能为空', 'The bill has no lines.']);
        const total = sumRows(charges, 'total');
        // Lines of 1000 and 80.50 give a total of 1080.5. As an expense the payment is -1080.5,
        // while the bill's own total stays positive.
        const amount = isExpense ? negated(total) : total;
        return {
          shopId: account.invid,
          charges,
          total,
          payments: [{ way: payWayOf(account), accountId: account.id, amount }],
          remark: String(rem ?? ''),
          ...(prodate && { prodate: String(prodate).slice(0, 10) }),
        };
      },
    );
    // The form holds its `pk` inside `jsonparam`, while `save` takes it beside the form. A missing
    // or empty one is passed as undefined.
    return save({ pk: jsonparam.pk ? String(jsonparam.pk) : undefined, jsonparam }, call);
  }),
  answer(incomeExpenseOps.disable, disableBill(incomeExpenseKind)),
];
