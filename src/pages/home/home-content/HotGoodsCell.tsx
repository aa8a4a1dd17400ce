import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { parseColorDocs } from '@/components/goods-item-cell/colorDocsOf';
import { GoodsItemCellV } from '@/components/goods-item-cell/GoodsItemCellV';
import { signedUrlsOf } from '@/core/documents/signedUrlsOf';
import type { HomeStore, HotGoods } from './HomeStore';

interface HotGoodsCellProps {
  store: HomeStore;
  row: HotGoods;
  width: number;
  onOpen(row: HotGoods): void;
  onAdd(row: HotGoods): void;
}

export const HotGoodsCell = observer(function HotGoodsCell({
  store,
  row,
  width,
  onOpen,
  onAdd,
}: HotGoodsCellProps) {
  const { t } = useTranslation();
  const { bizParamsStore } = store;
  const item = {
    ...row,
    urls: signedUrlsOf(row.fileidSigned),
    colorDocs: parseColorDocs(row.colorDocs),
    invnum: row.num,
    selectNum: store.getTotalNumOfSPU(row),
  };
  return (
    <GoodsItemCellV
      item={item}
      width={width}
      bigURLs={store.docSvc.getBigImageURLsFromDocIDs(row.fileid)}
      // The tag shows the pieces sold, so the figure under the price would repeat them.
      tagText={t('_list._tag.sale')}
      invnumHidden
      priceHidden={!bizParamsStore.isShowMoney() || !bizParamsStore.availableSensitivePriceType.length}
      isShowAddBtn={store.goodsCanAdd}
      testID={`hot-${row.id}`}
      onItemClick={() => onOpen(row)}
      onAddItemClick={() => onAdd(row)}
      onLongPress={() => store.onRestSelectedData(row.id)}
    />
  );
});
