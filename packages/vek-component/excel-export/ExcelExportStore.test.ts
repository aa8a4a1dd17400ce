import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { netRequest } from '@client/base/request/netRequest';
import { send } from '@client/base/request/send';
import { exportOps } from '@client/contract/exports';
import { saleBillOps } from '@client/contract/saleBills';
import { chatApp } from '@client/platform/chat-app/simulator';
import { files } from '@client/platform/files/simulator';
import { strFromU8, unzipSync } from 'fflate';
import { when } from 'mobx';
import { TestService } from '../../../local-server/testing';
import { ExcelExportStore, ExportStatus } from './ExcelExportStore';

const params = { target: '1423', excelTitle: '销售明细', dwid: '2002' };
const REFUSAL = { code: -1, msg: 'No export today' };

let service: TestService;
let store: ExcelExportStore;
const alert = jest.spyOn(alertHelper, 'alert');

beforeAll(async () => {
  service = await TestService.start();
  netRequest.setBaseUrl(`${service.origin}/vek1`);
  netRequest.setCommonParams({ sessionid: service.login().sessionId });
});
afterAll(() => service.stop());
beforeEach(() => {
  service.reset();
  alert.mockClear();
  store = container.resolve(ExcelExportStore);
  store.pollInterval = 20;
});
afterEach(() => store.dispose());

const finished = () => when(() => store.currentStatus === ExportStatus.ExportStatusScucess);

test('a finished job is saved and shared as a workbook of the filtered rows, under a safe name', async () => {
  const confirm = jest.spyOn(alertHelper, 'alertConfirm');
  await store.generateXlsx(params);
  await finished();
  await store.download('../Sales 1/2');
  const name = '_Sales 1_2.xlsx';
  expect(confirm.mock.calls[0]?.[0]).toBe(`Download complete. The file is here: /documents/${name}`);

  const parts = unzipSync(new Uint8Array(files.contents.get(name)!));
  const sheet = strFromU8(parts['xl/worksheets/sheet1.xml']!);
  const { count = 0, sumrow, dataList } = await send(saleBillOps.lineList, { dwid: params.dwid });
  // The title, the column heads and the sums have a row each.
  expect(sheet.match(/<row /g)).toHaveLength(count + 3);
  expect(sheet).toContain(`<v>${Number(sumrow!.mat_money)}</v>`);
  expect(strFromU8(parts['xl/sharedStrings.xml']!)).toContain(dataList![0]!.dw_name);

  await store.share('Sales');
  expect(chatApp.shares.at(-1)?.content.file).toMatchObject({ name: 'Sales.xlsx' });
});

test('a late "running" does not overwrite "finished"', async () => {
  const poll = jest.spyOn(netRequest, 'send');
  const release = service.hold(exportOps.taskStatus, { taskStatus: '1', url: undefined });
  await store.generateXlsx(params);
  await finished();
  release();
  await Promise.all(poll.mock.results.map(({ value }) => value));
  expect(store.currentProgress).toBe('The file is ready');
  expect(store.excelUrl).toMatch(/xlsx$/);
});

test('a failed job is polled on, and a failed poll ends with one alert', async () => {
  service.change(exportOps.taskStatus, { taskStatus: '4', url: undefined }, 3);
  service.fail(exportOps.taskStatus, REFUSAL, 100);
  await store.generateXlsx(params);
  await when(() => store.isInterrupted);
  expect(store.currentStatus).toBe(ExportStatus.ExportStatusFaliue);
  expect(service.callsOf(exportOps.taskStatus).length).toBeGreaterThan(3);
  expect(alert.mock.calls).toEqual([[expect.objectContaining({ message: REFUSAL.msg })]]);
});

test.each([
  ['accepted', params],
  ['refused', { target: 'unknown' }],
])('a dialog closed before its start is %s neither polls nor alerts', async (_, request) => {
  const startQuery = jest.spyOn(store, 'startQuery');
  const starting = store.generateXlsx(request);
  store.dispose();
  await starting;
  expect(startQuery).not.toHaveBeenCalled();
  expect(alert).not.toHaveBeenCalled();
});

test('a failed download says so and keeps the earlier file', async () => {
  const show = jest.spyOn(toast, 'show');
  await store.generateXlsx(params);
  await finished();
  await store.download('kept');
  service.state.exportedFiles.clear();
  await store.download('kept');
  expect(show).toHaveBeenCalledWith('Download failed, please try again');
  expect(files.contents.has('kept.xlsx')).toBe(true);
});
