/*
 * Checks that the list of sales bills stays in step with later changes. The tests save through the
 * public operations and read the list again, so rows kept from before a change would make them
 * fail.
 */
import { customerOps } from '@client/contract/customers';
import { incomeExpenseOps } from '@client/contract/incomeExpense';
import { saleBillOps } from '@client/contract/saleBills';
import { salesCounters, scarves } from './testSales';

const openCounter = salesCounters();

test('an unpaid sale without a customer is listed as unpaid until it is paid', async () => {
  const { send, sell, loadSale } = await openCounter();
  const { pk } = await sell({ dwid: 0, details: [scarves(2)], finpay_cash: 5 });
  // Flag '0' asks for unpaid bills. Two scarves cost 20, so 5 leaves the bill unpaid and 15 more
  // settles it.
  const isUnpaid = async () =>
    (await send(saleBillOps.list, { jsonparam: { id: pk, flag: '0' } })).dataList!.length > 0;
  expect(await isUnpaid()).toBe(true);
  await sell({ ...(await loadSale(pk)), action: 'edit', cash: 15 });
  expect(await isUnpaid()).toBe(false);
});

test('the bill list and the account flow follow every change of a bill and of its customer', async () => {
  const { send, sell, dwid } = await openCounter();
  // Reads the list and the account flow together, finding the flow by the bill number.
  const shown = async () => {
    const [bill] = (await send(saleBillOps.list, { jsonparam: { dwid } })).dataList!;
    const flow = (await send(incomeExpenseOps.flow, { searchToken: bill!.billno })).dataList!;
    const paid = flow.map(({ dwname, inMoney }) => [dwname, inMoney]);
    return { name: bill!.dwname, num: bill!.totalnum, state: bill!.invalidflag, paid };
  };
  const { pk = '' } = await sell({ details: [scarves(2)], finpay_cash: 20 });
  const { name } = await shown();
  expect(await shown()).toEqual({ name, num: '2', state: '0', paid: [[name, '20']] });

  // Saves the customer alone; the bill and its payment must show the new name without being saved
  // again.
  await send(customerOps.save, { pk: dwid, jsonparam: { nameshort: 'Renamed' } });
  const renamed = { name: 'Renamed', num: '2', state: '0', paid: [['Renamed', '20']] };
  expect(await shown()).toEqual(renamed);

  await sell({ action: 'edit', pk, details: [scarves(3)], finpay_cash: 30 });
  expect(await shown()).toEqual({ ...renamed, num: '3', paid: [['Renamed', '30']] });

  // A disabled bill stays listed with state '1', but its payment leaves the flow.
  await send(saleBillOps.disable, { pk });
  expect(await shown()).toEqual({ ...renamed, num: '3', state: '1', paid: [] });
});
