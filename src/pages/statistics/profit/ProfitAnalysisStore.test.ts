import { container } from '@client/base/container/storeContainer';
import { profitOps } from '@client/contract/profits';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { AnalysisIndex } from './ProfitAnalysisParams';
import { ProfitAnalysisStore } from './ProfitAnalysisStore';

const { profit, loss } = AnalysisIndex;

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
});
afterAll(() => service.stop());

test.each([
  [profit, ['1200', '-50'], '1150', '1,150', [1, 0]],
  [loss, ['-50', '30'], '-20', '20', [0, 1]],
  [loss, ['-50', '-30'], '-80', '80', [0, 0]],
  [profit, [], '0', '', []],
])('analysis %i of prices with profits %j', async (analysisIndex, profits, profitval, headline, flags) => {
  const dataList = profits.map((value) => ({ groupId: '100', profitval: value }));
  service.change(profitOps.groups, { dataList, sumrow: { profitval } });
  const store = container.resolve(ProfitAnalysisStore);
  store.setRoutePram({ analysisIndex, styleId: '10001' });
  expect(store.profitNum).toBe('');
  await store.load();
  expect(store.profitNum).toBe(headline);
  expect(store.saleSumByProfitList.map(([price]) => price)).toEqual(
    flags.map((priceFlag) => expect.objectContaining({ title: '100', priceFlag })),
  );
});
