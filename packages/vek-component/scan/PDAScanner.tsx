import { HandheldScanner } from '@client/platform/handheld-scanner';
import { observer } from 'mobx-react-lite';
import { useCommonParams } from '../provider/commonParams';
import { tellScan, waitingScreens } from './scanChannel';

/** Listens to the terminal's scanner while a screen waits for scans. The provider mounts it once. */
export const PDAScanner = observer(function PDAScanner() {
  const { isPDA } = useCommonParams();
  return isPDA && waitingScreens.get() > 0 ? <HandheldScanner onCode={tellScan} /> : null;
});
