import type { ReactElement } from 'react';

export interface PdfViewProps {
  /** A file from `files.download`. */
  uri: string;
  /** The accessible name. */
  title: string;
  /** Shown if the device cannot display the file. */
  fallback: ReactElement;
}
