/*
 * Shows a picture item as an image grid and hands changes to the store's `onImageChangedForItem`.
 * The file ids in `paramValue` supply the initial images and the addresses for the full-size
 * viewer, whereas `value` is only counted here.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { isIdSet } from '@client/base/util/isIdSet';
import { KWImage } from '@client/ui/image/KWImage';
import { StyleSheet } from 'react-native';
import { exportPictures } from '@/components/image-view/exportPictures';
import { showImageBrower } from '@/components/image-view/showImageBrower';
import { DocSvc } from '@/core/documents/DocSvc';
import { ChooseImageGridView } from '../ChooseImageGridView';
import { usePictureChange } from '../usePictureChange';
import { type FormCellProps, textOf } from './FormCellProps';
import { GridCell } from './GridCell';

const MOST_PICTURES = 9;

/**
 * Splitting an empty string gives one empty entry. Without the filter, an item with no pictures
 * would count as having one.
 */
const listOf = (joined: unknown) => textOf(joined).split(',').filter(Boolean);

/** Images that are uploaded as they are added. */
export function PicturesItemCell({ item, store }: FormCellProps) {
  const docSvc = useGlobalData(DocSvc);
  // Text that fails `isIdSet` is treated as no ids, so the grid gets no initial images from it.
  const ids = isIdSet(textOf(item.paramValue)) ? textOf(item.paramValue) : '';
  // Matched to the ids by position: for "7,8" the second address goes with file 8, and the viewer
  // opens by the same index.
  const large = docSvc.getBigImageURLsFromDocIDs(ids);

  // `gridKey` is the grid's React key. When it changes, the grid is mounted anew and starts again
  // from `initialImages`.
  const { gridKey, change } = usePictureChange(listOf(item.value).length, (images) =>
    store.onImageChangedForItem(item, images),
  );

  return (
    <GridCell title={item.title} isRequired={item.isRequired}>
      {(width, columns) => (
        <ChooseImageGridView
          key={gridKey}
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
