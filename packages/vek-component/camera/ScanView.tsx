import { PressGuard } from '@client/base/util/PressGuard';
import type { CodeType } from '@client/platform/camera/types';
import { useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { CameraPreview } from './CameraPreview';

interface ScanViewProps {
  style?: StyleProp<ViewStyle>;
  barcodeTypes: readonly CodeType[];
  /** Called at most once a second. */
  onResult(result: { code: string }): void;
}

/** A bare code scanner that lies below its siblings, for callers that render their own overlay. */
export function ScanView({ style, barcodeTypes, onResult }: ScanViewProps) {
  const [guard] = useState(() => new PressGuard());
  return (
    <CameraPreview
      style={[styles.view, style]}
      codeTypes={barcodeTypes}
      onCodes={([first]) => first && guard.onPress(() => onResult({ code: first.value }))}
    />
  );
}

const styles = StyleSheet.create({ view: { flex: 1, zIndex: -1 } });
