import { isIdSet } from '@client/base/util/isIdSet';
import { colorDocsOf } from '@/billing/goods/stylePictures';
import type { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import type { GoodsDao } from '@/core/database/dao/GoodsDao';

/** The fields in which a list's lines hold their colour and their style. Name one of each. */
export type PictureFields<Line> = Partial<
  Record<'colorId' | 'colorName' | 'styleId' | 'styleCode', keyof Line & string>
>;

export interface PicturedLine {
  /** Picture ids joined by ",". */
  fileid?: string;
  allfileid?: string;
  mat_propdres_style_fileid?: string;
  /** The position in `fileid` of the picture of the line's colour. */
  docIndex?: number;
}

/**
 * The position of the picture of a line's colour, or 0 if it has none. If it has one, the line's `fileid` is
 * set to the list that the position refers to. Never rejects.
 */
export async function getImageColorDocIndexForItem<Line extends PicturedLine>(
  line: Line,
  fields: PictureFields<Line>,
  colorSizeDao: ColorSizeDao,
  goodsDao: GoodsDao,
): Promise<number> {
  const read = (field?: keyof Line) => (field && line[field] ? String(line[field]) : '');
  const [colorName, styleId, styleCode] = [fields.colorName, fields.styleId, fields.styleCode].map(read);
  try {
    const colorId =
      read(fields.colorId) || (colorName && (await colorSizeDao.getColorItemByName(colorName))?.sid);
    if (!isIdSet(colorId) || !(styleId || styleCode)) return 0;
    const [style] = await (styleId
      ? goodsDao.getGoodsWithIDs([styleId])
      : goodsDao.getGoodsWithCode(styleCode!));
    const docId = colorDocsOf(style?.extendJson)[Number.parseInt(String(colorId), 10)]?.docId;
    if (!docId) return 0;
    line.fileid = line.fileid || line.allfileid || line.mat_propdres_style_fileid || style?.fileid;
    return Math.max(0, line.fileid?.split(',').indexOf(String(docId)) ?? 0);
  } catch (error) {
    kwlog(`getImageColorDocIndexForItem: ${(error as Error).message}`);
    return 0;
  }
}

/** Sets `docIndex` on every line. Never rejects. */
export async function adaptiveImageColor<Line extends PicturedLine>(
  lines: readonly Line[],
  fields: PictureFields<Line>,
  colorSizeDao: ColorSizeDao,
  goodsDao: GoodsDao,
): Promise<void> {
  await Promise.all(
    lines.map(async (line) => {
      line.docIndex = await getImageColorDocIndexForItem(line, fields, colorSizeDao, goodsDao);
    }),
  );
}
