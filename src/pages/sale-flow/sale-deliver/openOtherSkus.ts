/*
 * Lets the user replace an owed line by other colours and sizes of the same style. The
 * combinations are first loaded with their stock while a loading indicator shows, and then the
 * sheet opens on the choice made so far. The store's choice is left alone until the user confirms,
 * when the sheet's result goes to setOtherSkus.
 */
import { container } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { showSkuSpread } from '@client/vek-component/sku-spread/SkuSpread';
import { SelectMatsApi } from '@/billing/goods/SelectMatsApi';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import type { OtherSku } from './OwedCounts';
import type { OwedDetail } from './owedGroups';
import { pictureOf } from './pictureOf';
import type { SaleDeliverNewBillStore } from './SaleDeliverNewBillStore';

/** The colours and sizes of a style with their stock in the shop that delivers. */
async function loadSkus(store: SaleDeliverNewBillStore, { bill, style }: OwedDetail) {
  const dao = container.resolve(ColorSizeDao);
  // The first id that is set wins: the store's delivering shop, then the one named on the bill.
  // The bill's invId is the last resort and is taken without that test.
  const shopId = [store.deliveShop?.id, bill.deliverInvId].find(isIdSet) ?? bill.invId;
  // These two don't depend on each other, so they run together. The requests below need both
  // results: the goods name the colours and sizes, and invid says whose stock to fetch.
  const [goods, invid] = await Promise.all([
    store.goodsDao.getGoodsWithID(style.id),
    store.userStore.loadStockShopId(shopId),
  ]);
  const [colors, sizes, { dataList = [] }] = await Promise.all([
    dao.getColorItemsWithSids(goods?.colorids?.split(',') ?? [], true),
    dao.getSizeItemsWithSids(goods?.sizeids?.split(',') ?? [], true),
    container.resolve(SelectMatsApi).fetchGoodsInvNum({ styleid: style.id, invid }),
  ]);
  // Pairs every colour with every size, so 3 colours and 4 sizes give 12 entries. A pair that the
  // stock answer lacks stays in the list.
  return colors.flatMap((color) =>
    sizes.map((size) => ({
      colorId: color.sid,
      sizeId: size.sid,
      colorName: color.name,
      sizeName: size.name,
      invnum: numberOf(
        dataList.find(({ colorid, sizeid }) => sameId(colorid, color.sid) && sameId(sizeid, size.sid))
          ?.invnum,
      ),
    })),
  );
}

/** Opens the sheet that chooses other colours and sizes to send in place of an owed line. */
export async function openOtherSkus(store: SaleDeliverNewBillStore, line: OwedDetail): Promise<void> {
  const { ok, value: skus } = await runWithLoading(() => loadSkus(store, line));
  if (!ok) return;
  const { style, sku } = line;
  const { colorId, sizeId, colorName, sizeName } = sku;
  // Built from the owed line itself, stock included, so it is available even if the loaded
  // combinations don't contain it.
  const own = { colorId, sizeId, colorName, sizeName, invnum: numberOf(sku.invNum) };
  const isOwn = (one: Pick<OtherSku, 'colorId' | 'sizeId'>) =>
    sameId(one.colorId, colorId) && sameId(one.sizeId, sizeId);
  // Without an earlier choice, the sheet starts with the line's own colour and size at the
  // quantity now entered: a line set to 3 opens with 3 of its own.
  showSkuSpread({
    title: i18n.t('_deliver.otherSkus'),
    style: { picture: pictureOf(style), code: style.code, name: style.name },
    colorId,
    sizeId,
    // The style may no longer come in the colour or size that is owed.
    skus: skus.some(isOwn) ? skus : [own, ...skus],
    stockTitle: i18n.t('stock'),
    num: numberOf(sku.owingNum),
    allowsExcess: store.canOverSend,
    chosen: store.otherSkusOf(line) ?? [{ ...own, chooseNum: store.choice.quantityOf(line) }],
    onConfirm: (chosen) => store.setOtherSkus(line, chosen),
  });
}
