/*
 * Checks which pictures `storePictures` uploads and in which order the ids come back, with a mock
 * that derives each id from its file.
 */
import type { DocSvc } from '@/core/documents/DocSvc';
import { storePictures } from './storePictures';

test('uploads local files on a device and in a browser, but not service URLs', async () => {
  const uploadImage = jest.fn(async (file: string) => `id of ${file}`);
  const files = ['blob:http://localhost/1', '/photos/1.jpg', 'file:///photos/2.jpg'];
  const ids = await storePictures({ uploadImage } as Partial<DocSvc> as DocSvc, [
    'https://service/readFile.do?fileid=1',
    ...files,
    '',
    { fileid: '7' },
  ]);
  // The stored id leads although its picture was passed last. The service URL and the empty string
  // add nothing.
  expect(ids).toEqual(['7', ...files.map((file) => `id of ${file}`)]);
});
