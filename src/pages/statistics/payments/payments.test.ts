/*
 * Tests the report of daily takings against a service whose answer is replaced by one fixed day.
 * `openTakings` sets that answer, sorts, loads and returns the visible items of row and totals as
 * "title value" texts. The service is shared, and the first test reads the first recorded call, so
 * it has to stay the first to load takings.
 */
import { container } from '@client/base/container/storeContainer';
import { saleSumOps } from '@client/contract/saleSums';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { SaleSumByMoneyStore } from './SaleSumByMoneyStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
});
afterAll(() => service.stop());

const day = {
  ...{ prodate: '2026-05-01', cash: '300', card: '0', remit: '0.00', mobilepay: '100' },
  ...{ num: '4', totalmoney: '400', actualnum: '4', actualsalesmoney: '400', purinnum: '1', purinsum: '50' },
};

/** In another order than the fields of a day. */
const sums = { mobilepay: '', card: '' };

async function openTakings() {
  // `sums` is spread first, so `mobilepay` and `card` keep the first two places while `day`
  // replaces their empty values. The keys then run mobilepay, card, prodate, cash, remit, num.
  service.change(saleSumOps.takings, { dataList: [day], sumrow: { ...sums, ...day } });
  const store = container.resolve(SaleSumByMoneyStore);
  // The key is the service's name for the column, not the field name `mobilepay`.
  store.onSortItemClick({ key: 'mobile_pay' });
  await store.load(true);
  const shown = (items: readonly { title?: string; titleValue?: unknown; hide?: boolean }[] = []) =>
    items.filter(({ hide }) => !hide).map(({ title, titleValue }) => `${title} ${titleValue}`);
  return { row: shown(store.rows[0]!.contentItems), sums: shown(store.bottomItems) };
}

test('a day lists the payment methods that were used, and the sums all, in the order of the response', async () => {
  const { row, sums } = await openTakings();
  // The card with '0' is left out, while the bank transfer with '0.00' stays and shows ¥0.
  expect(row).toEqual([
    ...['Date 2026-05-01', 'Cash ¥300', 'Bank transfer ¥0', 'Scan payment ¥100', 'Sales quantity 4'],
    ...[
      'Sales amount ¥400',
      'Net quantity 4',
      'Net sales ¥400',
      'Purchase quantity 1',
      'Purchase amount ¥50',
    ],
  ]);
  // Four methods in the order of the keys, then the first of the figures. Here the card's '0' is
  // shown, unlike in the row.
  expect(sums.slice(0, 5)).toEqual([
    ...['Scan payment ¥100', 'Card ¥0', 'Cash ¥300', 'Bank transfer ¥0', 'Sales quantity 4'],
  ]);
  expect(service.callsOf(saleSumOps.takings)[0]!.params).toMatchObject({
    ...{ sortField: 'mobile_pay', groupByType: '1', jsonparam: { groupByType: '1' } },
  });
});

test('all dates are chosen by sending none', async () => {
  const store = container.resolve(SaleSumByMoneyStore);
  store.setDate('', '');
  await store.load(true);
  // The earlier test has called the service too, so the last call is the one to read.
  expect(service.callsOf(saleSumOps.takings).at(-1)!.params['jsonparam']).toEqual({ groupByType: '1' });
});

test('purchase amounts are masked without the right to see purchase prices', async () => {
  const params = container.resolve(BizParamsStore);
  // Taken before the spy replaces it, so that other fields still get the real answer. As a plain
  // variable it loses its `this`, which `call` gives back.
  const { hasSensitiveFieldsPermission } = params;
  jest
    .spyOn(params, 'hasSensitiveFieldsPermission')
    .mockImplementation((field) =>
      field === 'purprice' ? ({ val: '0' } as never) : hasSensitiveFieldsPermission.call(params, field),
    );
  const { row } = await openTakings();
  expect(row).toEqual(
    expect.arrayContaining(['Purchase amount ***', 'Net sales ¥400', 'Purchase quantity 1']),
  );
});
