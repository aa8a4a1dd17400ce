/*
 * Runs `saveAs` against a mocked file system, in which the source holds the bytes 1 and 2 and each
 * case decides what the picker returns.
 */
import { Directory } from 'expo-file-system';
import { files } from '.';

jest.mock('expo-file-system', () => ({
  Paths: { document: { uri: '' } },
  Directory: { pickDirectoryAsync: jest.fn() },
  File: class {
    bytes = async () => Uint8Array.of(1, 2);
  },
}));

const pick = jest.mocked(Directory.pickDirectoryAsync);
/**
 * Once decoded, the last colon stands before "Shop/", so cutting there leaves the path that the
 * first case expects. That case also has the provider store the file under another name than the
 * requested one.
 */
const STORAGE =
  'content://com.android.externalstorage.documents/tree/primary%3AShop/document/primary%3AShop%2F';

test.each([
  ['the storage of the device', `${STORAGE}Sales%20(1).pdf`, '.pdf', 'Shop/Sales (1).pdf'],
  ['a provider whose addresses say nothing', 'content://cloud/document/msf%3A1042', '', 'Sales.pdf'],
])('a file is saved to the picked folder, and its place is told: %s', async (_, uri, extension, place) => {
  const write = jest.fn();
  const createFile = jest.fn(() => ({ uri, extension, write }));
  pick.mockResolvedValue({ createFile } as never);
  await expect(files.saveAs('file:///1.pdf', 'Sales.pdf', 'application/pdf')).resolves.toBe(place);
  expect(createFile).toHaveBeenCalledWith('Sales.pdf', 'application/pdf');
  expect(write).toHaveBeenCalledWith(Uint8Array.of(1, 2));
});

test('a user who picks no folder gets no error, but a failure is one', async () => {
  pick.mockRejectedValue({ code: 'ERR_PICKER_CANCELLED' });
  await expect(files.saveAs('file:///1.pdf', 'Sales.pdf')).resolves.toBeUndefined();
  // Without the code for a cancelled picker, the error is passed on to the caller.
  pick.mockRejectedValue(new Error('no activity'));
  await expect(files.saveAs('file:///1.pdf', 'Sales.pdf')).rejects.toThrow('no activity');
});
