import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { LocationTypes } from '@client/vek-component/scan/localParseCode';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';

/** What `handleBarCode` resolves with when the code named a storage location, or opened a page. */
export const LOCATION_CODE_HANDLED = Symbol('LOCATION_CODE_HANDLED');

export interface ScannedLocation {
  id: Id;
  name: string;
  capacity?: Id;
  delFlag?: Id;
}

export type LocationScanAction =
  'apply-selector' | 'apply-form-head' | 'hint-readonly' | 'hint-tap-style-first' | 'hint-no-locat-mode';

export function resolveLocationScanAction(state: {
  /** "1": one location for the bill; "2" and "3": one per style. */
  wmsLocatOnMode?: Id;
  isEditView?: boolean;
  selectorOpen?: boolean;
}): LocationScanAction {
  if (state.selectorOpen) return 'apply-selector';
  if (state.isEditView) return 'hint-readonly';
  const mode = String(state.wmsLocatOnMode);
  if (mode === '1') return 'apply-form-head';
  return mode === '2' || mode === '3' ? 'hint-tap-style-first' : 'hint-no-locat-mode';
}

export function getLocationScanHint(action: LocationScanAction): string | undefined {
  if (action === 'hint-tap-style-first') return i18n.t('purLocatScanTapStyleFirst');
  if (action === 'hint-no-locat-mode') return i18n.t('purLocatScanNoLocatMode');
  return action === 'hint-readonly' ? i18n.t('purLocatScanReadonly') : undefined;
}

export const isSpecialScanLocat = (id: Id | undefined): boolean => [-2, -3, -4].includes(Number(id));

/** Location -1 belongs to every warehouse. */
export function validateScanLocat(
  location: { id: Id; invId?: Id },
  { billInvId }: { billInvId?: Id },
): { ok: true } | { ok: false; reason: 'special' | 'crossInv' } {
  if (isSpecialScanLocat(location.id)) return { ok: false, reason: 'special' };
  return Number(location.id) === -1 || sameId(location.invId, billInvId)
    ? { ok: true }
    : { ok: false, reason: 'crossInv' };
}

/** What a form that accepts location codes supplies. */
export interface LocationScanHost {
  readonly locationSelectorOpen: boolean;
  /** Set by an open location picker. */
  readonly locationSelectorScanHandler?: (location: ScannedLocation) => void;
  getLocationScanOnMode(): string;
  isLocationScanReadonly(): boolean;
  getLocationScanInvId(): Id | undefined;
  applyLocatToFormHead(location: ScannedLocation): void;
  resetLocationScanState(): void;
}

/** A picker that went away without resetting the form counts as closed. */
function currentAction(form: LocationScanHost, logIfStale: string): LocationScanAction {
  if (form.locationSelectorOpen && !form.locationSelectorScanHandler) {
    kwlog(`tryHandleLocationCode ${logIfStale}`);
    form.resetLocationScanState();
  }
  return resolveLocationScanAction({
    wmsLocatOnMode: form.getLocationScanOnMode(),
    isEditView: form.isLocationScanReadonly(),
    selectorOpen: form.locationSelectorOpen,
  });
}

function throwHint(action: LocationScanAction) {
  const hint = getLocationScanHint(action);
  if (hint) throw new Error(hint);
}

/**
 * True when the code was a location code and has been dealt with; false when it is to be looked up as goods.
 * Rejects with a message for the user.
 */
export async function tryHandleLocationCode(form: LocationScanHost, code: string): Promise<boolean> {
  const scanDataSvc = container.resolve(ScanDataSvc);
  const parsed = await scanDataSvc.parseCode({ code }).catch((error: Error) => {
    kwlog(`tryHandleLocationCode parseCode error ${error.message}`);
  });
  if (!parsed || !LocationTypes.some((type) => type === parsed.type)) return false;

  // A code that begins with "HW" may just as well be a barcode.
  const mayBeGoods = parsed.type === 'locationCodeHW';
  const firstAction = currentAction(form, 'stale selector flag, reset');
  if (!mayBeGoods) throwHint(firstAction);

  const invId = String(form.getLocationScanInvId() ?? '');
  const response = await scanDataSvc.getLocInfoByCode(parsed, { invId, silent: mayBeGoods });
  if (!isIdSet(response?.data?.id)) {
    if (mayBeGoods) kwlog(`tryHandleLocationCode HW code not a locat, fallback goods ${code}`);
    // A failed lookup has told the user already.
    if (mayBeGoods || !response) return !mayBeGoods;
    kwlog(`tryHandleLocationCode locat detail without id ${code}`);
    throw new Error(i18n.t('purLocatScanFailed'));
  }

  const action = currentAction(form, 'selector gone during lookup, re-resolve');
  throwHint(action);
  const { id, name, capacity, delFlag } = response.data;
  if (isSpecialScanLocat(id)) throw new Error(i18n.t('purLocatScanSpecial'));
  try {
    const location = { id, name, capacity, delFlag };
    if (action === 'apply-selector') form.locationSelectorScanHandler?.(location);
    else form.applyLocatToFormHead(location);
  } catch (error) {
    kwlog(`tryHandleLocationCode apply error ${error}`);
    throw new Error(i18n.t('purLocatScanFailed'));
  }
  toast.show(i18n.t('purLocatScanApplied', { name }));
  return true;
}
