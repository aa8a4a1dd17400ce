/*
 * Runs the picture search, the camera and the album against simulated devices and a sample
 * service, and checks what their callers receive. The simulators are shared objects: a test sets
 * the next photo on them first and then presses the shutter or opens the album.
 */
import { i18n } from '@client/base/i18n/i18n';
import { camera } from '@client/platform/camera/simulator';
import { files } from '@client/platform/files/simulator';
import { imagePicker } from '@client/platform/image-picker/simulator';
import { openAlbum } from '@client/vek-component/camera/openAlbum';
import { openCamera } from '@client/vek-component/camera/openCamera';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { drawPicture } from '../../../local-server/documents/pictureIds';
import { colorCode } from '../../../local-server/seed/dictionaries';
import { styles } from '../../../local-server/seed/goods';

/**
 * The bytes travel inside the URI, so a test can compare what reaches the service with what the
 * camera gave.
 */
const photoOf = (bytes: Buffer) => ({
  uri: `data:image/png;base64,${bytes.toString('base64')}`,
  width: 90,
  height: 120,
});

const pressShutter = async () => fireEvent.press(await screen.findByLabelText(i18n.t('takePhoto')));

// Undoes what an earlier test left on the shared camera. The default photo holds plain text, so it
// can be uploaded but not searched.
beforeEach(() => {
  camera.failure = undefined;
  camera.photo = photoOf(Buffer.from('no picture'));
  jest.spyOn(files, 'size').mockResolvedValue(1000);
});

test('a failed search is reported, and a new photo finds its style, alone or with others', async () => {
  const onGoodsSelect = jest.fn();
  const service = await renderPage('SearchGoodsByPic', {
    scenario: 'sale',
    allowMultiSelect: true,
    onGoodsSelect,
  });
  await pressShutter();
  await screen.findByText(i18n.t('retry'));

  const { id, code, fileid, colorids, sizeids } = service.state.accountSet('7001').table(styles).get('10001');
  // Drawn from the style's own `fileid`, so the search has a picture that belongs to this style.
  camera.photo = photoOf(drawPicture(fileid, colorCode, 120)!);
  fireEvent.press(screen.getByText(i18n.t('_pictureSearch.retake')));
  await pressShutter();
  // The service's first search draws all sample pictures.
  fireEvent.press(await screen.findByText(code, {}, { timeout: 60_000 }));
  expect(onGoodsSelect.mock.lastCall).toMatchObject([
    { isMultiSelect: false, goods: [{ id, colorids, sizeids, __selected: true }] },
  ]);

  fireEvent.press(screen.getByText(i18n.t('_pictureSearch.multiple')));
  // The second press on row 2 clears it again, which leaves rows 1 and 0. The goods are expected
  // in the order of the presses, so the photo's style from row 0 comes second.
  for (const row of [1, 2, 0, 2]) fireEvent.press(screen.getAllByRole('checkbox')[row]!);
  fireEvent.press(screen.getByText('Confirm (2)'));
  expect(onGoodsSelect.mock.lastCall).toMatchObject([{ isMultiSelect: true, goods: [{}, { id }] }]);
  expect(currentRoute().name).toBe('SearchGoodsByPic');
});

test('the camera page returns the uploaded photo and closes', async () => {
  const onGetPic = jest.fn();
  const service = await renderPage('TakePhoto', { onGetPic });
  await pressShutter();
  await waitFor(() => expect(currentRoute().name).not.toBe('TakePhoto'));
  // The brackets open the list of calls, the first call's arguments and the list of images in its
  // first argument.
  const [[[{ fileId }]]] = onGetPic.mock.calls;
  expect(String(service.state.files.get(fileId)?.bytes)).toBe('no picture');
});

test('a failed upload leaves the camera open, and closing it settles its promise', async () => {
  await renderPage('PersonalCenter', undefined);
  camera.photo = { uri: 'file:///missing.jpg', width: 1, height: 1 };
  const onSettled = jest.fn();
  // `void` keeps the promise from `act`, which would otherwise wait for a camera that closes only
  // at the end of the test.
  act(() => void openCamera().then(onSettled));
  await pressShutter();
  // Queries treat each of two stacked modals as hidden by the other.
  fireEvent.press(await screen.findByText(i18n.t('confirm'), { includeHiddenElements: true }));
  expect(screen.queryByText(i18n.t('processingPictures'), { includeHiddenElements: true })).toBeNull();
  // The failure alone settles nothing; closing the camera resolves the promise with an empty list.
  expect(onSettled).not.toHaveBeenCalled();
  fireEvent.press(await screen.findByTestId('modal-close'));
  await waitFor(() => expect(onSettled).toHaveBeenCalledWith([]));
});

test('the album gives one path as a text and several as a list, with their file ids', async () => {
  await renderPage('PersonalCenter', undefined);
  const [a, b] = [photoOf(Buffer.from('a')), photoOf(Buffer.from('b'))];
  const choose = (...photos: (typeof a)[]) => {
    imagePicker.next = photos;
    return act(() => openAlbum({ isMultiple: true }));
  };
  // Choosing nothing uploads nothing, so the first photo below still gets the first file id. The
  // two photos after it get the next two, joined by a comma.
  expect(await choose()).toBeUndefined();
  expect(await choose(a)).toEqual({ path: a.uri, fileIds: '9000000001' });
  expect(await choose(a, b)).toEqual({ path: [a.uri, b.uri], fileIds: '9000000002,9000000003' });
});
