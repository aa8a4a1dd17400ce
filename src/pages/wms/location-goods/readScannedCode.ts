import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { LocationTypes } from '@client/vek-component/scan/localParseCode';
import { Keyboard } from 'react-native';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { refuseScan } from '../picking-goods/refuseScan';
import type { LocationGoodsStore } from './LocationGoodsStore';
import type { NamedLocation } from './locationRow';

/** `location` is missing if the code names none, or if the lookup failed, which the user is told. */
export async function readLocationCode(
  code: string,
): Promise<{ isLocation: boolean; location?: NamedLocation }> {
  const scanDataSvc = container.resolve(ScanDataSvc);
  const parsed = await scanDataSvc.parseCode({ code });
  if (!LocationTypes.includes(parsed.type)) return { isLocation: false };
  const response = await scanDataSvc.getLocInfoByCode(parsed);
  const found = response?.data;
  if (!isIdSet(found?.id)) {
    if (response) refuseScan(i18n.t('purLocatScanFailed'));
    return { isLocation: true };
  }
  const { id, name, capacity, delFlag } = found;
  return { isLocation: true, location: { id, name, capacity, delFlag } };
}

/** Tells the user that the form stays at the locations that were chosen first. */
export const refuseLocation = (...chosen: readonly (NamedLocation | undefined)[]): void =>
  refuseScan(
    i18n.t('_location.alreadyChosen', { names: chosen.flatMap((one) => one?.name ?? []).join(' → ') }),
  );

/** Passes a scanned location to `onLocation`, and refuses any other code. */
export async function takeLocationCode(
  code: string,
  onLocation: (location: NamedLocation) => unknown,
): Promise<void> {
  try {
    const { isLocation, location } = await readLocationCode(code);
    if (location) await onLocation(location);
    else if (!isLocation) scanFeedback.covered();
  } catch (error) {
    refuseScan((error as Error).message);
  }
}

/** Passes a scanned location to `onLocation`, and counts any other code as a piece of goods. */
export async function handleBarCode(
  store: LocationGoodsStore,
  code: string,
  onLocation: (location: NamedLocation) => unknown,
): Promise<void> {
  if (store.isReadOnly) return scanFeedback.noBill();
  try {
    const { isLocation, location } = await store.trackLookUp(readLocationCode(code));
    if (location) await onLocation(location);
    if (isLocation) return;
    if (!store.goodsLocationId) return refuseScan(i18n.t('chooseLocationFirst'));
    if (store.checkHasSameUnicode(code)) return;
    Keyboard.dismiss();
    await store.scanGoods(code);
  } catch (error) {
    refuseScan((error as Error).message);
  }
}
