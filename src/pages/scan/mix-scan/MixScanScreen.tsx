/*
 * Feeds codes from the camera, hardware scanners and photos to a `MixScanStore`, which decides
 * what they are. The store's `active` flag switches the camera, and a hardware scan that comes
 * while it is off only gets the "covered" feedback.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import { CameraScanPage } from '../CameraScanPage';
import { MixScanStore } from './MixScanStore';

const MixScanPage = observer(function MixScanPage({ navigation, route: { params } }: ScreenProps<'MixScan'>) {
  const store = useLocalStore<MixScanStore>();
  const isFocused = useScreenFocus();

  useEffect(() => {
    if (!isFocused) return;
    store.setPage({ params, close: () => navigation.goBack() });
    // Runs when the focus is lost as well as on unmount, because `isFocused` is a dependency.
    // Without a page the store ignores new codes, and a late response opens nothing.
    return () => store.setPage(undefined);
  }, [store, params, navigation, isFocused]);

  // Hardware scanners do not report the symbology.
  useScannerCodes((code) =>
    store.active ? store.takeCode(code, code.includes('://')) : scanFeedback.covered(),
  );

  return (
    <CameraScanPage
      active={store.active}
      onRecievedData={(code, type) => store.takeCode(code, type === 'qr')}
      onPhotoClick={() => store.onPhotoClick()}
    />
  );
});

export const MixScanScreen = withLocalStore(MixScanPage, MixScanStore);
