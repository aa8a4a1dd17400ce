import type { Id } from '@client/contract/session';

/** An image in the image browser. Selecting it mutates `selected`. */
export interface Media {
  photo: string;
  selected: boolean;
}

/** The colour that an image shows, by the image's index. */
export interface ColorDoc {
  colorId?: Id;
  docId?: Id;
  urlIndex?: number;
}

/** The style shown as a caption over its images. */
export interface SpuCaption {
  spuName?: string;
  spuCode?: string;
  colorDocs?: readonly ColorDoc[];
}

/** Parameters of the route "ImageBrowser" and of the browser shown as a modal. */
export interface ImageBrowserParams {
  medias: Media[];
  initialIndex?: number;
  spuInfo?: SpuCaption;
  /** Handler of the export button. Without it the button is hidden. */
  exportButtonOnClick?(medias: Media[]): void;
  displayActionButton?: boolean;
  displaySelectionButtons?: boolean;
  enableGrid?: boolean;
}

/** The export actions, by option index. */
export enum ExportChoice {
  shareSelected,
  shareAll,
  saveSelected,
  saveAll,
}

export type OnExport = (medias: Media[], choice: ExportChoice) => void;

export const mediasOf = (urls: readonly string[] = []): Media[] =>
  urls.map((photo) => ({ photo, selected: false }));
