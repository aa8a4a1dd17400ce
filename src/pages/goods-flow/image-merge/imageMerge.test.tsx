/*
 * Checks how pictures are dealt into two columns, and that the merge sheet refuses an empty list
 * and captures only after its images have loaded.
 */
import { viewCaptures } from '@client/platform/view-capture/simulator';
import { CapturedImage } from '@client/ui/image/CapturedImage';
import { act, screen, waitFor } from '@testing-library/react-native';
import { Image } from 'react-native';
import { renderPage } from '@/app/testing/renderPage';
import { dealIntoColumns } from './dealIntoColumns';
import { showMergeImgages } from './showMergeImgages';

// In the first case 1.5 goes left, both 1s go right, and 0.5 goes left, so both columns reach 2
// and the tie gives left. Missing ratios add 0, so the columns stay tied.
test.each([
  [[1.5, 1, 1, 0.5], [1.5, 0.5], 'left'],
  [[2, 1], [2], 'right'],
  [[undefined, undefined], [undefined, undefined], 'left'],
])('ratios %j leave %j in the left column and the QR code on the %s', (ratios, left, shorter) => {
  const columns = dealIntoColumns(ratios.map((ratio) => ({ ratio })));
  expect([columns.left.map(({ ratio }) => ratio), columns.shorter]).toEqual([left, shorter]);
});

test('the sheet needs pictures, and captures only when they and the QR code are drawn', async () => {
  jest.spyOn(Image, 'getSize').mockImplementation(async (_, onSize) => onSize?.(3, 4) as never);
  await renderPage('GoodsList', undefined);
  act(() => showMergeImgages({ images: [] }));
  await screen.findByText('There are no pictures to combine');

  act(() => showMergeImgages({ images: ['7', '8'], qrContent: 'A1' }));
  const save = await screen.findByRole('button', { name: /^Save/ });
  // The last three images are the two pictures and then the code, which the one-column layout
  // renders at the end.
  const [first, second, code] = screen.UNSAFE_getAllByType(CapturedImage).slice(-3);
  for (const picture of [first, second]) await act(async () => picture?.props.onLoad());
  // Two of three images have loaded, so there is no capture to save yet.
  expect(save).toBeDisabled();
  await act(async () => code?.props.onLoad());
  await waitFor(() => expect(save).toBeEnabled());
  expect(viewCaptures.taken).toHaveLength(1);
});
