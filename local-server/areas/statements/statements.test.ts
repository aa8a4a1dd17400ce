/*
 * Checks what the statements and balance lists of partners show, and what they leave out when a
 * right is missing. One helper makes the printed and the exported form of a statement from the
 * same filter, so that a test can hold both to the same figures, and the lists are asked through
 * their operations. The tests about rights first look with full rights, then add a row to the
 * table of rights, look again and remove the row.
 */
import { customerBalanceOps, providerBalanceOps } from '@client/contract/balances';
import { printOps } from '@client/contract/printing';
import { PrintType } from '@client/contract/printTypes';
import { StatementTarget, statementOps } from '@client/contract/statements';
import { purchaseKind } from '../../book/kinds/purchase';
import type { Call } from '../../core/answer';
import type { Caller } from '../../core/rights';
import { dayText } from '../../core/times';
import { exportTable } from '../../exports/exportTable';
import { postRights } from '../../seed/organisation';
import { documentsByOperation } from '../printing/documents';
import { salesCounters, scarves } from '../sales/testSales';

const openCounter = salesCounters();
const today = dayText(Date.now());

/** The printed and the exported statement, both with the goods. */
async function statementOf(caller: Caller, clientid: string, filter: object = {}) {
  // The operation for customers serves suppliers here too: the first test passes a supplier's id
  // as the client.
  const [, documentsOf] = documentsByOperation.find(([{ id }]) => id === printOps.customerStatement.id)!;
  const printType = String(PrintType.accountCheckByDetail);
  const [printed] = documentsOf(caller, { clientid, printType, ...filter });
  const target = StatementTarget.byDetail;
  return { printed: printed!, file: await exportTable({ target, clientid, ...filter }, caller as Call) };
}

test("a supplier's statement has no amounts or balances for a user who may not see purchase prices", async () => {
  const { owner, set, book, send } = await openCounter();
  // The latest valid purchase gives a supplier and a line whose total must appear in the
  // statement.
  const { partnerId, lines } = book.validBills(purchaseKind).at(-1)!;
  // Gathers the figures that are filled in, so an empty list means that no amount or balance is
  // left. It runs once with the right and once without.
  async function figures() {
    const { printed, file } = await statementOf(owner, partnerId);
    // The quantity is a number as well, but not an amount, and stays visible without the right.
    const isAmount = file.columns.map(({ name, isNumber }) => isNumber && name !== 'Qty');
    const { dataList = [], sumrow } = await send(providerBalanceOps.lines, { dwid: partnerId, pagesize: 0 });
    // The printed rows count without the first row and without the first cell of each. To give an
    // empty list, they must have no cells beyond that first one.
    return {
      printed: [...printed.rows.slice(1), ...printed.sums].flatMap(([, ...amounts]) => amounts),
      exported: [...file.rows, file.sumRow!].flatMap((row) => row.filter((cell, at) => cell && isAmount[at])),
      listed: [...dataList, sumrow!].flatMap(({ due, paid, balance }) =>
        [due, paid, balance].filter(Boolean),
      ),
      goods: JSON.stringify(printed.rows).includes(`x${lines[0]!.num}`),
    };
  }
  const total = lines[0]!.total;
  const seen = await figures();
  expect([seen.printed.includes(total), seen.exported.includes(total)]).toEqual([true, true]);
  // Without this, a list that was empty from the start would pass the check for hidden figures
  // below.
  expect(seen.listed.length).toBeGreaterThan(3);

  const rights = { id: '1', trees: {}, params: {}, dataRights: {}, columns: { purprice: '0' } };
  // Only the rights change between the two looks. The supplier, the bills and the user stay the
  // same.
  set.table(postRights).add(rights);
  expect(await figures()).toEqual({ printed: [], exported: [], listed: [], goods: true });
  set.table(postRights).remove(rights.id);
});

test("a statement of one shop names it, and has the other shops' balance on the same day", async () => {
  const { owner, dwid, sell, send } = await openCounter();
  await sell({ details: [scarves(1, 100)] });
  // Shop 1 is owed 100 and shop 2 is owed 50, so a statement of shop 1 has -50 as the balance
  // elsewhere.
  await sell({ details: [scarves(1, 50)], shopid: '2' });
  const textOf = async (filter: object) => {
    // The filter is spread last, so that a case can replace today's dates by its own.
    const { printed, file } = await statementOf(owner, dwid, { prodate1: today, prodate2: today, ...filter });
    const sums = printed.sums.map((row) => row.join(' '));
    return { printed: [printed.head, sums].flat(), file: file.notes };
  };
  const ofShop = await textOf({ shopid: '1' });
  expect(ofShop.printed.at(-1)).toBe('Balance at other shops -50');
  expect(ofShop.file.at(-1)).toBe('Balance at other shops: -50');
  const period = { prodate1: today, prodate2: today };
  const shared = await send(statementOps.billFlowPage, { dwid, shopid: '1', ...period });
  // This page words the balance as a debt. The pattern allows other characters before the amount,
  // and its end rules out a longer number such as 500.
  expect(shared.data!.val).toMatch(/Debt at other shops\D*50\b/);
  const all = await textOf({});
  expect(JSON.stringify(all)).not.toContain('other shops');
  // The head names the shop in one case and all shops in the other.
  expect(ofShop.printed[0]).not.toBe(all.printed[0]);
  // The sales of today lie after this period, so the other shops have no balance at its end and
  // the note is left out.
  const earlier = await textOf({ shopid: '1', prodate1: '2020-01-01', prodate2: '2020-01-31' });
  expect(JSON.stringify(earlier)).not.toContain('other shops');
});

test("customers' phone numbers are left out of their balances and files without the right to see them", async () => {
  const { set, send } = await openCounter();
  const lists = async () => {
    const { totals, byShop, byParent } = customerBalanceOps;
    // The list by shop carries the phone number in its code field, so that field is checked in
    // place of a phone.
    const phones = [
      ...(await send(totals, { pagesize: 0 })).dataList!.map(({ phone }) => phone),
      ...(await send(byShop, { pagesize: 0 })).dataList!.map(({ code }) => code),
      ...(await send(byParent, { pagesize: 0 })).dataList!.map(({ phone }) => phone),
    ];
    return phones.filter(Boolean).length;
  };
  // The lists must have phone numbers at first, or the later count of 0 would prove nothing.
  expect(await lists()).toBeGreaterThan(3);
  const rights = { id: '1', trees: {}, params: {}, dataRights: {}, columns: { mobile: '0' } };
  set.table(postRights).add(rights);
  expect(await lists()).toBe(0);
  set.table(postRights).remove(rights.id);
});
