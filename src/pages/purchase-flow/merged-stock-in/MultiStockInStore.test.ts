import { container } from '@client/base/container/storeContainer';
import { mergedReceiptOps, type StyleToReceive } from '@client/contract/mergedReceipts';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../local-server/testing';
import { MultiStockInStore } from './MultiStockInStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

const style = (id: string, details = [{ detId: `${id}1`, restNum: '5' }]): Partial<StyleToReceive> => ({
  id,
  skus: JSON.stringify([{ styleId: id, restNum: '5', details }]),
});

test('quantities that were entered stay when further pages load', async () => {
  startTestSession(service);
  const store = container.resolve(MultiStockInStore);
  service.change(mergedReceiptOps.list, { dataList: [style('1')] });
  await store.load(true);
  store.changeDetails(store.choice.lines[0]!, [2]);
  service.change(mergedReceiptOps.list, { dataList: [style('1'), style('2')] });
  await store.load(false);
  const quantities = () => store.choice.lines.map((line) => store.choice.quantityOf(line));
  expect(quantities()).toEqual([2, 5]);
});

test('check marks and quantities stay when a colleague has received the first of the orders', async () => {
  startTestSession(service);
  const store = container.resolve(MultiStockInStore);
  const orders = [
    { detId: '1', restNum: '5' },
    { detId: '2', restNum: '4' },
  ];
  service.change(mergedReceiptOps.list, { dataList: [style('1', orders)] });
  await store.load(true);
  store.changeDetails(store.choice.lines[0]!, [0, 3]);
  store.choice.checkAll();
  service.change(mergedReceiptOps.list, { dataList: [style('1', orders.slice(1))] });
  await store.list.reloadShown();
  expect(store.checkedDetails()).toMatchObject([{ detId: '2', num: 3 }]);
});
