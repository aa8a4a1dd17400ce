import { Navigator } from './Navigator';

/** The app's main navigator; the root component binds it. */
export const masterNavigator = new Navigator();

export const setMasterNavigator = masterNavigator.setNavigator;
