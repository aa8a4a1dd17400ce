import type { ColorDoc } from '@client/contract/goods';

export interface ColorInfo extends ColorDoc {
  colorName?: string;
}

/** A picked picture that stands under a temporary id until it is uploaded. */
export interface PendingImage {
  localPath: string;
  tempFileId: string;
  thumbPath?: string;
  /** In percent, at most 99. */
  progress?: number;
  colorInfo?: ColorInfo;
}

/** Document ids by temporary id. */
export type TempToRealMap = Readonly<Record<string, string>>;

export type UploadStatus = 'uploading' | 'associating' | 'partial_failed' | 'failed' | 'completed';

/** The uploads of one style. Replaced as a whole on every change. */
export interface UploadTask {
  readonly taskId: string;
  readonly styleId: string;
  readonly styleName: string;
  /** Only ever appended to, so that positions stay valid. */
  readonly pendingImages: readonly PendingImage[];
  readonly status: UploadStatus;
  readonly uploadedCount: number;
  readonly totalCount: number;
  /** Positions of the pictures that could not be uploaded, or were uploaded and could not be associated. */
  readonly failedIndices: readonly number[];
  readonly failedReasons: Readonly<Record<number, string>>;
  readonly tempToRealMap: TempToRealMap;
  readonly retryCount: number;
  readonly maxRetry: number;
  /** The document ids that the style has on the server, joined by ",". */
  readonly existingFileIds: string;
  /** A `docId` may be a temporary id. */
  readonly existingColorDocs: readonly ColorDoc[];
  /** The order of the last save: ids joined by ",", temporary ones among them. */
  readonly originalFileidOrder: string;
  /** Rises with each save or user action, so that an association under way can tell that it is out of date. */
  readonly revision: number;
}

/** Sets the failures, given by position. */
export const withFailures = (failedReasons: Record<number, string>) => ({
  failedReasons,
  failedIndices: Object.keys(failedReasons).map(Number),
});

/** Keeps the failures whose position passes the test. */
export const keepFailures = ({ failedReasons }: UploadTask, keeps: (index: number) => boolean) =>
  withFailures(Object.fromEntries(Object.entries(failedReasons).filter(([index]) => keeps(Number(index)))));
