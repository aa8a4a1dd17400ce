import { container } from '@client/base/container/storeContainer';
import { inventoryOps, type StockTakeBody } from '@client/contract/inventory';
import { testLine } from '@/billing/lines/testLines';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { fInventoryFormStore } from './fInventoryFormStore';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
});
afterAll(() => service.stop());

async function open(id = '') {
  const store = container.resolve(fInventoryFormStore);
  store.setID(id);
  if (id) await store.loadForm();
  else store.setModel(null);
  return store;
}

const shownTotal = (store: fInventoryFormStore) => store.fromItemsMap.get('totalNum')?.value;

test('a count in boxes is saved in pieces, and keeps its unit, codes and zeros in the next save', async () => {
  const form = await open();
  const boxes = { conversionUnit: '7', show_conversionUnit: 'box', conversionCoefficient: '12' };
  await form.setSkus([
    testLine({ sku: '10003_1_1', num: 2, ...boxes, _fromUniCode: 'A1' }),
    testLine({ sku: '10004_1_1', num: 0 }),
  ]);
  expect(shownTotal(form)).toBe(24);
  const { pk } = await form.save();

  const saved = await open(pk);
  expect(saved.skus).toMatchObject([{ num: 2, ...boxes }, { num: '0' }]);
  expect(shownTotal(saved)).toBe(24);
  expect(saved.fromItemsMap.get('deliver')?.value).toBe(form.usertStore.user?.name);
  expect(saved.billHasSameUniCodeSku('A1')).toBe(true);
  expect(saved.getAutoBackEnable().canBack).toBe(true);
  await saved.save();

  const [first, second] = service
    .callsOf(inventoryOps.saveStockTake)
    .map(({ params }) => params['jsonparam'] as StockTakeBody);
  expect([first, second]).toMatchObject([{ action: 'add' }, { action: 'edit', pk }]);
  const sent = ({ details }: StockTakeBody) =>
    details.map(({ num, unitId, uniCodes }) => [+num, unitId, uniCodes]);
  expect(sent(first!)).toEqual([
    [24, '7', 'A1'],
    [0, undefined, undefined],
  ]);
  expect(sent(second!)).toEqual(sent(first!));
});
