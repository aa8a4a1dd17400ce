/*
 * Sends a file through the real upload path to the local service and reads it back, then repeats
 * the upload with a path that fails.
 */
import { files } from '@client/platform/files/simulator';
import { unzipSync } from 'fflate';
import { withKitSession } from '../testing/kitTestSession';
import { uploadImageInZip } from './formUploads';

const session = withKitSession();

test('a file is uploaded inside an archive, which is removed also after a failure', async () => {
  const content = Uint8Array.of(1, 2, 3);
  files.contents.set('photo.jpeg', content.buffer);
  const [write, remove] = [jest.spyOn(files, 'writeTemporary'), jest.spyOn(files, 'remove')];
  const id = await uploadImageInZip({ filePath: 'file:///documents/photo.jpeg' });
  const stored = await fetch(`${session.service.origin}/vek1/readFile.do?fileid=${id}`);
  expect(write.mock.calls[0]?.[0]).toBe('photo.zip');
  expect(unzipSync(new Uint8Array(await stored.arrayBuffer()))).toEqual({ 'photo.jpeg': content });

  // The rejection must reach the caller, although the upload also shows the failure and cleans up.
  await expect(
    uploadImageInZip({ filePath: 'file:///documents/photo.jpeg', url: '/nothing.do' }),
  ).rejects.toThrow();
  // The spy counts both uploads, so one removal belongs to the success and one to the failure.
  expect(remove).toHaveBeenCalledTimes(2);
});
