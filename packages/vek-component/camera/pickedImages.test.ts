/*
 * Checks when `processImages` compresses a batch and which qualities it asks for, using simulated
 * file sizes and resizer results.
 */
import { files } from '@client/platform/files/simulator';
import { resizer } from '@client/platform/image-resizer/simulator';
import { type ImageProcessing, processImages } from './pickedImages';

const MB = 1024 * 1024;
const small = { path: 'small', width: 800, height: 600 };
const wide = { path: 'wide', width: 2000, height: 1000 };

// Both images report the same file size. In the fourth case 8 MB starts at 0.8, and the passes
// give 5, 4 and 3 MB, so the third one meets the limit of 3.5; the last 0.8 belongs to the second
// image.
test.each<[string, ImageProcessing, megabytes: number, resized: number[], qualities: number[]]>([
  ['no limits', {}, 8, [], []],
  ['one over-sized image compresses the batch, once each', { maxWidth: 1080 }, 1, [], [0.9, 0.9]],
  ['files within the limit', { maxSize: 3.5 }, 3.5, [], []],
  ['the quality falls until the file fits', { maxSize: 3.5 }, 8, [5, 4, 3], [0.8, 0.7, 0.6, 0.8]],
  ['ten passes at most', { maxSize: 1 }, 21, Array(10).fill(2), [0.6, 0.5, ...Array(8).fill(0.4), 0.6]],
])('compression: %s', async (_, options, megabytes, resized, qualities) => {
  jest.spyOn(files, 'size').mockResolvedValue(megabytes * MB);
  resizer.calls = [];
  resizer.results = resized.map((size, pass) => ({ uri: `pass ${pass}`, size: size * MB }));

  const [first] = await processImages([wide, small], options);
  expect(resizer.calls.map((call) => call.options.quality)).toEqual(qualities);
  expect(first?.path).toBe(resized.length ? `pass ${resized.length - 1}` : wide.path);
});
