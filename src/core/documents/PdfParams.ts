import type { ExportParams } from '@client/contract/exports';

export interface PdfDocument {
  /** The downloaded file. */
  source: { uri: string };
  /** The document's URL on the server. */
  shareUrl?: string;
}

/** Parameters of the route "PDF". */
export interface PdfParams extends Partial<PdfDocument> {
  title: string;
  /** What a saved or shared file is called, without its extension. Default: the title. */
  fileTitle?: string;
  /** The URI or path of the downloaded file, in place of `source`. */
  path?: string;
  /** Offers sharing. A `shareUrl` does so too. */
  needShare?: boolean;
  /** The description and the image of a shared link. */
  text?: string;
  img?: string;
  /** With `onCustomFieldsChange`, lets the user choose this target's columns. */
  pdfTarget?: string | number;
  /** Renders and downloads the document again. */
  onCustomFieldsChange?(): Promise<PdfDocument>;
  /** The export parameters of a statement, which can then be signed. */
  eSignatureParam?: Partial<ExportParams> & { hiddenESign?: boolean };
}
