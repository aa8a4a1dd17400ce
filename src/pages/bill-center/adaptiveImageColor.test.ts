import type { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import type { GoodsDao } from '@/core/database/dao/GoodsDao';
import { adaptiveImageColor, type PicturedLine } from './adaptiveImageColor';

type Line = PicturedLine & Partial<Record<'color' | 'name' | 'id' | 'code', string>>;

const style = { fileid: 'a,b,c', extendJson: JSON.stringify({ colorDocs: { 7: { docId: 'c' } } }) };

const goodsDao = {
  getGoodsWithIDs: async ([id]: string[]) => (id === '1' ? [style] : []),
  getGoodsWithCode: async (code: string) => (code === 'A' ? [style] : Promise.reject(new Error('closed'))),
} as unknown as GoodsDao;

const colorDao = {
  getColorItemByName: async (name: string) => (name === 'Red' ? { sid: '7' } : undefined),
} as unknown as ColorSizeDao;

test.each<[string, Line, Pick<Line, 'docIndex' | 'fileid'>]>([
  ['a padded colour id', { color: '007', id: '1' }, { docIndex: 2, fileid: 'a,b,c' }],
  [
    'a colour name and its own pictures',
    { name: 'Red', code: 'A', allfileid: 'a,c' },
    { docIndex: 1, fileid: 'a,c' },
  ],
  ['pictures that lack the colour’s', { color: '7', id: '1', fileid: 'a' }, { docIndex: 0, fileid: 'a' }],
  ['a colour without a picture', { color: '8', id: '1' }, { docIndex: 0 }],
  ['an unknown style', { color: '7', id: '2' }, { docIndex: 0 }],
  ['a failed look-up', { color: '7', code: 'B' }, { docIndex: 0 }],
])('a line with %s', async (_, line, expected) => {
  const fields = { colorId: 'color', colorName: 'name', styleId: 'id', styleCode: 'code' } as const;
  await adaptiveImageColor([line], fields, colorDao, goodsDao);
  expect({ docIndex: line.docIndex, fileid: line.fileid }).toEqual(expected);
});
