/*
 * Fits customer top-ups into the shared handlers for bills without goods. A bill keeps its
 * payments and a total made of the paid sum plus the bonus; reading derives both figures from
 * these again. Saving turns the pay way fields of the form into payments, checks them against the
 * entered sum and only then hands the input on to the book.
 */
import { type PayWay, payWays } from '@client/contract/bills';
import {
  type TopUp,
  type TopUpRow,
  topUpAccountFields,
  topUpFields,
  topUpOps,
} from '@client/contract/moneyBills';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import type { Bill } from '../../book/Bill';
import { billNames } from '../../book/billRows';
import { amountPaid } from '../../book/effects';
import { disableBill } from '../../book/forms/billActions';
import { paymentFields } from '../../book/forms/billRecord';
import { readFigure } from '../../book/forms/readLines';
import { topUpKind } from '../../book/kinds/topUp';
import { payment } from '../../book/payments';
import { answer } from '../../core/answer';
import { minus, sumOf } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { sumRows } from '../../core/sums';
import { shops, staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { checkCents, loadMoneyBill, moneyBillList, saveMoneyBill } from './moneyBills';

/**
 * Typed as partial so that it can be looked up with any pay way; one without a form field gives
 * undefined.
 */
const amountFields: Partial<Record<PayWay, keyof TopUp>> = topUpFields;
const accountFields: Partial<Record<PayWay, keyof TopUp>> = topUpAccountFields;

/** `total` has the bonus in it. */
const sumsOf = (bill: Bill) => {
  const paysum = amountPaid(bill);
  // The bonus is what the total has beyond the payments: 220 - 200 = 20.
  return { paysum, givesum: minus(bill.total, paysum) };
};

export const topUpAnswers = [
  answer(
    topUpOps.list,
    moneyBillList<TopUpRow>(
      topUpKind,
      (set, bill) => {
        const names = billNames(set, bill);
        return {
          dwid: bill.partnerId,
          dwname: names.partner,
          deliver: bill.staffId,
          sellername: names.staff,
          ...sumsOf(bill),
        };
      },
      { search: ['dwname'], amounts: ['paysum', 'givesum'] },
    ),
  ),
  answer(
    topUpOps.load,
    loadMoneyBill<TopUp>(topUpKind, (set, bill) => {
      const names = billNames(set, bill);
      return {
        ...paymentFields(set, bill),
        shopid: bill.shopId,
        dwid: bill.partnerId,
        show_dwid: names.partner,
        deliver: bill.staffId,
        show_deliver: names.staff,
        remark: bill.remark,
        ...sumsOf(bill),
      };
    }),
  ),
  answer(
    topUpOps.save,
    saveMoneyBill<TopUp>(topUpKind, {}, (form, { set, session }) => {
      const own = set.table(staff).get(session.login.staffId);
      // A form without a shop books the top-up in the shop of the signed-in staff member.
      const shopId = set.table(shops).get(String(form.shopid || own.depid)).id;
      const payments = payWays.flatMap((way) => {
        const [field, accountField] = [amountFields[way], accountFields[way]];
        // Rounding is checked for each way separately, before anything is summed.
        const paid = checkCents(readFigure(field && form[field]));
        const accountId = accountField && (form[accountField] as Id | undefined);
        // Ways with nothing entered leave no payment behind, so the bill holds just the ways that
        // were used.
        return paid === '0' ? [] : payment(set, shopId, way, paid, accountId);
      });
      // Needs no check of its decimals: it has to equal the sum of payments that were checked
      // already.
      const paysum = readFigure(form.paysum);
      const givesum = checkCents(readFigure(form.givesum));
      // The bonus may be 0, the paid amount may not.
      if (Number(paysum) <= 0 || Number(givesum) < 0) {
        throw new Refusal(['储值金额须大于0', 'The top-up amount must be above 0.']);
      }
      // Both sides are decimal strings. Payments of 150 and 50 give 200 and match a paysum of 200;
      // 140 and 50 give 190 and are refused.
      if (sumRows(payments, 'amount') !== paysum) {
        throw new Refusal(['各付款方式合计须等于储值金额', 'The payments must add up to the top-up amount.']);
      }
      // The bonus goes into the total but not into the payments, so no account receives it. sumsOf
      // relies on exactly this difference.
      return {
        partnerId: set.table(partners).get(form.dwid).id,
        staffId: set.table(staff).get(form.deliver || own.id).id,
        shopId,
        payments,
        total: sumOf([paysum, givesum]),
        remark: form.remark ?? '',
      };
    }),
  ),
  answer(topUpOps.disable, disableBill(topUpKind, permissionMap.basicMessage.customer.disableTopUp)),
];
