import { container, useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { isDuoHardware } from '@client/base/window/duoHardware';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { KWImage } from '@client/ui/image/KWImage';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ChooseImageGridView } from '@/components/form-edit/ChooseImageGridView';
import { CHOOSE_IMAGE_GRID_VIEW } from '@/components/form-edit/imageGridTexts';
import { usePictureChange } from '@/components/form-edit/usePictureChange';
import { exportPictures } from '@/components/image-view/exportPictures';
import { showImageBrower } from '@/components/image-view/showImageBrower';
import { showImageBrowerModal } from '@/components/image-view/showImageBrowerModal';
import { UserStore } from '@/core/session/UserStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillFormItem } from '../../items/billFormItem';
import { idsOf } from '../../lines/billLine';
import { ATTACHMENT_COLS, attachmentGridMetrics } from './attachmentGridMetrics';
import { BillFormEditViewStore } from './BillFormEditViewStore';

const DEFAULT_LIMIT = 3;

interface AttachmentCellProps {
  item: BillFormItem;
  /** "modal" where the image browser's page would open behind the cell. */
  browserMode?: 'modal';
  /** Receives a copy of the item with its new pictures. */
  onChange(item: BillFormItem): void;
}

export const AttachmentCell = observer(function AttachmentCell({
  item,
  browserMode,
  onChange,
}: AttachmentCellProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { horizontalMode } = useGlobalData(UserStore);
  const [store] = useState(() => container.resolve(BillFormEditViewStore));
  const { width } = useWindowDimensions();
  const ids = idsOf(String(item.paramValue));
  const urls = store.docSvc.getBigImageURLsFromDocIDs(ids.join(','));
  const { gridKey, change } = usePictureChange(ids.length, (images) =>
    store.onImageChangedForItem({ ...item, handler: onChange }, images),
  );
  const grid = attachmentGridMetrics(width, deviceInfoUtil.isPadSize(), isDuoHardware() && horizontalMode);

  return (
    <View>
      {item.title ? <EText style={styles.title}>{item.title}</EText> : null}
      <View style={{ margin: 10 - grid.itemMargin, marginRight: 0 }}>
        <ChooseImageGridView
          key={gridKey}
          enableMultiple
          sortable
          numberOFCol={ATTACHMENT_COLS}
          containerWidth={grid.containerWidth}
          itemMargin={grid.itemMargin}
          maxNumberOFImage={item.imgNum || DEFAULT_LIMIT}
          textDict={CHOOSE_IMAGE_GRID_VIEW.textDict}
          loadingLabelText={CHOOSE_IMAGE_GRID_VIEW.loadingLabelText}
          initialImages={ids.map((fileId, index) => ({ fileId, uri: urls[index] }))}
          renderItem={(picture) => (
            <KWImage
              source={typeof picture === 'string' ? picture : picture.uri}
              style={{ width: grid.itemWH, height: grid.itemWH }}
            />
          )}
          onSelectedChanged={change}
          onImageItemClick={() =>
            (browserMode ? showImageBrowerModal : showImageBrower)({
              urls,
              options: [
                t('shareSelectedPictures'),
                t('shareAllPictures'),
                t('saveSelectedAttachments'),
                t('saveAllAttachments'),
              ],
              onClickExportBtn: exportPictures,
            })
          }
        />
      </View>
    </View>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    title: {
      paddingTop: 12,
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeBase,
      color: colors.secondaryInfoColor,
    },
  });
