/*
 * Tests against a local service that a choice of export columns is checked, saved in its order and
 * reset, and that the PDF download depends on the session.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { exportOps, GENERATE_PDF_PATH } from '@client/contract/exports';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../local-server/testing';
import { ExportColumnsStore } from './ExportColumnsStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  startTestSession(service);
});
afterAll(() => service.stop());

async function loaded() {
  const store = new ExportColumnsStore('1423');
  await store.load();
  return store;
}

/**
 * Keeps the order of `columns`, so comparing the result checks the sorting as well as the choice.
 */
const chosenOf = ({ columns = [] }: ExportColumnsStore) =>
  columns.filter(({ haveSet }) => haveSet).map(({ field }) => field);

test('an empty choice is refused, a saved one keeps its order, and a reset restores the default', async () => {
  const alert = jest.spyOn(alertHelper, 'alert');
  const store = await loaded();
  const all = chosenOf(store);
  // Switches off all chosen columns. The empty choice is then refused before a request is sent.
  for (const field of all) store.toggle(field);
  expect(await store.save()).toBe(false);
  expect(alert).toHaveBeenCalledWith('Please choose at least one column');
  expect(service.callsOf(exportOps.setColumns)).toEqual([]);

  store.toggle('mat_code');
  store.toggle('num');
  store.sort([...all].reverse());
  // Fails one call: the first save is refused, and the second sends the same choice with success.
  service.fail(exportOps.setColumns, { code: -1, msg: 'Refused' });
  expect(await store.save()).toBe(false);
  expect(await store.save()).toBe(true);
  // Read through a new store, so the order comes from the service and not from memory.
  expect(chosenOf(await loaded())).toEqual(['num', 'mat_code']);

  expect(await store.resetExportColumns()).toBe(true);
  expect(chosenOf(store)).toEqual(all);
});

test('the direct download is a PDF for a valid session and an HTTP error otherwise', async () => {
  // The session id comes last, so that a valid or an ended one can be appended.
  const url = `${service.origin}/vek1/${GENERATE_PDF_PATH}?target=1423&dwid=2002&sessionid=`;
  expect(await (await fetch(url + service.login().sessionId)).text()).toMatch(/^%PDF.*NotoSansSC/s);
  expect((await fetch(`${url}ended`)).ok).toBe(false);
});
