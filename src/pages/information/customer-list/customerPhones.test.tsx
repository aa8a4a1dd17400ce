/*
 * Checks against a local test service that phone numbers vanish from customer data once the
 * sensitive field 'mobile' is set to '0'. The first test loads five list stores before and after
 * that switch and searches their rows as text. The second renders the customer list with the right
 * already gone and searches the screen.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { screen } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { PackageListStore } from '@/pages/logistics/parcels/PackageListStore';
import { CustomerSelectStore } from '@/pages/pickers/CustomerSelectStore';
import { CustomerBySuperListStore } from '@/pages/statistics/balances/CustomerBySuperListStore';
import { CustomerShopCreditStore } from '@/pages/statistics/balances/CustomerShopCreditStore';
import { CustomerTotalCreditListStore } from '@/pages/statistics/balances/CustomerTotalCreditListStore';
import { TestService } from '../../../../local-server/testing';

/**
 * Matches eleven digits beginning with 1, written together or spaced as 3-4-4. The word boundaries
 * keep it from matching inside a longer digit run, such as a 13-digit number.
 */
const PHONE = /\b1\d\d ?\d{4} ?\d{4}\b/;
const setRight = (val: string) => container.resolve(BizParamsStore).updateSensitiveField('mobile', val);

interface List {
  load(refresh: boolean): Promise<unknown>;
  rows: readonly { originData?: unknown }[];
}

test("no list shows a customer's phone number to a user without the right to see them", async () => {
  const service = await TestService.start();
  await startLoadedTestSession(service);
  const lists: StoreClass<List>[] = [
    CustomerSelectStore,
    CustomerTotalCreditListStore,
    CustomerShopCreditStore,
    CustomerBySuperListStore,
    PackageListStore,
  ];
  const listsWithPhones = async () => {
    const names: string[] = [];
    for (const Store of lists) {
      const store = container.resolve(Store);
      await store.load(true);
      // JSON.stringify drops keys set to undefined, so the raw record is left out and only the
      // row's other fields are searched.
      const shown = store.rows.map((row) => JSON.stringify({ ...row, originData: undefined }));
      if (shown.some((text) => PHONE.test(text))) names.push(Store.name);
    }
    return names;
  };
  // Proves that each list does carry a number at first; otherwise the empty result below would
  // mean nothing.
  expect(await listsWithPhones()).toEqual(lists.map(({ name }) => name));
  setRight('0');
  expect(await listsWithPhones()).toEqual([]);
  await service.stop();
});

test('the cards of the customer list have no phone number without that right', async () => {
  await renderPage('CustomerList', undefined, { beforeOpen: () => setRight('0') });
  await screen.findAllByText('New bill');
  expect(screen.queryAllByText(PHONE)).toEqual([]);
});
