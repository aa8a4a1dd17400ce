import { container } from '@client/base/container/storeContainer';
import { saleBillOps } from '@client/contract/saleBills';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { LogisticsApi } from '@/pages/logistics/LogisticsApi';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { TestService } from '../../../../local-server/testing';
import { SaleLogisBillEditStore } from './SaleLogisBillEditStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test('a saved bill gets a logistics company and its number, also in place of one that was registered', async () => {
  const set = await startLoadedTestSession(service);
  const { id, total } = bookOf(set)
    .validBills(saleKind)
    .find(({ extra, payments }) => !extra['logis_billno'] && payments.length)!;
  bookOf(set).mark(id, { waybill: 'OLD1', waybillCompany: '701' });

  const store = container.resolve(SaleLogisBillEditStore);
  await store.load(id);
  const number = store.items.find(({ key }) => key === 'logis_billno')!;
  expect(number.value).toBe('OLD1');
  store.setText(number, 'JN77');
  store.setCompany({ id: '702', nameshort: 'Riverside' });
  service.loseAnswer(saleBillOps.save);
  await store.save();

  const { data } = await container.resolve(LogisticsApi).fetchLogisticsBill({ billId: id });
  expect(data).toMatchObject({ logisBillCode: 'JN77', providerId: '702', billType: '21' });
  expect(bookOf(set).get(id).total).toBe(total);
});
