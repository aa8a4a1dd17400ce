import { useState } from 'react';
import PdfRendererView from 'react-native-pdf-renderer';
import type { PdfViewProps } from './types';

export function PdfView({ uri, fallback }: PdfViewProps) {
  const [failedUri, setFailedUri] = useState<string>();
  if (failedUri === uri) return fallback;
  return (
    <PdfRendererView
      key={uri}
      source={uri.startsWith('/') ? `file://${uri}` : uri}
      distanceBetweenPages={8}
      style={{ flex: 1, backgroundColor: 'transparent' }}
      onError={() => setFailedUri(uri)}
    />
  );
}
