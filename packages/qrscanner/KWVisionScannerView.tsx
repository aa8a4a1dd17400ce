import { CODE_TYPES, type CodeType, type ScannedCode } from '@client/platform/camera/types';
import { CameraPreview, type CameraPreviewProps } from '@client/vek-component/camera/CameraPreview';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { CodesInView } from './CodesInView';
import { ScanWindow } from './ScanWindow';

const MATRIX_CODES: readonly CodeType[] = ['qr', 'aztec', 'data-matrix'];

/** "qrcode" reads barcodes too: bill pages scan locations and goods with one scanner. */
const MODES = {
  qrcode: { codeTypes: CODE_TYPES, width: 240, height: 240 },
  barcode: { codeTypes: CODE_TYPES.filter((type) => !MATRIX_CODES.includes(type)), width: 290, height: 140 },
};

export interface KWVisionScannerViewProps
  extends Pick<CameraPreviewProps, 'style' | 'codeTypes' | 'onReady' | 'onFailure' | 'onAlbum'> {
  /** The shape of the scan window, and the symbologies unless `codeTypes` names them. */
  type?: keyof typeof MODES;
  windowWidth?: number;
  windowHeight?: number;
  /** Milliseconds per pass of the scan line. */
  lineAnimationDuration?: number;
  /** Shown under the scan window. */
  prompt?: string;
  /** False holds back codes; one that is still in view afterwards is delivered then. */
  active?: boolean;
  /** Called once each time a code comes into view. */
  onRecievedData(code: string, type: CodeType): void;
}

export function KWVisionScannerView(props: KWVisionScannerViewProps) {
  const { type = 'qrcode', active = true, onRecievedData } = props;
  const [inView] = useState(() => new CodesInView());
  const mode = MODES[type];

  function takeFrame(codes: ScannedCode[]) {
    const code = inView.update(codes, Date.now());
    if (!code || !active) return;
    inView.markDelivered(code);
    onRecievedData(code.value, code.type);
  }

  return (
    <CameraPreview
      style={[styles.view, props.style]}
      codeTypes={props.codeTypes ?? mode.codeTypes}
      onCodes={takeFrame}
      onReady={props.onReady}
      onFailure={props.onFailure}
      onAlbum={props.onAlbum}
    >
      <ScanWindow
        width={props.windowWidth ?? mode.width}
        height={props.windowHeight ?? mode.height}
        lineDuration={props.lineAnimationDuration}
        isScanning={active}
        prompt={props.prompt}
      />
    </CameraPreview>
  );
}

const styles = StyleSheet.create({ view: { flex: 1 } });
