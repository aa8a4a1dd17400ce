import { container } from '@client/base/container/storeContainer';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import type { Id } from '@client/contract/session';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { type Amount, type BillLine, getSKUKey, idsOf } from '../lines/billLine';
import { GoodsRecords } from './GoodsRecords';

/** A style of the picture search's quick order, with the quantity of each of its SKUs. */
export interface QuickOrderGoods {
  id: Id;
  __number: Amount;
}

type Form = Pick<
  CoreBillFormStore,
  'colorsizeDao' | 'configSKU' | 'skus' | 'setSkus' | 'handleTotalSumToPayway'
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

/** Adds every colour and size of the styles. With `merge`, only SKUs that the bill has already are raised. */
export async function addFromPictureSearch(form: Form, chosen: readonly QuickOrderGoods[], merge: boolean) {
  const added = (await Promise.all(chosen.map((goods) => linesOfStyle(form, goods)))).flat();
  const unmerged = new Map(added.map((line) => [getSKUKey(line), line.num]));
  const merged = (line: BillLine) => {
    const num = unmerged.get(getSKUKey(line));
    return unmerged.delete(getSKUKey(line)) ? withQuantity(line, decimalMath.plus(line.num, num)) : line;
  };
  await form.setSkus(merge ? form.skus.map(merged) : [...form.skus, ...added]);
  form.handleTotalSumToPayway();
}
