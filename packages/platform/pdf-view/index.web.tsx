import type { PdfViewProps } from './types';

/** Fits the page to the frame's width and hides the thumbnails. */
const VIEWER_OPTIONS = '#view=FitH&navpanes=0';

/** The browser's own viewer. Most mobile browsers have none. */
export function PdfView({ uri, title, fallback }: PdfViewProps) {
  if (navigator.pdfViewerEnabled === false) return fallback;
  return (
    <iframe
      key={uri}
      src={uri + VIEWER_OPTIONS}
      title={title}
      style={{ flex: 1, width: '100%', border: 'none' }}
    />
  );
}
