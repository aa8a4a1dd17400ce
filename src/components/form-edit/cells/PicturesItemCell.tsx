import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { KWImage } from '@client/ui/image/KWImage';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { exportPictures } from '@/components/image-view/exportPictures';
import { showImageBrower } from '@/components/image-view/showImageBrower';
import { DocSvc } from '@/core/documents/DocSvc';
import { ChooseImageGridView, type StoredPicture } from '../ChooseImageGridView';
import { type FormCellProps, textOf } from './FormCellProps';
import { GridCell } from './GridCell';

const MOST_PICTURES = 9;

const listOf = (joined: unknown) => textOf(joined).split(',').filter(Boolean);

/** Images that are uploaded as they are added. */
export function PicturesItemCell({ item, store }: FormCellProps) {
  const { t } = useTranslation();
  const docSvc = useGlobalData(DocSvc);
  const [failures, setFailures] = useState(0);
  const ids = textOf(item.paramValue);
  const large = docSvc.getBigImageURLsFromDocIDs(ids);

  async function change(images: (StoredPicture | string)[]) {
    const isAdding = images.length > listOf(item.value).length;
    if (isAdding) toast.loading();
    try {
      await store.onImageChangedForItem(item, images);
      if (isAdding) toast.success(t('fb60ox9'));
    } catch (error) {
      if (isAdding) toast.dismiss();
      alertHelper.alert(error as Error);
      setFailures(failures + 1);
    }
  }

  return (
    <GridCell title={item.title} isRequired={item.isRequired}>
      {(width, columns) => (
        <ChooseImageGridView
          // Remount after a failure, so that the grid shows only the stored images.
          key={failures}
          containerWidth={width}
          numberOFCol={columns}
          itemMargin={10}
          enableMultiple
          maxNumberOFImage={item.maxNumber ?? MOST_PICTURES}
          initialImages={listOf(ids).map((fileId, index) => ({ fileId, uri: large[index] }))}
          renderItem={(picture) => (
            <KWImage
              source={typeof picture === 'string' ? picture : docSvc.docURLM(picture.fileId)}
              style={StyleSheet.absoluteFill}
            />
          )}
          onSelectedChanged={change}
          onImageItemClick={(_, index) =>
            showImageBrower({ urls: large, index, onClickExportBtn: exportPictures })
          }
        />
      )}
    </GridCell>
  );
}
