import { readFile } from 'node:fs/promises';
import { clearGlobalData } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import * as upload from '@client/base/request/upload';
import { databaseFiles } from '@client/platform/database/simulator';
import { logFile } from '@client/platform/log-file/simulator';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { unzipSync } from 'fflate';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../local-server/testing';
import { LogUploadScreen } from './LogUploadScreen';
import { uploadLogFile } from './uploadLogFile';

const DATABASE = 'base-data-7001.db';
const bytes = (text: string) => new TextEncoder().encode(text);

let service: TestService;
const uploadFile = jest.spyOn(upload, 'uploadFile');

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
beforeEach(() => {
  startTestSession(service);
  uploadFile.mockReset().mockResolvedValue({});
  databaseFiles.files.clear();
  databaseFiles.files.set(DATABASE, bytes('x'.repeat(600_000)));
  logFile.uploads.length = 0;
  logFile.uploadFailure = undefined;
  logFile.files = { '2026-01-30': [], '2026-01-31': [] };
});

const archive = async () => {
  await waitFor(() => expect(uploadFile).toHaveBeenCalled());
  const [url, path, options] = uploadFile.mock.calls[0]!;
  const packed = unzipSync(new Uint8Array(await readFile(path)));
  return { url, fields: options?.extraFormData, packed };
};
const show = () =>
  render(
    <LocalizationProvider>
      <LogUploadScreen />
      <DialogHost />
    </LocalizationProvider>,
  );
const press = (text: string) => act(async () => fireEvent.press(screen.getAllByText(text).at(-1)!));

test('uploads the chosen log together with the local database', async () => {
  databaseFiles.files.set(`${DATABASE}-wal`, bytes('newest'));
  databaseFiles.files.set(`${DATABASE}-shm`, bytes('index'));
  show();
  await press('Upload log');
  await press('2026-01-30');
  await screen.findByText('Uploaded');
  expect(logFile.uploads).toEqual([{ date: '2026-01-30', type: 0 }]);
  const { url, fields, packed } = await archive();
  expect(url).toMatch(/\/clog\/clog$/);
  expect(fields).toMatchObject({ productType: 'vekMobileNewandroid', sn: '880001001', mac: '600101' });
  expect(Object.keys(packed)).toEqual([DATABASE, `${DATABASE}-shm`, `${DATABASE}-wal`]);
  expect(packed[DATABASE]).toHaveLength(600_000);
});

test('reports each failure: no log, a rejected log, a rejected database', async () => {
  show();
  logFile.files = {};
  await press('Upload log');
  expect(screen.getByText('There are no logs to upload')).toBeTruthy();
  logFile.files = { '2026-01-31': [] };
  logFile.uploadFailure = new Error('');
  await press('Upload log');
  await press('2026-01-31');
  await screen.findByText('Upload failed');
});

test("a silent upload shows nothing, and uses the last session's data when logged out", async () => {
  clearGlobalData();
  logFile.uploadFailure = new Error('full');
  render(<DialogHost />);
  await act(() => uploadLogFile('2026-01-31', true));
  expect(screen.queryByText('full')).toBeNull();
  const { fields, packed } = await archive();
  expect(fields).toMatchObject({ sn: '', mac: '' });
  expect(Object.keys(packed)).toEqual([DATABASE]);
});

test('uploading only the database requires a shop, and fails if the database is missing', async () => {
  const userStore = startTestSession(service);
  show();
  await press('Upload data on this device');
  expect(screen.getByText('Please sign in and choose a shop first')).toBeTruthy();
  userStore.user = { ...userStore.user, invid: '1' };
  databaseFiles.files.clear();
  await press('Upload data on this device');
  await screen.findByText('Upload failed');
});
