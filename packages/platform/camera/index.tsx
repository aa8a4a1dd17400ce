import { type BarcodeScanningResult, type BarcodeType, CameraView, Camera as ExpoCamera } from 'expo-camera';
import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { codesOf } from './formats';
import { type CameraAccess, type CameraProps, type CodeType } from './types';

const FORMATS: Record<CodeType, BarcodeType> = {
  'code-128': 'code128',
  'code-39': 'code39',
  'code-93': 'code93',
  'ean-13': 'ean13',
  'ean-8': 'ean8',
  itf: 'itf14',
  'upc-e': 'upc_e',
  'upc-a': 'upc_a',
  qr: 'qr',
  'pdf-417': 'pdf417',
  aztec: 'aztec',
  'data-matrix': 'datamatrix',
  codabar: 'codabar',
};

/** The library reports only frames that hold a code. */
const EMPTY_FRAME_MS = 300;
const FOCUS_LOCK_MS = 1500;
const PHOTO_QUALITY = 0.8;

/** `data` is a display form, which drops parts of links and contact cards. */
const textOf = ({ raw, data }: BarcodeScanningResult) => raw || data;

export const camera: CameraAccess = {
  hasPermission: async () => (await ExpoCamera.getCameraPermissionsAsync()).granted,
  requestPermission: async () => (await ExpoCamera.requestCameraPermissionsAsync()).granted,
  async readCodes(uri) {
    const results = await ExpoCamera.scanFromURLAsync(uri, Object.values(FORMATS));
    return results.map(textOf);
  },
};

export function Camera(props: CameraProps) {
  const { ref, style, torch, codeTypes } = props;
  const latest = useRef(props);
  latest.current = props;
  const view = useRef<CameraView>(null);
  const [isAllowed, setIsAllowed] = useState(false);
  const [isReady, setIsReady] = useState(false);
  const [isFocusing, setIsFocusing] = useState(false);

  useEffect(() => {
    let isMounted = true;
    camera.requestPermission().then(
      (granted) => isMounted && (granted ? setIsAllowed(true) : latest.current.onFailure('denied')),
      () => isMounted && latest.current.onFailure('unavailable'),
    );
    return () => {
      isMounted = false;
    };
  }, []);

  const isScanning = isReady && Boolean(codeTypes);
  useEffect(() => {
    if (!isScanning) return;
    let last = Date.now();
    const emptyFrames = setInterval(() => {
      // After the JavaScript thread was busy, frames that hold a code may still wait to be reported.
      const isLate = Date.now() - last > 2 * EMPTY_FRAME_MS;
      last = Date.now();
      if (!isLate) latest.current.onCodes?.([]);
    }, EMPTY_FRAME_MS);
    return () => clearInterval(emptyFrames);
  }, [isScanning]);

  useEffect(() => {
    if (!isFocusing) return;
    const timer = setTimeout(() => setIsFocusing(false), FOCUS_LOCK_MS);
    return () => clearTimeout(timer);
  }, [isFocusing]);

  useImperativeHandle(ref, () => ({
    async takePhoto() {
      if (!view.current) throw new Error('The camera is not ready');
      const { uri, width, height } = await view.current.takePictureAsync({ quality: PHOTO_QUALITY });
      return { uri, width, height };
    },
    // The library can only refocus on the centre.
    focus: async () => setIsFocusing(true),
  }));

  const report = (result: BarcodeScanningResult) =>
    latest.current.onCodes?.(codesOf(FORMATS, result.type, textOf(result)));

  if (!isAllowed) return <View style={style} />;
  return (
    <CameraView
      // The decoder takes its symbologies when the camera starts.
      key={codeTypes?.join()}
      ref={view}
      style={style}
      enableTorch={torch}
      autofocus={isFocusing ? 'on' : 'off'}
      barcodeScannerSettings={codeTypes && { barcodeTypes: codeTypes.map((type) => FORMATS[type]) }}
      onBarcodeScanned={codeTypes && report}
      onCameraReady={() => {
        setIsReady(true);
        // The library cannot tell whether there is a torch; back cameras nearly always have one.
        latest.current.onReady?.({ hasTorch: true });
      }}
      onMountError={() => latest.current.onFailure('unavailable')}
    />
  );
}
