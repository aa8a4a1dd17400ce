/*
 * Checks the rules for laying out the media grid, for grouping pictures by colour and for reading
 * the library's messages. All three are plain functions, so no component is rendered.
 */
import { gridLayout } from './gridLayout';
import { handleAigcPickerMessage } from './library/aigcPickerUtils';
import { idsOf, mapColorDocsToMaintain } from './mediaList';

const PHONE = { windowWidth: 720, videoCount: 0, otherCount: 0, colorPictureCount: 0, colorCount: 2 };

// Each row overrides PHONE and names only the fields it checks. With 26 others and 4 videos the
// sum reaches 30, so the grid is grouped with 5 columns. The fourth video adds a tile, the add
// tile takes one, and 5 are shown.
test.each([
  [{}, { columns: 3, other: { shown: 0, isFolded: false, hasAddTile: true } }],
  [
    { windowWidth: 1040, otherCount: 8 },
    { columns: 5, other: { shown: 8, isFolded: false } },
  ],
  [
    { windowWidth: 1640, colorPictureCount: 7 },
    { columns: 7, colored: { shown: 7, isFolded: false } },
  ],
  [{ otherCount: 9 }, { isGrouped: false, other: { shown: 8, isFolded: true } }],
  [
    { otherCount: 26, videoCount: 4 },
    { isGrouped: true, columns: 5, other: { shown: 5, isFolded: true } },
  ],
  [{ otherCount: 32 }, { other: { shown: 5, isFolded: true, hasAddTile: false } }],
  [{ colorPictureCount: 6 }, { colored: { shown: 5, isFolded: true, hasAddTile: false } }],
])('the grid for %j', (facts, layout) => {
  expect(gridLayout({ ...PHONE, ...facts })).toMatchObject(layout);
});

test('a picture whose colour the style no longer has is among the others', () => {
  // Numeric ids here meet string ids in the entries, so the matching must work across both types.
  const links = [
    { colorId: 1, docId: 7 },
    { colorId: 2, docId: 8 },
  ];
  const groups = mapColorDocsToMaintain(
    links,
    [{ sid: '1', name: 'Red' }],
    [{ fileid: '7' }, { fileid: '8' }],
  );
  expect(groups.maintainArr).toMatchObject([{ fileid: '7', colorInfo: { colorName: 'Red' } }]);
  expect(idsOf(groups.unMaintainedArr)).toEqual(['8']);
});

test('only a choice closes the library, and unusable entries count as skipped', () => {
  const onResult = jest.fn();
  const handle = (data: string) => handleAigcPickerMessage({ nativeEvent: { data, url: '' } }, onResult);
  expect(['no json', 'null', '{"eventType":"webLoaded"}'].filter(handle)).toEqual([]);
  const images = [{ docId: 5 }, { docId: '6,7' }, null];
  expect(handle(JSON.stringify({ eventType: 'aigcSelect', data: { mediaType: 'image', images } }))).toBe(
    true,
  );
  // A single recorded call also proves that the three rejected messages never reached the
  // callback.
  expect(onResult.mock.calls).toEqual([
    [{ mediaType: 'image', images: [images[0]], videos: [], skipped: images.slice(1) }],
  ]);
});
