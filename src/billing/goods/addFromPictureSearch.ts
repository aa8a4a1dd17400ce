import { container } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import type { Id } from '@client/contract/session';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { type Amount, type BillLine, getSKUKey, idsOf } from '../lines/billLine';
import { mergeLines } from '../lines/mergeLines';
import { GoodsRecords } from './GoodsRecords';

/** A style of the picture search's quick order, with the quantity of each of its SKUs. */
export interface QuickOrderGoods {
  id: Id;
  __number: Amount;
}

type Form = Pick<
  CoreBillFormStore,
  'colorsizeDao' | 'configSKU' | 'skus' | 'setSkus' | 'isChgRestNum' | 'keepsGifts' | 'handleTotalSumToPayway'
>;

const withQuantity = (line: BillLine, num: number): BillLine => ({
  ...line,
  num,
  groupnum: numberOf(line.numberOfGroup) ? Math.trunc(num / numberOf(line.numberOfGroup)) : undefined,
});

async function linesOfStyle(form: Form, { id, __number }: QuickOrderGoods): Promise<BillLine[]> {
  const goods = await container.resolve(GoodsRecords).read(id);
  if (!goods) return [];
  const [colors, sizes] = await Promise.all([
    form.colorsizeDao.getColorItemsWithSids(idsOf(goods.colorids)),
    form.colorsizeDao.getSizeItemsWithSids(idsOf(goods.sizeids)),
  ]);
  const lines: BillLine[] = [];
  for (const color of colors) {
    for (const size of sizes)
      lines.push(withQuantity(await form.configSKU(goods, color, size), numberOf(__number)));
  }
  return lines;
}

export interface PictureMerge {
  /** Quantities are added to the lines that the bill has of the same SKU, whatever their direction. */
  merge?: boolean;
  /** A merge leaves out the SKUs that the bill lacks. */
  skipsNewSkus?: boolean;
}

/** Adds every colour and size of the styles. */
export async function addFromPictureSearch(
  form: Form,
  chosen: readonly QuickOrderGoods[],
  { merge, skipsNewSkus }: PictureMerge = {},
) {
  const found = (await Promise.all(chosen.map((goods) => linesOfStyle(form, goods)))).flat();
  const held = new Set(form.skus.map(getSKUKey));
  const added = merge && skipsNewSkus ? found.filter((line) => held.has(getSKUKey(line))) : found;
  const lines = mergeLines(form.skus, added, {
    appendOnly: !merge,
    ignoreSign: true,
    keepRestNum: form.isChgRestNum,
    keepsGifts: form.keepsGifts,
  });
  await form.setSkus(lines);
  form.handleTotalSumToPayway();
}
