import { container } from '@client/base/container/storeContainer';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { adaptiveImageColor, type PicturedLine, type PictureFields } from './adaptiveImageColor';

/** During the first synchronisation the local database is slow. Rows then show the first picture of their style. */
const LONGEST_WAIT_MS = 500;

/** Finds the picture of each line's colour. `fields` names the fields that hold the colour and the style. */
export function findPictures<Line extends PicturedLine>(lines: readonly Line[], fields: PictureFields<Line>) {
  const found = adaptiveImageColor(
    lines,
    fields,
    container.resolve(ColorSizeDao),
    container.resolve(GoodsDao),
  );
  let timer: ReturnType<typeof setTimeout>;
  const limit = new Promise<void>((resolve) => {
    timer = setTimeout(resolve, LONGEST_WAIT_MS);
  });
  return Promise.race([found, limit]).finally(() => clearTimeout(timer));
}
