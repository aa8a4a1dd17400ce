import { container } from '@client/base/container/storeContainer';
import { customerOps } from '@client/contract/customers';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { TestShop } from '../../../../local-server/TestShop';
import { TestService } from '../../../../local-server/testing';
import { SampleClothingLendingFormStore } from './SampleClothingLendingFormStore';

test("the customer's points are shown once after the balance, also when a reload fails", async () => {
  const service = await TestService.start();
  const { ann } = new TestShop(service);
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN, params: { usescore: '1' } });
  const store = container.resolve(SampleClothingLendingFormStore);
  store.setModel(null);
  await store.chooseCustomer({ id: ann, name: 'Ann' });
  const shown = store.partnerItem?.subTitle;
  expect(shown).toMatch(/^Balance: .0 Points: 0$/);
  service.fail(customerOps.balanceAndScore, { code: -1, msg: 'Busy' });
  await store.loadCustomerInfo();
  expect(store.partnerItem?.subTitle).toBe(shown);
  store.draft.cancelTimer();
  await service.stop();
});
