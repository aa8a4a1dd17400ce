import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import { GlobalData } from '@client/vek-component/provider/GlobalData';

/** The settings of a list of goods to pick. */
export interface PickingSetting {
  /** Prints the picking bills that are created. */
  autoPrint: boolean;
}

/** Each list has its own settings, kept on the device for each account. */
export type PickingListName = 'waitPicking' | 'requireGoodsPicking';

export const initPickingSetting: PickingSetting = { autoPrint: false };

const keyOf = (list: PickingListName) => `${list}Setting-${GlobalData.provider?.userInfo?.epid}`;

export const loadPickingSetting = async (list: PickingListName): Promise<PickingSetting> =>
  (await loadStored(keyOf(list), recordOf<PickingSetting>())) ?? initPickingSetting;

export const savePickingSetting = (list: PickingListName, setting: PickingSetting): Promise<void> =>
  localStorage.save({ key: keyOf(list), data: setting });
