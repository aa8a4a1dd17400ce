/*
 * Builds the same four answers twice, for what customers owe and for what is due to providers,
 * with other operations, bill kinds, partner kinds and rights. An adjustment is a bill with a
 * partner and a signed total, and it sets no payments. Saving checks the partner, the amount and
 * the debt that the user saw before it hands the bill's fields to `saveMoneyBill`.
 */
import {
  type BalanceAdjustment,
  type BalanceAdjustmentRow,
  dueAdjustOps,
  receivableAdjustOps,
} from '@client/contract/moneyBills';
import { permissionMap } from '@client/contract/permissions';
import { PartnerKind } from '@client/contract/values';
import type { BillKind } from '../../book/Bill';
import { partnerBalances } from '../../book/balances';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { disableBill } from '../../book/forms/billActions';
import { readFigure } from '../../book/forms/readLines';
import { customerAdjustmentKind } from '../../book/kinds/customerAdjustment';
import { providerAdjustmentKind } from '../../book/kinds/providerAdjustment';
import { refuseOutdatedFigure } from '../../book/refuseOutdated';
import { answer } from '../../core/answer';
import { negated } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import type { Right } from '../../core/rights';
import { shops, staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { checkCents, loadMoneyBill, moneyBillList, saveMoneyBill } from './moneyBills';

interface AdjustmentRights {
  add?: Right;
  edit: Right;
  disable: Right;
}

/**
 * `ops` has the type of the provider operations, so those for customers must keep the same shape.
 */
function adjustmentAnswers(
  ops: typeof dueAdjustOps,
  kind: BillKind,
  partnerKind: PartnerKind,
  rights: AdjustmentRights,
) {
  return [
    answer(
      ops.list,
      moneyBillList<BalanceAdjustmentRow>(
        kind,
        (set, bill) => ({
          dwid: bill.partnerId,
          dwname: billNames(set, bill).partner,
          money: bill.total,
        }),
        { search: ['dwname'], amounts: ['money'] },
      ),
    ),
    answer(
      ops.load,
      loadMoneyBill<BalanceAdjustment>(kind, (set, bill) => {
        const { partner, shop } = billNames(set, bill);
        return {
          dwid: bill.partnerId,
          show_dwid: partner,
          invid: bill.shopId,
          show_invid: shop,
          prodate: bill.prodate,
          money: bill.total,
          rem: bill.remark,
        };
      }),
    ),
    answer(
      ops.save,
      saveMoneyBill<BalanceAdjustment>(kind, rights, (form, { set, session }) => {
        const partner = set.table(partners).get(form.dwid);
        // Customers and providers share one table, so an id that exists may still be of the wrong
        // kind for this operation.
        if (partner.dwxzcode !== partnerKind) {
          throw new Refusal(['往来单位类型不符', 'This partner is of the wrong kind.']);
        }
        const money = checkCents(readFigure(form.money));
        // Only zero is refused. A negative amount is valid and adjusts the other way.
        if (money === '0') throw new Refusal(['调整金额不能为0', 'The amount must not be 0.']);
        // The debt is the balance with its sign turned: a balance of -120 is a debt of 120.
        const debt = negated(partnerBalances(bookOf(set))(partner.id));
        // The debt in the form is compared with the present one, so that nobody adjusts on an old
        // figure. In the message the minus goes before the currency sign: ¥-30 becomes -¥30.
        refuseOutdatedFigure(form.seenDebt, debt, ['欠款', 'The amount due'], `¥${debt}`.replace('¥-', '-¥'));
        // The user's own shop is used when the form names none or sends an empty one.
        const ownShop = set.table(staff).get(session.login.staffId).depid;
        return {
          partnerId: partner.id,
          shopId: set.table(shops).get(form.invid || ownShop).id,
          total: money,
          remark: form.rem ?? '',
          ...(form.prodate && { prodate: form.prodate.slice(0, 10) }),
        };
      }),
    ),
    answer(ops.disable, disableBill(kind, rights.disable)),
  ];
}

const { receivableAdjust, dueAdjust } = permissionMap.finance;

/**
 * For customers the right to add also covers editing, while the provider rights are passed on as
 * they are.
 */
export const balanceAdjustmentAnswers = [
  ...adjustmentAnswers(receivableAdjustOps, customerAdjustmentKind, PartnerKind.customer, {
    add: receivableAdjust.add,
    edit: receivableAdjust.add,
    disable: receivableAdjust.disable,
  }),
  ...adjustmentAnswers(dueAdjustOps, providerAdjustmentKind, PartnerKind.provider, dueAdjust),
];
