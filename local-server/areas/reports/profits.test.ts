import { ProfitGroup, profitOps } from '@client/contract/profits';
import { dayText } from '../../core/times';
import { styles } from '../../seed/goods';
import { postRights, staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { charge, salesCounters, scarves } from '../sales/testSales';

const openCounter = salesCounters();
const today = dayText(Date.now());

/** A new clerk sells 3 scarves at 100 and 2 coats at 50, which cost 60 each. */
async function openProfits() {
  const { send, sell, set, dwid } = await openCounter();
  const { id: _, ...fields } = set.table(staff).get('103');
  const { id: deliver } = set.table(staff).add(fields);
  const coats = { mat_propdres_styleid: '10003' };
  for (const id of ['10001', '10003']) set.table(styles).change(id, { purprice: '60' });
  await sell({
    deliver,
    details: [scarves(3, 100, { stdpricetype: '3' }), scarves(2, 50, coats), charge('901', 1, 10)],
  });
  const period = { prodate1: today, prodate2: today };
  const profits = (groupType: ProfitGroup, more: object = {}) =>
    send(profitOps.groups, { jsonparam: { groupType, deliver, ...period, ...more } });
  const takeBack = (num: number, price: number) => sell({ deliver, details: [scarves(-num, price)] });
  return { send, set, dwid, profits, takeBack };
}

test('charges are profit by customer, clerk and day, but not by goods', async () => {
  const { profits } = await openProfits();
  const withCharges: ProfitGroup[] = [ProfitGroup.customer, ProfitGroup.staff, ProfitGroup.day];
  for (const group of Object.values(ProfitGroup)) {
    expect((await profits(group)).sumrow).toEqual({
      ...{ num: '5', costsum: '300' },
      ...(withCharges.includes(group)
        ? { total: '410', profitval: '110', costProfitRatio: '36.7', saleProfitRatio: '26.8' }
        : { total: '400', profitval: '100', costProfitRatio: '33.3', saleProfitRatio: '25' }),
    });
  }
});

test('styles are split into those that earn money and those that lose some', async () => {
  const { profits } = await openProfits();
  const split = async (lossFlag: string) =>
    (await profits(ProfitGroup.style, { lossFlag })).dataList!.map(({ groupId, profitval }) => [
      groupId,
      profitval,
    ]);
  expect(await split('0')).toEqual([['10001', '120']]);
  expect(await split('1')).toEqual([['10003', '-20']]);
});

test('the ratios of a loss are negative, also where more was returned than sold', async () => {
  const { profits, takeBack } = await openProfits();
  await takeBack(5, 100);
  const { dataList = [] } = await profits(ProfitGroup.style, { lossFlag: '1' });
  expect(
    dataList.map(({ profitval, costProfitRatio, saleProfitRatio }) => [
      profitval,
      costProfitRatio,
      saleProfitRatio,
    ]),
  ).toEqual([
    ['-20', '-16.7', '-20'],
    ['-80', '-66.7', '-40'],
  ]);
});

test('a line counts under its price type, or else under that of its customer', async () => {
  const { profits, set, dwid } = await openProfits();
  set.table(partners).change(dwid, { pricetype: '1' });
  const { dataList = [] } = await profits(ProfitGroup.priceType);
  expect(dataList.map(({ groupname, total }) => [groupname, total])).toEqual([
    ['Key account', '300'],
    ['Retail', '100'],
  ]);
});

test('neither the order nor the filters reveal profits that the user may not see', async () => {
  const { profits, set } = await openProfits();
  set.table(postRights).add({
    ...{ id: '1', trees: {}, params: {}, dataRights: {} },
    columns: { purprice: '0' },
  });
  const { dataList = [], sumrow } = await profits(ProfitGroup.style, {
    lossFlag: '1',
    sortField: 'profitval',
  });
  expect(dataList.map(({ groupId }) => groupId)).toEqual(['10001', '10003']);
  for (const row of [...dataList, sumrow]) {
    for (const field of ['profitval', 'costProfitRatio', 'saleProfitRatio', 'costsum'])
      expect(row).not.toHaveProperty(field);
  }
});
