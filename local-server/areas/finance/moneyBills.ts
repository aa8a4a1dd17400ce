/*
 * Turns a bill kind and a few mapping functions into request handlers. The caller supplies what
 * differs between kinds: `rowOf` and `formOf` translate a stored bill for the client, and `read`
 * translates a form into bill input. Saving goes through the book, which posts a new bill or edits
 * the stored one. The version that comes back belongs in the client's next edit, where it is
 * compared with the stored one.
 */
import type { MoneyBillRow, MoneyBillSubmission } from '@client/contract/moneyBills';
import type { FormLoad, FormSave, SaveResult } from '@client/contract/operation';
import { type Bill, type BillInput, type BillKind } from '../../book/Bill';
import { billNames, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { listedBills } from '../../book/listedBills';
import { refuseOutdated } from '../../book/refuseOutdated';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { amount } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { hiddenFields, type Right, requireRight, seesProviders } from '../../core/rights';
import { listOf } from '../../core/selectRows';

// What the handlers of bills without goods have in common.

/** The list handler. `amounts` are the fields that the kind's right to see amounts guards. */
export const moneyBillList =
  <Row extends MoneyBillRow>(
    kind: BillKind,
    rowOf: (set: AccountSet, bill: Bill) => Omit<Row, keyof MoneyBillRow>,
    { search, amounts }: Record<'search' | 'amounts', readonly (keyof Row & string)[]>,
  ) =>
  (params: object, call: Call) => {
    const rows = listedBills(call, kind).map((bill): Row => {
      const names = billNames(call.set, bill);
      const head: MoneyBillRow = {
        id: bill.id,
        billno: bill.billno,
        prodate: bill.prodate,
        invid: bill.shopId,
        invname: names.shop,
        opname: names.operator,
        rem: bill.remark,
        invalidflag: bill.state,
      };
      // The kind's own fields are spread last, so they would win over a head field of the same
      // name.
      return { ...head, ...rowOf(call.set, bill) } as Row;
    });
    // The same `amounts` are summed and hidden, so a new amount field needs just one entry. For
    // kinds guarded by the purchase price right, the partner is a provider, and its name is hidden
    // as well from those who may not see providers.
    return listOf(rows, params, {
      search: { searchToken: ['billno', ...search] },
      sums: amounts,
      hidden: [
        ...hiddenFields(call, Object.fromEntries(amounts.map((field) => [field, kind.amounts]))),
        ...(kind.amounts === 'purprice' && !seesProviders(call) ? ['dwname'] : []),
      ] as never,
      order: newestFirst,
    });
  };

/** The load handler. */
export const loadMoneyBill =
  <Form extends object>(kind: BillKind, formOf: (set: AccountSet, bill: Bill) => Form) =>
  ({ pk }: FormLoad, { set }: Call) => {
    const bill = bookOf(set).get(pk, kind);
    const { billno, version, state } = bill;
    return {
      pk: bill.id,
      billno,
      version: String(version),
      invalidflag: state,
      ...formOf(set, bill),
    };
  };

/** The save handler. `read` returns what the form has entered. */
export const saveMoneyBill =
  <Form extends object>(
    kind: BillKind,
    rights: { add?: Right; edit?: Right },
    read: (form: Partial<Form>, call: Call, stored?: Bill) => BillInput & { shopId: string },
  ) =>
  (
    { pk, jsonparam }: FormSave<Partial<Form> & MoneyBillSubmission>,
    call: Call,
  ): SaveResult & { version: string } => {
    const book = bookOf(call.set);
    const stored = pk ? book.get(pk, kind) : undefined;
    // Whether a bill is stored, not what the form says, decides which right is needed.
    requireRight(call, stored ? rights.edit : rights.add);
    const { hashkey, version } = jsonparam;
    // Before the checks, which the stored first attempt could make fail.
    book.refuseRepeat(hashkey);
    // Comes before `read`, so an outdated form is refused before its contents are looked at.
    if (stored) refuseOutdated(call.set, stored, version, { mayOverride: true });
    const input = read(jsonparam, call, stored);
    const submission = { operatorId: call.session.login.staffId, hashkey };
    // The hashkey is handed over with the bill, which is what lets refuseRepeat recognise a second
    // attempt.
    const bill = stored ? book.edit(stored.id, input, submission) : book.post(kind, input, submission);
    return { pk: bill.id, val: bill.id, version: String(bill.version) };
  };

/** Refuses an amount with more than two decimals. */
export function checkCents(value: string): string {
  // Compares strings, so a value passes only if it is already written the way `amount` writes it.
  // 0.001 comes back different and is refused.
  if (amount(value) === value) return value;
  throw new Refusal(['金额最多两位小数', 'An amount has at most two decimals.']);
}
