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

const style = (id: string): Partial<StyleToReceive> => ({
  id,
  skus: JSON.stringify([{ styleId: id, restNum: '5', details: [{ detId: `${id}1`, restNum: '5' }] }]),
});

test('quantities that were entered stay when the next page loads, and go with a new search', async () => {
  startTestSession(service);
  const store = container.resolve(MultiStockInStore);
  service.change(mergedReceiptOps.list, { dataList: [style('1')] });
  await store.load(true);
  store.changeDetails(store.choice.lines[0]!, [2]);
  service.change(mergedReceiptOps.list, { dataList: [style('1'), style('2')] });
  await store.load(false);
  const quantities = () => store.choice.lines.map((line) => store.choice.quantityOf(line));
  expect(quantities()).toEqual([2, 5]);
  service.change(mergedReceiptOps.list, { dataList: [style('1')] });
  await store.load(true);
  expect(quantities()).toEqual([5]);
});
