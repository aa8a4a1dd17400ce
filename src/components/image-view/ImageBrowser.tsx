/*
 * Joins the photo browser, the style's caption and the export handler around one list of images.
 * Turning a page updates the index that the caption uses to find its colour. The same `medias`
 * array goes to the URL lookup, the browser and the export handler, so all of them work on the
 * same objects.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { PhotoBrowser } from '@client/vek-component/photo-browser/PhotoBrowser';
import { useEffect, useState } from 'react';
import { DocSvc } from '@/core/documents/DocSvc';
import type { ImageBrowserParams } from './media';
import { SpuInfo } from './SpuInfo';

/** A full-screen image browser, with the style's caption and the export actions. */
export function ImageBrowser({ onBack, ...params }: ImageBrowserParams & { onBack(): void }) {
  const { medias, initialIndex = 0, spuInfo, exportButtonOnClick } = params;
  const { displayActionButton = true, displaySelectionButtons = displayActionButton, enableGrid } = params;
  const docSvc = useGlobalData(DocSvc);
  const [, redraw] = useState(0);
  // A negative index, such as -1 from a failed search, becomes 0. There is no upper limit here.
  const [activeIndex, setActiveIndex] = useState(Math.max(0, initialIndex));
  const { width } = useWindowDimensions();
  const { bottom } = useInsets();

  // Resolve each image to the URL that responds, so that saving and sharing work too.
  useEffect(() => {
    // The promise's result is unused and `medias` remains the same array, so the counter is what
    // triggers a render once the lookup is done.
    docSvc.filterEffectUrls(medias, 'photo').then(() => redraw((count) => count + 1));
  }, [docSvc, medias]);

  const isExporting = displayActionButton && exportButtonOnClick !== undefined;
  return (
    <PhotoBrowser
      mediaList={medias}
      initialIndex={activeIndex}
      onTurn={setActiveIndex}
      onBack={onBack}
      displayActionButton={isExporting}
      onActionButton={() => exportButtonOnClick?.(medias)}
      displaySelectionButtons={isExporting && displaySelectionButtons}
      enableGrid={enableGrid}
    >
      <SpuInfo
        spuInfo={spuInfo}
        activeIndex={activeIndex}
        spuNameContainerStyle={{ position: 'absolute', left: 0, bottom: 70 + bottom, width }}
      />
    </PhotoBrowser>
  );
}
