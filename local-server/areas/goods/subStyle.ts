/*
 * Creates a copy of an existing style that belongs to one shop and points back to its parent. The
 * handler makes its checks before it adds a row, so a refused call leaves no half-made style. The
 * SKUs and prices follow, because both are saved for the row just added.
 */
import { goodsOps } from '@client/contract/goods';
import { permissionMap } from '@client/contract/permissions';
import { bookOf } from '../../book/bookOf';
import { answer } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { searchKey } from '../../core/searchKey';
import { styles } from '../../seed/goods';
import { shops } from '../../seed/organisation';
import { updateSkuPrices, updateSkus } from './saveStyle';
import { hasSubStyle, skuPriceRows } from './styleRecord';

/** Copies a style for one shop, with SKUs and barcodes of its own. */
export const subStyleAnswer = answer(goodsOps.createSubStyle, ({ parentId, shopid }, call) => {
  const { set } = call;
  requireRight(call, permissionMap.goodsManage.add);
  // The sample bills are posted on first use, and must not include the new style.
  bookOf(set);
  const parent = set.table(styles).get(String(parentId));
  const shop = set.table(shops).get(String(shopid));
  if (parent.parentId) throw new Refusal(['子款不能再创建子款', 'A sub-style cannot have sub-styles.']);
  if (hasSubStyle(set, parent.id, shop.id)) {
    throw new Refusal(['本店已有该款的子款', 'This shop already has a sub-style of this style.']);
  }
  // The parent's id and barcode are left out of the copy; its other fields are the starting
  // values.
  const { id, barcode: _barcode, ...fields } = parent;
  // Parent code `A10` in shop 3 gives `A10-3`.
  const code = `${parent.code}-${shop.id}`;
  const style = set
    .table(styles)
    .add({ ...fields, code, codepy: searchKey(code), parentId: id, shopid: shop.id });
  updateSkus(set, style);
  updateSkuPrices(call, style, skuPriceRows(set, parent));
  return {};
});
