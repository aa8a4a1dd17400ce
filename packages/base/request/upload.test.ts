/*
 * Uploads to a local test service and compares the bytes it stored with those sent. One login
 * before the tests yields the address that they post to. The simulated resizer's call list is
 * shared too: the first test expects it to be empty, so it has to run before the downscaling
 * cases, which reset the list themselves.
 */
import { resizer } from '@client/platform/image-resizer/simulator';
import { TestService } from '../../../local-server/testing';
import { KWError } from './KWError';
import { uploadFile, uploadImage } from './upload';

const MEGABYTE = 1024 * 1024;
const PICTURE = 'data:image/png;base64,iVBORw0KGgo=';

let service: TestService;
let address: string;

beforeAll(async () => {
  service = await TestService.start();
  const { sessionId, extProps } = service.login();
  address = `${extProps.vekUrls![0]}/uploadMultiFile.do?sessionid=${sessionId}`;
});
afterAll(() => service.stop());

const stored = (id: string) => service.state.files.get(id)!.bytes.toString('base64');

it('uploads a file, reports progress and returns the response as text', async () => {
  const uploadProgress = jest.fn();
  const id = await uploadImage<string>(address, PICTURE, { dataType: 'text', uploadProgress });
  expect(stored(id)).toBe('iVBORw0KGgo=');
  // Earlier reports may be partial, so only the last one must have reached the total.
  const [sent, total] = uploadProgress.mock.lastCall!;
  expect(sent).toBe(total);
  expect(resizer.calls).toHaveLength(0);
});

it("sends the caller's form parts instead of the default ones", async () => {
  const formData = [
    { name: 'note', data: '1' },
    { name: 'file', filename: 'goods.zip', data: 'data:application/zip;base64,UEsDBA==' },
  ];
  const id = await uploadFile<string>(address, '', { dataType: 'text', formData });
  expect(stored(id)).toBe('UEsDBA==');
});

// With a limit of 2 MB, 1.5 stops after one pass and 3 needs a second, which gives 1.9. The last
// case ends after three passes and uploads the image although it still has 7 MB.
it.each([
  [[1.5], 1],
  [[3, 1.9], 2],
  [[9, 8, 7], 3],
])('downscales images until they are small enough: %j MB', async (sizes, passes) => {
  resizer.calls.length = 0;
  resizer.results = sizes.map((size, pass) => ({ uri: `${PICTURE}#${pass + 1}`, size: size * MEGABYTE }));
  await uploadImage(address, PICTURE, { dataType: 'text' }, true, { maxWidth: 750 });
  // Each pass must shrink the result of the previous one, not the original picture again.
  expect(resizer.calls.map(({ uri }) => uri)).toEqual(
    [PICTURE, `${PICTURE}#1`, `${PICTURE}#2`].slice(0, passes),
  );
  // The caller's width replaces the default of 1080, while height and quality keep theirs.
  expect(resizer.calls[0]!.options).toEqual({ maxWidth: 750, maxHeight: 1920, quality: 0.8 });
});

it('retries an image once', async () => {
  service.switchOff('vek1');
  const send = jest.spyOn(globalThis, 'fetch');
  const error = await uploadImage(address, PICTURE).catch((failure: KWError) => failure);
  expect(error).toBeInstanceOf(KWError);
  // The address kept in the error must show an asterisk in place of the session id.
  expect((error as KWError).config?.url).toMatch(/sessionid=\*$/);
  expect(send.mock.calls.filter(([url]) => url === address)).toHaveLength(2);
  send.mockRestore();
});
