import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { sameValue } from '@/billing/items/billFormItem';
import { payments } from '@/billing/testBillSession';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { sampleBillCode } from '../../../../local-server/areas/scanInStorage/sampleBillCode';
import { TestService } from '../../../../local-server/testing';
import { ScanInStorageStore } from './ScanInStorageStore';

let service: TestService;
let store: ScanInStorageStore;

const open = () => store.loadFormDataFormCode(sampleBillCode(service.state));

beforeAll(async () => {
  service = await TestService.start();
});
beforeEach(async () => {
  await startLoadedTestSession(service);
  store = container.resolve(ScanInStorageStore);
  await open();
  store.onClickPayWayFormItem(store.formItems.get('finpay_cash')!);
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

test('a payment in full follows the prices, the selected goods and the freight', () => {
  const [spu] = store.fromData!.details;
  for (const change of [
    () => store.updateSKUPrcieForSPU(spu!.key, '77'),
    () => store.checkSPU(spu!.key),
    () => store.setSpecialGoods([{ id: '901', code: 'freight', name: 'Freight', value: 12.5 }]),
  ]) {
    const { totalsum } = store;
    change();
    expect(store.totalsum).not.toBe(totalsum);
    expect(payments(store.formItems)).toEqual({ cash: Number(store.totalsum) });
  }
});

test('a bill that is opened again starts without its earlier payment', async () => {
  await open();
  expect(payments(store.formItems)).toEqual({});
  store.enterPayment('finpay_card', sameValue('30'));
  expect(payments(store.formItems)).toEqual({ card: 30 });
});
