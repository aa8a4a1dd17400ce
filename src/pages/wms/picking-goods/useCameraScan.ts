import { useEffect, useRef } from 'react';
import { useNavigation } from '@/core/navigation/useNavigation';
import { CLOSE_REASON, type CloseReason } from '@/pages/scan/scanBridge';

/** Scans one code after the other with the camera. `close` ends that, so that a question isn't asked above it. */
export function useCameraScan(onCode: (code: string) => unknown) {
  const navigation = useNavigation();
  const closer = useRef<(reason: CloseReason) => void>(undefined);
  const latest = useRef(onCode);
  useEffect(() => {
    latest.current = onCode;
  });

  return {
    open() {
      navigation.navigate('Scan', {
        type: 'qrcode',
        shouldGoBackWhenRecieve: false,
        completeHanlder: (code) => void latest.current(code),
        registerCloser: (close) => {
          closer.current = close;
        },
        onClose: () => {
          closer.current = undefined;
        },
      });
    },
    close: () => closer.current?.(CLOSE_REASON.HOST_INTERRUPTED),
  };
}
