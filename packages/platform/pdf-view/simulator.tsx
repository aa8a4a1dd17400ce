import { Text } from 'react-native';
import type { PdfViewProps } from './types';

/** Shows the file's URI in place of its pages. */
export function PdfView({ uri }: PdfViewProps) {
  return <Text testID="pdf-view">{uri}</Text>;
}
