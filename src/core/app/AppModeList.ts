/*
 * Pairs application modes with the texts that describe them, looked up by key.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { AppMode } from '@client/contract/values';

interface AppModeEntry {
  readonly appMode: AppMode;
  readonly title: string;
  readonly subTitle: string;
}

const entry = (appMode: AppMode, title: TextKey, subTitle: TextKey): AppModeEntry => ({
  appMode,
  // A getter, so the text is translated on each read. A plain property would keep the language
  // that was active when the module loaded.
  get title() {
    return i18n.t(title);
  },
  get subTitle() {
    return i18n.t(subTitle);
  },
});

/** The application modes that a staff member can be given. */
export const AppModeList: readonly AppModeEntry[] = [
  entry(AppMode.VEK, 'shopApp', 'shopModeDescription'),
  entry(AppMode.WMS, 'warehouseApp', 'receivePickAndDeliver'),
];
