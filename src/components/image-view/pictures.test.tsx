/*
 * Tests the path of goods images from a press through the image browser's parameters to sharing
 * and saving, and the captions with their colours. Navigation, sharing and the download are
 * replaced by spies, so the tests check what these are called with and what reaches the simulated
 * album.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { files } from '@client/platform/files/simulator';
import { photoAlbum } from '@client/platform/photo-album/simulator';
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { colorDocsOf } from '@/components/goods-item-cell/colorDocsOf';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { ShareSvc } from '@/core/share/ShareSvc';
import { exportPictures } from './exportPictures';
import { ImageView } from './ImageView';
import { ExportChoice, mediasOf } from './media';
import { SpuInfo } from './SpuInfo';
import { showImageBrower } from './showImageBrower';

/**
 * Replaces navigation for the whole file, so opening the browser only records the route and its
 * parameters.
 */
const navigate = jest.spyOn(masterNavigator, 'navigate').mockImplementation(() => {});
beforeEach(() => navigate.mockClear());

test('the image browser opens with the images found, and not at all without any', async () => {
  // `getUrls` finds nothing here, and its empty result counts although `urls` has an entry.
  await showImageBrower({ urls: ['a'], getUrls: async () => [] });
  await showImageBrower({});
  expect(navigate).not.toHaveBeenCalled();
  await showImageBrower({ urls: ['a', 'b'], index: 1 });
  expect(navigate).toHaveBeenCalledWith(
    'ImageBrowser',
    expect.objectContaining({ initialIndex: 1, medias: mediasOf(['a', 'b']) }),
  );
});

test('pressing an image opens the large ones at its index, unless it is disabled or outside a screen', () => {
  // Returns the parameters of the latest navigation, or undefined if there was none. An image that
  // can't be opened renders no button, hence the query that may return null.
  const press = (disabled: boolean, navigation?: object) => {
    render(
      <NavigationContext value={navigation as never}>
        <ImageView urls={['a', 'b']} urlsBig={['A', 'B']} index={1} disabled={disabled} />
      </NavigationContext>,
    );
    const button = screen.queryByRole('imagebutton');
    if (button) fireEvent.press(button);
    return navigate.mock.lastCall?.[1];
  };
  // These two must run before the successful press, because `lastCall` would otherwise still hold
  // its parameters.
  expect([press(true, {}), press(false)]).toEqual([undefined, undefined]);
  expect(press(false, {})).toMatchObject({ initialIndex: 1, medias: mediasOf(['A', 'B']) });
});

test.each([
  ['a text', 'signed'],
  ['a list', ['signed', 'other']],
])('an image with %s as its signed URL shows that one and opens it', (_form, docUrls) => {
  render(
    <NavigationContext value={{} as never}>
      <ImageView docUrls={docUrls} />
    </NavigationContext>,
  );
  fireEvent.press(screen.getByRole('imagebutton'));
  // Of the list, only the first entry is opened: without other sources, `ImageView` falls back to
  // that single URL.
  expect(navigate.mock.lastCall?.[1]).toMatchObject({ medias: mediasOf(['signed']) });
});

describe('exporting images', () => {
  const shareImageURLs = jest.spyOn(ShareSvc.prototype, 'shareImageURLs').mockImplementation(() => {});
  // Builds images p0, p1 and so on, and selects those at the given indexes: `medias(3, [2])` gives
  // three images with only p2 selected.
  const medias = (count: number, selected: number[] = []) =>
    mediasOf(Array.from({ length: count }, (_, index) => `p${index}`)).map((media, index) => ({
      ...media,
      selected: selected.includes(index),
    }));
  // The spy is shared by the tests in this group, so without clearing it `calls[0]` could belong
  // to an earlier test.
  beforeEach(() => shareImageURLs.mockClear());

  test('exports the selected images or all, and says so when none is selected', () => {
    const told = jest.spyOn(toast, 'show');
    exportPictures(medias(3), ExportChoice.shareSelected);
    expect(told).toHaveBeenCalledWith('Please select a picture first');
    exportPictures(medias(3, [2]), ExportChoice.shareSelected);
    exportPictures(medias(3, [2]), ExportChoice.shareAll);
    // Two calls from three exports: the first one had nothing selected and ended with the toast.
    expect(shareImageURLs.mock.calls.map(([urls]) => urls)).toEqual([['p2'], ['p0', 'p1', 'p2']]);
  });

  test('shares only the first nine images, after confirmation', () => {
    // Confirms at once, so the sharing that waits for the user's consent runs synchronously.
    const ask = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((_, onConfirm) => onConfirm?.());
    exportPictures(medias(12), ExportChoice.shareAll);
    expect(ask).toHaveBeenCalled();
    expect(shareImageURLs.mock.calls[0]?.[0]).toHaveLength(9);
  });

  test('saves images to the album', async () => {
    jest.spyOn(files, 'download').mockImplementation(async (url) => `file of ${url}`);
    exportPictures(medias(3, [0, 2]), ExportChoice.saveSelected);
    // Lets the pending downloads and saves settle before the album is checked.
    await act(async () => {});
    expect(photoAlbum.saved).toEqual(['file of p0', 'file of p2']);
  });
});

test("a style's colours map to its images, and those of other documents are omitted", () => {
  const colorDocs = { a: { docId: 12, colorId: 1 }, b: { docId: '99', colorId: 2 } };
  // Document 12 is at index 1 of "11,12", and its numeric id matches because ids are compared as
  // strings. Document 99 isn't in the list, so its index is -1 and it is dropped.
  expect(colorDocsOf('11,12', colorDocs)).toEqual([{ docId: 12, colorId: 1, urlIndex: 1 }]);
  expect(colorDocsOf('', colorDocs)).toEqual([]);
});

test('the caption shows the style and the colour of the current image', async () => {
  // Derives the name from the id, so "colour 3" proves that the caption asked for `colorId` 3.
  jest
    .spyOn(ColorSizeDao.prototype, 'getColorItem')
    .mockImplementation(async (sid) => ({ name: `colour ${sid}` }) as never);
  const caption = (spuInfo: object, activeIndex = 0) => (
    <LocalizationProvider>
      <SpuInfo spuInfo={spuInfo} activeIndex={activeIndex} />
    </LocalizationProvider>
  );
  // The colour belongs to the image at index 1, so the first render, at index 0, must show the
  // code without a colour.
  const spuInfo = { spuCode: 'A-1', spuName: '', colorDocs: [{ colorId: 3, urlIndex: 1 }] };
  const { rerender } = render(caption(spuInfo));
  await act(async () => {});
  expect([screen.queryByText('A-1  '), screen.queryByText('colour 3')].map(Boolean)).toEqual([true, false]);
  rerender(caption(spuInfo, 1));
  await act(async () => {});
  expect(screen.getByText('colour 3')).toBeTruthy();
  // Without a code, a name or colours, the caption renders nothing, and the colour loaded before
  // must be gone too.
  rerender(caption({}));
  await act(async () => {});
  expect(screen.toJSON()).toBeNull();
});
