import { HandheldScanner } from '@client/platform/handheld-scanner';
import { observer } from 'mobx-react-lite';
import { useCommonParams } from '../provider/commonParams';
import { tellScan, waitingScreens } from './scanChannel';

/**
 * Listens to the terminal's scanner. The provider mounts it once. It also listens on pages without scans, because a code
 * may still be arriving when the next page opens.
 */
export const PDAScanner = observer(function PDAScanner() {
  const { isPDA } = useCommonParams();
  const isAwaited = waitingScreens.get() > 0;
  return isPDA ? <HandheldScanner ignoresTextFields={!isAwaited} onCode={tellScan} /> : null;
});
