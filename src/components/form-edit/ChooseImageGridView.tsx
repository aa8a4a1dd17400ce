import type { ReactNode } from 'react';
import type { FormPicture } from './storePictures';

/** A stored picture, or any record that `renderItem` draws. */
export type GridEntry = object;

export interface ChooseImageGridViewProps<Entry extends GridEntry> {
  /** The width that the columns share. */
  containerWidth: number;
  numberOFCol: number;
  /** Space between pictures. */
  itemMargin?: number;
  enableMultiple?: boolean;
  maxNumberOFImage: number;
  initialImages?: readonly Entry[];
  renderItem?(entry: Entry | string, index: number, side: number): ReactNode;
  /** Told the whole list after every change: entries as they were given, new pictures as the text of their file. */
  onSelectedChanged?(images: (Entry | string)[]): void;
  onImageItemClick?(entry: Entry | string, index: number): void;
  /** Replaces the choice of camera and album. */
  onOverwriteAddImageClick?(): void;
  /** Pictures can be moved, but for those of `fixedItems`. */
  sortable?: boolean;
  fixedItems?: readonly Entry[];
  loadingLabelText?: string;
  textDict?: Record<string, string>;
}

export type StoredPicture = Exclude<FormPicture, string> & { uri: string };

export function ChooseImageGridView<Entry extends GridEntry = StoredPicture>(
  _: ChooseImageGridViewProps<Entry>,
): never {
  throw new Error('ChooseImageGridView is not written yet');
}
