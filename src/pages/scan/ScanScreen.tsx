/*
 * Brings codes from the camera, a hardware scanner or a photo together in `deliver`, which passes
 * them to the opener's `completeHanlder`. The scan ends through `end`, which lets only the first
 * ending report. The effects live longer than one render, so they reach the current parameters
 * through `latest`.
 */
import type { CameraFailure } from '@client/platform/camera/types';
import { cameraFailureText } from '@client/vek-component/camera/CameraPreview';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { useEffect, useRef, useState } from 'react';
import { AppState } from 'react-native';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { type ScannerSource, useScannerCodes } from '@/hooks/useScannerCodes';
import { CameraScanPage } from './CameraScanPage';
import { readCodeFromPhoto } from './readCodeFromPhoto';
import { CLOSE_REASON, type CloseReason, SCAN_ERROR } from './scanBridge';

/** Hands each scanned text to its opener. A continuous scan ends with one call of `onClose` or `onError`. */
export function ScanScreen({ navigation, route }: ScreenProps<'Scan'>) {
  const params = route.params ?? {};
  const { continuous, shouldGoBackWhenRecieve } = params;
  const [isCameraReady, setIsCameraReady] = useState(false);
  // A ref, because a second event may come before the next render and must already see the change.
  const isOver = useRef(false);

  function end(report: () => void, isLeaving = false) {
    if (isOver.current) return;
    // Set before `goBack`, which triggers `beforeRemove`: its listener would otherwise report
    // USER_CANCEL on top of the real reason.
    isOver.current = true;
    // First, because the opener's callback may open another page.
    if (!isLeaving) navigation.goBack();
    report();
  }

  // `isLeaving` says that the page is already on its way out, so that `end` does not go back a
  // second time.
  const close = (reason: CloseReason, isLeaving?: boolean) => end(() => params.onClose?.(reason), isLeaving);
  const latest = useRef({ close, params });
  latest.current = { close, params };

  useEffect(() => {
    latest.current.params.registerCloser?.((reason) => latest.current.close(reason));
    const unsubscribe = navigation.addListener('beforeRemove', () =>
      latest.current.close(CLOSE_REASON.USER_CANCEL, true),
    );
    return () => {
      unsubscribe();
      // Covers an unmount that no other ending came before. After a normal ending it does nothing.
      latest.current.close(CLOSE_REASON.HOST_INTERRUPTED, true);
    };
  }, [navigation]);

  // Not before the camera runs: Android's permission dialog also sends the app to the background.
  useEffect(() => {
    if (!continuous || !isCameraReady) return;
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'background') latest.current.close(CLOSE_REASON.HOST_INTERRUPTED);
    });
    return () => subscription.remove();
  }, [continuous, isCameraReady]);

  function deliver(code: string | undefined, source?: ScannerSource) {
    // An empty result, such as a cancelled photo choice, is ignored, and so is a code that arrives
    // after the end.
    if (!code || isOver.current) return;
    // Other openers play the sound that fits their result.
    if (continuous) scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
    // Ending with the code itself means that `onClose` is not called afterwards.
    if (shouldGoBackWhenRecieve) end(() => params.completeHanlder?.(code, source));
    else params.completeHanlder?.(code, source);
  }
  useScannerCodes(deliver);

  function fail(failure: CameraFailure) {
    const code = failure === 'denied' ? SCAN_ERROR.CAMERA_NOT_AUTHORIZED : SCAN_ERROR.CAMERA_UNAVAILABLE;
    // Without `onError` a camera failure does not end the scan, and the page stays open.
    if (params.onError) end(() => params.onError?.(code, cameraFailureText(failure)));
  }

  return (
    <CameraScanPage
      type={params.type}
      onRecievedData={(code) => deliver(code)}
      onReady={() => setIsCameraReady(true)}
      onFailure={fail}
      onPhotoClick={continuous ? undefined : () => readCodeFromPhoto().then(deliver)}
    />
  );
}
