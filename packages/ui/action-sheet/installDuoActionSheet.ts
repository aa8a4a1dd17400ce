/*
 * Gives action sheets opened from now on the Duo safe-area container on Duo hardware, and returns
 * whether it did.
 */
import { DuoSheetSafeAreaView } from '@client/base/window/DuoSheetSafeAreaView';
import { isDuoHardware } from '@client/base/window/duoHardware';
import { actionSheet } from './actionSheet';

export function installDuoActionSheet(): boolean {
  if (isDuoHardware()) actionSheet.setSafeAreaContainer(DuoSheetSafeAreaView);
  return isDuoHardware();
}
