import { master_navigate } from '@/core/navigation/masterDetailNav';
import { chooseExport, type ExportLabels } from './chooseExport';
import { type ImageBrowserParams, mediasOf, type OnExport, type SpuCaption } from './media';

export interface ShowImageOptions {
  urls?: readonly string[];
  /** Supplies the URLs instead of `urls`. */
  getUrls?(): Promise<readonly string[] | undefined>;
  /** Index of the first image to show. */
  index?: number;
  /** Labels of the export choices. */
  options?: ExportLabels;
  spuInfo?: SpuCaption;
  onClickExportBtn?: OnExport;
}

/** Opens the image browser full screen, even from a pane. Does nothing without images. */
export async function showImageBrower(options: ShowImageOptions): Promise<void> {
  const { getUrls, index = 0, spuInfo, onClickExportBtn } = options;
  const urls = getUrls ? await getUrls() : options.urls;
  if (!urls?.length) return;
  const params: ImageBrowserParams = {
    medias: mediasOf(urls),
    initialIndex: index,
    spuInfo,
    exportButtonOnClick: chooseExport(onClickExportBtn, options.options),
  };
  master_navigate('ImageBrowser', params);
}
