import { modalPortal } from '@client/base/dialogs/modalPortal';
import { chooseExport } from './chooseExport';
import { ImageBrowserModalScreen } from './ImageBrowserModalScreen';
import { mediasOf } from './media';
import type { ShowImageOptions } from './showImageBrower';

/** Shows the image browser above everything, including modals. */
export function showImageBrowerModal({
  urls,
  index = 0,
  spuInfo,
  onClickExportBtn,
}: Pick<ShowImageOptions, 'urls' | 'index' | 'spuInfo' | 'onClickExportBtn'>): void {
  modalPortal.show(
    <ImageBrowserModalScreen
      medias={mediasOf(urls)}
      initialIndex={index}
      spuInfo={spuInfo}
      exportButtonOnClick={chooseExport(onClickExportBtn)}
    />,
    { maskClosable: false, containerStyle: { alignItems: 'stretch', justifyContent: 'flex-start' } },
  );
}
