import type { Id } from '@client/contract/session';

/** A picture of the browser; the user's marks change `selected`. */
export interface Media {
  photo: string;
  selected: boolean;
}

/** The colour that a picture shows, by the picture's place in the browser. */
export interface ColorDoc {
  colorId?: Id;
  docId?: Id;
  urlIndex?: number;
}

/** The style that stands over its pictures. */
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
  /** What the export button does; without it there is none. */
  exportButtonOnClick?(medias: Media[]): void;
  displayActionButton?: boolean;
  displaySelectionButtons?: boolean;
  enableGrid?: boolean;
}

/** What the user does with pictures, by the place of the option. */
export enum ExportChoice {
  shareSelected,
  shareAll,
  saveSelected,
  saveAll,
}

export type OnExport = (medias: Media[], choice: ExportChoice) => void;

export const mediasOf = (urls: readonly string[] = []): Media[] =>
  urls.map((photo) => ({ photo, selected: false }));
