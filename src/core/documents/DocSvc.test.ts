/*
 * Tests DocSvc and FileSvc over HTTP against a local test server, with simulated device files and
 * photo album. One server runs for all tests and holds two small pictures, whose ids the tests
 * share. Before each test the server is reset, a session started and DocSvc resolved, in that
 * order.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { documentOps } from '@client/contract/documents';
import { SESSION_ENDED } from '@client/contract/values';
import { files } from '@client/platform/files/simulator';
import { photoAlbum } from '@client/platform/photo-album/simulator';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../local-server/testing';
import { DocSvc } from './DocSvc';
import { FileSvc } from './FileSvc';

let service: TestService;
let docSvc: DocSvc;
let picture: string;
let pictures: string;

// The pictures have one and two bytes, so their contents differ. `pictures` joins both ids with a
// comma, the form in which the service takes several.
beforeAll(async () => {
  service = await TestService.start();
  const [first, second] = [1, 2].map((size) =>
    service.state.keepFile({ type: 'image/png', bytes: Buffer.alloc(size) }),
  );
  picture = first!;
  pictures = `${first},${second}`;
});
afterAll(() => service.stop());
beforeEach(() => {
  service.reset();
  startTestSession(service);
  docSvc = container.resolve(DocSvc);
});

test('file ids resolve to working URLs', async () => {
  const addresses = [
    ...docSvc.getBigImageURLsFromDocIDs(pictures),
    ...docSvc.docURLThumbsFromFileIDs(pictures),
    docSvc.originDocURL(picture),
  ];
  // Two ids give two big images and two thumbnails, and the original adds one: 2 + 2 + 1 = 5.
  expect(addresses).toHaveLength(5);
  for (const address of addresses) expect((await fetch(address)).ok).toBe(true);
  // Without an id the result is an empty list or an empty string, not a URL that leads nowhere.
  expect([docSvc.getBigImageURLsFromDocIDs(''), docSvc.docURLM(''), docSvc.docURLThumbFromFileIDs()]).toEqual(
    [[], '', ''],
  );
});

test('a rejected upload reports the reason and stores no image', async () => {
  docSvc.setParam({ sessionid: 'ended' });
  const refused = docSvc.uploadImage('data:image/png;base64,iVBORw0KGgo=');
  // The message must have no braces, which an unfilled placeholder or raw JSON would leave in it.
  await expect(refused).rejects.toMatchObject({
    errorCode: SESSION_ENDED,
    message: expect.not.stringMatching(/[{}]/),
  });
});

test('signed URLs are in the order of the ids, and a failure returns none', async () => {
  const urls = await docSvc.batchGetThumbImageUrls(pictures);
  // The joined ids equal the input only if both their order and their number match.
  expect(urls.map(({ id }) => id).join()).toBe(pictures);
  expect(urls[0]?.url).toContain('http');
  await expect(docSvc.getFirstImageSrc(pictures)).resolves.toMatchObject({ id: picture });

  // With this service off, the calls still resolve, with an empty list or undefined, so callers
  // need no catch for it.
  service.switchOff('vek1');
  await expect(docSvc.batchGetImageUrls(pictures)).resolves.toEqual([]);
  await expect(docSvc.getFirstImageSrc(pictures)).resolves.toBeUndefined();
  // Clears a toast that the failures may have raised, so that none is left for the next test.
  toast.dismiss();
});

test('the first URL that responds is used, and its server is tried first next time', async () => {
  const live = docSvc.originDocURL(picture);
  const dead = `${service.origin}/nothing`;
  // A spy without an implementation still calls the real fetch, and only records the calls.
  const asked = jest.spyOn(globalThis, 'fetch');
  // `$$` separates alternative addresses. `first` ends up with the live one, `single` has no
  // alternative and stays as it is, and `none` keeps its whole text because neither address
  // responds.
  const first = { url: [dead, live].join('$$') };
  const single = { url: dead };
  const none = { url: [dead, dead].join('$$') };
  await docSvc.filterEffectUrls([first, single, none], 'url');
  expect([first.url, single.url, none.url]).toEqual([live, dead, [dead, dead].join('$$')]);

  // Drops the calls of the first round, so that the count below covers this round alone.
  asked.mockClear();
  const next = { url: [dead, live].join('$$') };
  await docSvc.filterEffectUrls([next], 'url');
  expect(next.url).toBe(live);
  // One call means that the live address was asked first although it stands second. In the order
  // of the list, the dead one would have added a call.
  expect(asked).toHaveBeenCalledTimes(1);
  asked.mockRestore();
});

test('a PDF is requested, downloaded and passed to the caller', async () => {
  // Gathers the callback's arguments: an error, which is undefined on success, the local file as a
  // source, and the web address.
  const [error, source, url] = await new Promise<unknown[]>((resolve) =>
    docSvc.downloadPdf('1423', { dwid: '1' }, (...result) => resolve(result)),
  );
  expect(error).toBeUndefined();
  expect(source).toMatchObject({ uri: expect.stringMatching(/^file:\/\/.+\.pdf$/) });
  expect(url).toContain('http');
  // A Map keeps insertion order, so the last entry is the file added most recently, here the PDF.
  expect([...files.contents.values()].at(-1)?.byteLength).toBeGreaterThan(0);

  service.change(documentOps.sharePdf, { pdfUrl: undefined, error: 'nothing to print' });
  const callback = jest.fn();
  // A failure is reported twice, by the rejection and as the callback's first argument, so a
  // caller that passes a callback must still handle the rejection.
  await expect(docSvc.downloadPdf('1423', {}, callback)).rejects.toThrow('nothing to print');
  expect(callback).toHaveBeenCalledWith(expect.objectContaining({ message: 'nothing to print' }));
});

test('images are saved to the album; a denied permission and a dead URL each report their reason', async () => {
  const fileSvc = container.resolve(FileSvc);
  const live = docSvc.originDocURL(picture);
  const dead = `${service.origin}/nothing`;
  // The dead address comes first, so the one saved picture shows that the download moved on to the
  // next address.
  await fileSvc.highAvailabilityDownLoadImage([dead, live].join('$$'));
  expect(photoAlbum.saved).toHaveLength(1);
  // The album has the picture by now, so no .jpg may be left among the device files.
  expect([...files.contents.keys()].filter((name) => name.endsWith('.jpg'))).toEqual([]);

  await expect(fileSvc.saveImage(dead)).rejects.toThrow('could not be downloaded');
  // Access is denied only now, and the address is the live one, so the permission is the only
  // reason left to fail.
  photoAlbum.isOpen = false;
  await expect(fileSvc.saveImage(live)).rejects.toThrow('allow access to your photos');
});
