import { container } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type { PickableStock, WaitingLine } from '@client/contract/ordersToPick';
import type { Id } from '@client/contract/session';
import { SystemParamsStore } from '@client/vek-component/params/SystemParamsStore';
import { showSkuSpread } from '@client/vek-component/sku-spread/SkuSpread';
import { GoodsInvApi } from './GoodsInvApi';

interface ChangeSkuProps {
  line: WaitingLine;
  /** The quantity to spread. */
  num: number;
  /** The warehouse. */
  invId: Id;
  onConfirm(chosen: { colorId: Id; sizeId: Id; chooseNum: number }[]): void;
}

function namesById(ids = '', names = ''): ReadonlyMap<string, string | undefined> {
  const inOrder = names.split(/[,，]/);
  return new Map(ids.split(',').map((id, index) => [id, inOrder[index]]));
}

/** The stock of all colours and sizes of a style, whose record has the names that the stock may lack. */
async function loadStock(styleId: string, invId: Id): Promise<readonly PickableStock[]> {
  const { data } = await GoodsInvApi.fetchAllGoodsInvNum({ styleid: styleId, invid: invId });
  const stock = data?.dataList ?? [];
  if (stock.every(({ color, size }) => color && size)) return stock;
  const style = await GoodsInvApi.getGoodsDetail({ pk: styleId });
  const colors = namesById(style.colorids, style.show_colorids);
  const sizes = namesById(style.sizeids, style.show_sizeids);
  return stock.map((sku) => ({
    ...sku,
    color: sku.color || colors.get(sku.colorid),
    size: sku.size || sizes.get(sku.sizeid),
  }));
}

/** Lets the user replace pieces of an order line by other colours and sizes of the style. */
export async function showChangeSkuModal({ line, num, invId, onConfirm }: ChangeSkuProps): Promise<void> {
  const { styleId, styleCode, styleName, fileIds, imgUrls, colorId, sizeId } = line;
  const { value: stock } = await runWithLoading(() => loadStock(styleId, invId));
  if (!stock) return;
  const { useSaleSeparate, canSuperDeliver } = container.resolve(SystemParamsStore);
  showSkuSpread({
    title: i18n.t('_waitPicking.changeSku'),
    style: { picture: { docIDs: fileIds, urls: imgUrls }, code: styleCode, name: styleName },
    colorId,
    sizeId,
    skus: stock.map((sku) => ({
      colorId: sku.colorid,
      sizeId: sku.sizeid,
      colorName: sku.color ?? '',
      sizeName: sku.size ?? '',
      invnum: sku.pickableNum,
    })),
    stockTitle: i18n.t('pickableStock'),
    num,
    allowsExcess: !useSaleSeparate && canSuperDeliver,
    onConfirm(chosen) {
      // Pieces given to the line's own colour and size stay as they are.
      const others = chosen.filter((sku) => !sameId(sku.colorId, colorId) || !sameId(sku.sizeId, sizeId));
      if (others.length) onConfirm(others);
    },
  });
}
