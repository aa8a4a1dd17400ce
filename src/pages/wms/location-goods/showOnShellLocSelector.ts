/*
 * Shows the names of the given locations in a bottom menu and hands the whole chosen location, not
 * just its name, to the caller's callback.
 */
import type { OtherLocation } from '@client/contract/locations';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';

interface OnShellLocSelectorOptions {
  desc?: string;
  otherLocats: readonly OtherLocation[];
  onChange(location: OtherLocation): void;
}

/** Offers the locations where goods lie already. */
export function showOnShellLocSelector({ desc, otherLocats, onChange }: OnShellLocSelectorOptions): void {
  const options = otherLocats.map(({ locatName }) => locatName);
  showBottomModalMenus({ topTitle: desc, options }, (index) => {
    // The menu reports a position, which fits `otherLocats` because the options keep its order; an
    // index outside the list picks nothing.
    const chosen = otherLocats[index];
    if (chosen) onChange(chosen);
  });
}
