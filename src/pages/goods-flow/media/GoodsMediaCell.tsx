/*
 * Shows the form's pictures as a single plain grid and hands every change of that grid to
 * `setImages`, which writes the new list to the form. There is no split by colour here and no way
 * to add a video.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { ChooseImageGridView } from '@/components/form-edit/ChooseImageGridView';
import { GridCell } from '@/components/form-edit/cells/GridCell';
import { usePictureChange } from '@/components/form-edit/usePictureChange';
import { showImageBrower } from '@/components/image-view/showImageBrower';
import type { GoodsFormItem } from '../form/items/goodsFormItem';
import type { GoodsFormMedia } from './GoodsFormMedia';

export const MOST_GOODS_IMAGES = 30;

/** The cell of the item "fileid". */
export function GoodsMediaCell({ item, media }: { item: Readonly<GoodsFormItem>; media: GoodsFormMedia }) {
  const { t } = useTranslation();
  // Entries that `addVideo` creates carry no `fileid`, so they are dropped here. They aren't lost
  // on a change, because `setImages` writes the current videos back in front of the pictures.
  const images = media.entries.flatMap(({ fileid, uri }) => (fileid ? [{ fileId: fileid, uri }] : []));
  const { gridKey, change } = usePictureChange(images.length, (changed) => media.setImages(changed));

  return (
    <GridCell title={t('_goodsForm.pictures')} isRequired={item.isRequired}>
      {(width, columns) => (
        <ChooseImageGridView
          key={gridKey}
          containerWidth={width}
          numberOFCol={columns + 1}
          enableMultiple
          maxNumberOFImage={MOST_GOODS_IMAGES}
          initialImages={images}
          onSelectedChanged={change}
          onImageItemClick={(_, index) => showImageBrower({ urls: images.map(({ uri = '' }) => uri), index })}
        />
      )}
    </GridCell>
  );
}
