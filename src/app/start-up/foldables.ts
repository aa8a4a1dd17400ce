/*
 * Installs both parts of the two-pane dialog support once, on import.
 */
import { installDuoSiblingWrapper } from '@client/base/dialogs/duoLayers';
import { installDuoActionSheet } from '@client/ui/action-sheet/installDuoActionSheet';

installDuoSiblingWrapper();
installDuoActionSheet();
