/*
 * Runs the customer and provider forms against a local test service whose save answers get lost,
 * and checks which rows the next save leaves in its partners table. One service is started for the
 * whole run, and each test opens a new form through `openNew`. Each then makes the first save
 * fail, calls `reset` so that answers arrive again, and saves once more. The paths exercised are
 * those of `NewPartners`: find the stored partner, change it, move on to the next one, or send
 * nothing.
 */
import { clearGlobalData, container, type StoreClass } from '@client/base/container/storeContainer';
import { customerOps } from '@client/contract/customers';
import { providerOps } from '@client/contract/providers';
import { PartnerKind } from '@client/contract/values';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { newPartner, partners } from '../../../../local-server/seed/partners';
import { TestService } from '../../../../local-server/testing';
import { CustomerEditStore } from '../customer-edit/CustomerEditStore';
import { ProviderEditStore } from '../provider-edit/ProviderEditStore';
import type { PartnerEditStore } from './PartnerEditStore';
import { fillForm } from './testForms';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/**
 * Opens the form with the name Zoe and the phone number 7700900. `stored` reads the table anew at
 * each call and skips the rows counted before the form was opened, so it relies on new rows being
 * appended.
 */
async function openNew(Store: StoreClass<PartnerEditStore>) {
  const set = await startLoadedTestSession(service);
  const earlier = set.table(partners).all().length;
  const store = container.resolve(Store);
  await store.open({ name: 'Zoe' });
  fillForm(store, { phone: '7700900' });
  const stored = () =>
    set
      .table(partners)
      .all()
      .slice(earlier)
      .map(({ name, phone, rem }) => [name, phone, rem]);
  return { set, store, stored };
}

test.each<[string, StoreClass<PartnerEditStore>, { id: string }]>([
  ['customer', CustomerEditStore as unknown as StoreClass<PartnerEditStore>, customerOps.save],
  ['provider', ProviderEditStore as unknown as StoreClass<PartnerEditStore>, providerOps.save],
])('a new %s whose save got no response is changed by the next save', async (_, Store, operation) => {
  const { store, stored } = await openNew(Store);
  // The loss lasts until `reset`, so the second save fails as well. The phone number 7700900 still
  // matches then, which makes Zoe Hill the same partner as Zoe and leaves one row instead of two.
  service.loseAnswer(operation, Number.POSITIVE_INFINITY);
  await expect(store.save()).rejects.toThrow();
  fillForm(store, { nameshort: 'Zoe Hill', rem: 'Late' });
  await expect(store.save()).rejects.toThrow();
  service.reset();
  await store.save();
  expect(stored()).toEqual([['Zoe Hill', '7700900', 'Late']]);
});

test('the form keeps only what was typed over a stored customer, and asks to check it', async () => {
  const { store, stored } = await openNew(CustomerEditStore as unknown as StoreClass<PartnerEditStore>);
  fillForm(store, { nameshort: 'Ida', phone: '', rem: 'Late', addr: '1 Mill Road' });
  service.loseAnswer(customerOps.save, Number.POSITIVE_INFINITY);
  await expect(store.save()).rejects.toThrow();
  service.reset();
  // Ida and Yan both have a blank phone number, which doesn't count as a match, so Yan is the next
  // customer. The name and address were typed after the lost save and stay; "Late" was not, so it
  // is emptied, and the save rejects because the form has changed.
  fillForm(store, { nameshort: 'Yan', addr: '2 Bay Road' });
  await expect(store.save()).rejects.toThrow(/Ida is already saved/);
  expect(['nameshort', 'rem', 'addr'].map((key) => store.rowsMap.get(key)?.value)).toEqual([
    'Yan',
    '',
    '2 Bay Road',
  ]);

  // The emptied form takes nothing away from the stored customer.
  fillForm(store, { nameshort: 'Ida', phone: '7700902' });
  await store.save();
  expect(stored()).toEqual([['Ida', '7700902', 'Late']]);
});

test('a stored customer that has not been changed since is not sent again, for which the user may lack the right', async () => {
  const { set, store } = await openNew(CustomerEditStore as unknown as StoreClass<PartnerEditStore>);
  fillForm(store, { nameshort: 'Max', addr: '1 Mill Road' });
  service.loseAnswer(customerOps.save, Number.POSITIVE_INFINITY);
  await expect(store.save()).rejects.toThrow();
  service.reset();
  // Nothing was typed since, so the result is built from the id of the row that was found, here
  // the last in the table.
  expect(await store.save()).toMatchObject({ val: set.table(partners).all().at(-1)!.id });
  expect(service.callsOf(customerOps.save)).toEqual([]);
});

test('a customer of that name whom a colleague has added stays as he is', async () => {
  const { set, store, stored } = await openNew(CustomerEditStore as unknown as StoreClass<PartnerEditStore>);
  service.fail(customerOps.save, 'disconnect', Number.POSITIVE_INFINITY);
  await expect(store.save()).rejects.toThrow();
  service.reset();
  // The row goes straight into the service's table, as from another device. Its phone number 1
  // differs from 7700900, so it isn't taken for the customer whose save failed.
  set.table(partners).add({ ...newPartner(set, PartnerKind.customer), name: 'Zoe', phone: '1' });
  await expect(store.save()).rejects.toThrow();
  expect(stored()).toEqual([['Zoe', '1', '']]);
});
