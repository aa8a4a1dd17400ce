import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { useRef } from 'react';
import { useNavigation } from '@/core/navigation/useNavigation';
import { CLOSE_REASON, type CloseReason } from '@/pages/scan/scanBridge';

/** Scans one code after the other with the camera. `close` ends that, so that a question isn't asked above it. */
export function useCameraScan(onCode: (code: string) => unknown) {
  const navigation = useNavigation();
  const closer = useRef<(reason: CloseReason) => void>(undefined);
  const handleCode = useLatestCallback(onCode);

  return {
    open() {
      navigation.navigate('Scan', {
        type: 'qrcode',
        shouldGoBackWhenRecieve: false,
        completeHanlder: (code) => void handleCode(code),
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
