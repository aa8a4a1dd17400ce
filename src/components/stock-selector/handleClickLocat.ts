import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import type { Id } from '@client/contract/session';
import { LocatApi } from '@/core/api/LocatApi';
import { UserStore } from '@/core/session/UserStore';
import type { LocationItem } from './locationLists';
import { bindLocationScan, type LocationScanStore } from './locationScan';
import { showStockSelector } from './showStockSelector';

interface LineLocation {
  styleId: Id;
  /** The user's warehouse by default. */
  invId?: Id;
  needRemoveSpecialLoc?: boolean;
  /** The line's current location. */
  locId?: Id;
  locName?: string;
  onChange(location: LocationItem): void;
  scanStore?: LocationScanStore;
}

/** Opens the location picker for a bill line, with the style's recommended locations first. */
export async function handleClickLocat(line: LineLocation): Promise<void> {
  const { styleId, locId, locName = '' } = line;
  const invId = isIdSet(line.invId) ? line.invId : container.resolve(UserStore).user?.invid;
  const api = container.resolve(LocatApi);
  const outcome = await runWithLoading(() => api.recommendStyleLocats({ styleId, invId }), {
    failure: () => {},
  });
  const recommended = outcome.value?.data?.rows ?? [];
  const onChange = ([location]: LocationItem[]) => location && line.onChange(location);

  showStockSelector({
    unshiftData: recommended.length
      ? [{ areaCode: i18n.t('suggestedLocations'), data: recommended, locats: recommended }]
      : [],
    invId,
    needRemoveSpecialLoc: line.needRemoveSpecialLoc,
    isShowDefaultLocation: true,
    ...bindLocationScan(line.scanStore, onChange),
    value: isIdSet(locId) ? [{ id: locId, name: locName }] : [],
    onChange,
  });
  // Shown after the sheet, which would otherwise cover it.
  if (!outcome.ok) alertHelper.alert(outcome.error);
}
