/*
 * Checks both statement stores against a local test service, with printing, usage messages and
 * alerts replaced by mocks. `form` builds a store that is ready for use, and the tests then look
 * at its rows, its request parameters or the PDF data it returns. What a form remembers is checked
 * by building a second form after the first. Service, mock calls and stored values are reset
 * before each test, while the session is started once and shared.
 */
import '@/app/start-up/catalogues';
import { settings } from '@client/base/config/settings';
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { TimeRangeValue } from '@client/base/date/periods';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { documentOps } from '@client/contract/documents';
import { paramOps } from '@client/contract/params';
import { PrintType } from '@client/contract/printTypes';
import { files } from '@client/platform/files/simulator';
import { keyValueStore } from '@client/platform/key-value/simulator';
import { decode } from 'fast-png';
import { runInAction } from 'mobx';
import type { InjectionToken } from 'tsyringe';
import { PrintSvc } from '@/core/print/PrintSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { StatementsStore } from './StatementsStore';
import { StatementsStoreClassic } from './StatementsStoreClassic';
import { StatementsType } from './StatementsType';
import { statementRange } from './statementRanges';

const {
  StatementsTypeCustomer: customer,
  StatementsTypeProvider: provider,
  StatementsTypeExport: exported,
} = StatementsType;
const BY_DETAIL = { key: 'goods', target: 14494, title: 'Goods' };

let service: TestService;
const print = jest.spyOn(PrintSvc.prototype, 'printBill').mockReturnValue();
const track = jest.spyOn(BuryingPointSvc.prototype, 'sendBuyingPointMessage').mockReturnValue();
const alert = jest.spyOn(alertHelper, 'alert').mockReturnValue();

beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
}, 60_000);
afterAll(() => service.stop());
beforeEach(async () => {
  service.reset();
  // Clears the recorded calls but keeps the mocked return values, so `print.mock.calls[0]` is the
  // first print of the current test.
  jest.clearAllMocks();
  // Without this, a template or type remembered in one test would preset the forms of the next.
  await keyValueStore.clear();
});

async function form<Store extends StatementsStore>(
  Class: InjectionToken<Store>,
  statementsType: StatementsType,
  id = '2002',
) {
  // The fields are assigned before `setup`, which reads `id` and `statementsType` to decide on the
  // rows. Awaiting it also waits for the remembered choices.
  const store = Object.assign(container.resolve(Class), { id, statementsType, title: 'Ann' });
  await store.setup();
  return store;
}

/**
 * Gives one list of row keys per section, without the hidden rows.
 */
const shownRows = (store: StatementsStore) =>
  store.sections.map(({ data }) => data.filter(({ hidden }) => !hidden).map(({ key }) => key));

test('the export form needs a template, remembers it and sends its parameters in order', async () => {
  const store = await form(StatementsStore, exported);
  expect(store.canSave).toBe(false);
  store.chooseTemplate(BY_DETAIL);
  expect(store.canSave).toBe(true);
  // The order is checked as well as the names. `target` keeps the place of its row, because
  // spreading an object and then setting the same key changes the value but not the position.
  expect(Object.keys(store.getPdfParam()).join()).toBe(
    'prodate1,prodate2,shopid,target,excelTitle,exportPdf,byShop,clientid,sessionid',
  );

  const pdf = await store.onExportStatementsbillPDF();
  const today = dateUtil.currentDate();
  expect(pdf).toMatchObject({
    path: 'file:///documents/statements.pdf',
    title: 'Ann (by item)',
    fileTitle: `${today}_${today} Ann (by item)`,
    text: `Start date: ${today}\nEnd date: ${today}`,
  });
  expect(Buffer.from(await files.read(pdf.path!)).toString('latin1', 0, 5)).toBe('%PDF-');
  const save = (uri: string) => files.saveAs(uri, 'Ann.pdf');
  const other = await files.write('other.pdf', new Uint8Array([1]));
  // The third save repeats the first source and gets the first name again, while a different file
  // under the same name gets "(2)".
  expect([await save(pdf.path!), await save(other), await save(pdf.path!)]).toEqual([
    '/documents/Ann.pdf',
    '/documents/Ann (2).pdf',
    '/documents/Ann.pdf',
  ]);
  // The download URL contains the session id, so this makes sure that none of the returned fields
  // carries it.
  expect(JSON.stringify(pdf)).not.toContain(container.resolve(UserStore).user?.sessionid);
  expect(track).toHaveBeenCalledWith({ key: 'provider-statement' });

  // A second form shows the template without any choice, which proves that it was stored and
  // restored.
  expect((await form(StatementsStore, exported)).rowsMap.get('target')).toMatchObject({
    value: 'By item/Goods',
    _key: 'goods',
  });
});

test('the card of a shop without a logo has the product logo, which the service provides', async () => {
  // Points the documents server at the test service, so that the logo can really be downloaded
  // below. It can be restored once the export has returned, because `img` is a finished URL by
  // then.
  const servers = jest.replaceProperty(settings.servers.test, 'own', { documents: service.origin });
  const store = await form(StatementsStore, exported);
  store.chooseTemplate(BY_DETAIL);
  const { img } = await store.onExportStatementsbillPDF();
  servers.restore();
  const logo = await files.read(await files.download(img!, 'logo.png'));
  expect(decode(logo)).toMatchObject({ width: 200, height: 200 });
});

// The last two cases use the plain store. A provider form there has no `target` row, so no target
// is sent although the print type is by detail. The export form has 0 selected, which is its file
// format, and still prints by detail because the template's target 14494 decides.
test.each([
  [StatementsStoreClassic, customer, 0, PrintType.accountCheckByBill, 14493],
  [StatementsStoreClassic, customer, 1, PrintType.accountCheckByDetail, 14494],
  [StatementsStoreClassic, provider, 0, PrintType.proAccountCheckByBill, 14493],
  [StatementsStoreClassic, provider, 1, PrintType.proAccountCheckByDetail, 14494],
  [StatementsStore, provider, 1, PrintType.proAccountCheckByDetail, undefined],
  [StatementsStore, exported, 0, PrintType.accountCheckByDetail, 14494],
])('prints case %# with its print type and target', async (Class, type, selected, printType, target) => {
  const store = await form<StatementsStore>(Class, type);
  store.selectType(selected);
  store.chooseTemplate(BY_DETAIL);
  store.onPrint();
  expect(print.mock.calls[0]?.[0]).toMatchObject({ printType, param: { clientid: '2002', target } });
});

test('prints the unit that was picked in the form, and no shop in a company with one shop', async () => {
  const userStore = container.resolve(UserStore);
  const dict = userStore.basicDictModel;
  // Leaves one shop in the dictionary while the rows are built. The full dictionary can go back
  // right after `setup`, since the rows are not built again.
  runInAction(() => Object.assign(userStore, { basicDictModel: { ...dict, inv: dict.inv?.slice(0, 1) } }));
  const store = await form(StatementsStoreClassic, provider, '');
  runInAction(() => Object.assign(userStore, { basicDictModel: dict }));
  expect(store.canSave).toBe(false);
  store.updateItemPropsForKey('providerid', { paramValue: '77' });
  store.onPrint();
  const today = dateUtil.currentDate();
  // Strict equality matters here: `shopid` has to be absent, and a key holding undefined would
  // fail.
  expect(print.mock.calls[0]?.[0].param).toStrictEqual({
    clientid: '77',
    prodate1: today,
    prodate2: today,
    target: 14493,
  });
});

test('refuses a start after the end, and accepts one day', async () => {
  const store = await form(StatementsStoreClassic, customer);
  // Each later call passes one date and is compared with the other one in the form. The start
  // 05-04 is after the end 05-03, and the end 05-01 is before the start 05-02, so both are refused
  // and the form still holds 05-02 to 05-03.
  expect(store.setDates({ prodate1: '2020-05-02', prodate2: '2020-05-03' })).toBe(true);
  expect([store.setDates({ prodate1: '2020-05-04' }), store.setDates({ prodate2: '2020-05-01' })]).toEqual([
    false,
    false,
  ]);
  expect(store.setDates({ prodate2: '2020-05-02' })).toBe(true);
  expect(store.getPdfParam()).toMatchObject({ prodate1: '2020-05-02', prodate2: '2020-05-02' });
});

test('picture and style show only by detail, and the type is remembered only with a PDF', async () => {
  const store = await form(StatementsStoreClassic, customer);
  expect(shownRows(store)).toEqual([['prodate1', 'prodate2', 'shopid'], ['type']]);
  store.selectType(1);
  expect(shownRows(store)[1]).toEqual(['type', 'image', 'display']);

  // The PDF itself downloads, but the request for the share link fails. That rejects the whole
  // call before the type is stored, so the next form still starts with 0.
  service.fail(documentOps.sharePdf, { code: -1, msg: 'Busy' });
  await expect(store.onShowStatementsbill()).rejects.toThrow();
  expect((await form(StatementsStoreClassic, customer)).selectedType).toBe(0);
  await store.onShowStatementsbill();
  expect(shownRows(await form(StatementsStoreClassic, customer))[1]).toEqual(['type', 'image', 'display']);
});

test('a style that cannot be saved is taken back, and a saved one presets the next form', async () => {
  const store = await form(StatementsStoreClassic, customer);
  await store.updateShowStyle(1);
  service.fail(paramOps.save, { code: -1, msg: 'No right' });
  const saving = store.updateShowStyle(2);
  // Read before the save is awaited, to show that the new style appears at once. After the failure
  // the row returns to 1, the last value that was saved.
  expect(store.selectShowStyle).toBe(2);
  await saving;
  expect(store.rowsMap.get('display')).toMatchObject({ value: 'Style', paramValue: '1' });
  expect(alert).toHaveBeenCalledWith(expect.objectContaining({ message: 'No right' }));
  expect((await form(StatementsStoreClassic, customer)).selectShowStyle).toBe(1);
});

test.each([
  [TimeRangeValue.LAST_7_DAYS, 7],
  [TimeRangeValue.LAST_15_DAYS, 16],
  [TimeRangeValue.LAST_30_DAYS, 30],
])('the quick range %i covers %i days', (value, days) => {
  const { start, end } = statementRange(value);
  // The difference leaves out one end of the range, so 1 is added: from the 1st to the 7th the
  // difference is 6, which makes 7 days.
  expect(dateUtil.daysDiff(start, end) + 1).toBe(days);
});
