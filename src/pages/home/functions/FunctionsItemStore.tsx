import { singleton } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { type Folder, FunctionsItemModal, type Point } from './FunctionsItemModal';

/** Shows the popup of a folder of functions. */
@singleton()
export class FunctionsItemStore {
  /** `point` is in window coordinates. */
  open(folder: Folder, point: Point): void {
    modalPortal.show(<FunctionsItemModal folder={folder} point={point} />, {
      unique: true,
      containerStyle: { justifyContent: 'flex-start', alignItems: 'flex-start' },
    });
  }
}
