/*
 * Shows a grid of pictures for a comma-joined text of document ids and hands the edited ids back
 * in the same form. The ids live in this screen's state: a change in the grid stores the pictures
 * first and then replaces the whole list. Nothing reaches the caller before the user confirms, so
 * leaving the screen drops the new list.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { ChooseImageGridView } from '@/components/form-edit/ChooseImageGridView';
import { GridCell } from '@/components/form-edit/cells/GridCell';
import { storePictures } from '@/components/form-edit/storePictures';
import { usePictureChange } from '@/components/form-edit/usePictureChange';
import { exportPictures } from '@/components/image-view/exportPictures';
import { showImageBrower } from '@/components/image-view/showImageBrower';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { DocSvc } from '@/core/documents/DocSvc';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { ConfirmBar } from '../sku-table/ConfirmBar';

const MOST_IMAGES = 30;

/** Edits a list of document ids. New images are uploaded as they are added. */
export function MultiImgsEditScreen({ route: { params } }: ScreenProps<'MultiImgsEditScreen'>) {
  const { t } = useTranslation();
  const docSvc = useGlobalData(DocSvc);
  // The parameter is read once, at the first render; later changes to it do not reset the list
  // being edited.
  const [ids, setIds] = useState(() => splitIds(params.fileIds));
  // The ids change only after `storePictures` has finished. Until then, or if it fails, the list
  // still holds the former ids, and confirming would return those.
  const { gridKey, change } = usePictureChange(ids.length, async (images) =>
    setIds(await storePictures(docSvc, images)),
  );

  // Changes are found by comparing joined texts, so a new order counts too: "3,5" against "5,3"
  // asks before leaving. The parameter is split and joined as well, so that both sides have the
  // same form.
  return (
    <HeaderPage
      titleItem={t('bill.editPictures')}
      hasFoot
      onGoBack={askBeforeLeaving({ hasChanges: ids.join() !== splitIds(params.fileIds).join() })}
    >
      <ScrollView>
        <GridCell title={t('_goodsForm.pictures')}>
          {(width, columns) => (
            <ChooseImageGridView
              key={gridKey}
              containerWidth={width}
              numberOFCol={columns}
              enableMultiple
              maxNumberOFImage={MOST_IMAGES}
              initialImages={ids.map((fileId) => ({ fileId, uri: docSvc.docURLM(fileId) }))}
              onSelectedChanged={change}
              onImageItemClick={(_, index) =>
                showImageBrower({
                  urls: docSvc.getBigImageURLsFromDocIDs(ids.join()),
                  index,
                  onClickExportBtn: exportPictures,
                })
              }
            />
          )}
        </GridCell>
      </ScrollView>
      <ConfirmBar onConfirm={() => params.onConfirm(ids.join())} />
    </HeaderPage>
  );
}
