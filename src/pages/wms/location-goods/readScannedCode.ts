import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { LocationTypes } from '@client/vek-component/scan/localParseCode';
import { Keyboard } from 'react-native';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import type { LocationGoodsStore } from './LocationGoodsStore';
import type { NamedLocation } from './locationRow';

/** `location` is missing if the code names none, or if the lookup failed, which the user is told. */
export async function readLocationCode(
  code: string,
): Promise<{ isLocation: boolean; location?: NamedLocation }> {
  const scanDataSvc = container.resolve(ScanDataSvc);
  const parsed = await scanDataSvc.parseCode({ code });
  if (!LocationTypes.includes(parsed.type)) return { isLocation: false };
  const found = (await scanDataSvc.getLocInfoByCode(parsed))?.data;
  if (!found?.id) return { isLocation: true };
  const { id, name, capacity, delFlag } = found;
  return { isLocation: true, location: { id, name, capacity, delFlag } };
}

/** Passes a scanned location to `onLocation`, and counts any other code as a piece of goods. */
export async function handleBarCode(
  store: LocationGoodsStore,
  code: string,
  onLocation: (location: NamedLocation) => unknown,
): Promise<void> {
  if (store.isReadOnly) return;
  try {
    const { isLocation, location } = await readLocationCode(code);
    if (location) await onLocation(location);
    if (isLocation) return;
    if (!store.goodsLocationId) {
      toast.show(i18n.t('chooseLocationFirst'));
      return;
    }
    if (store.checkHasSameUnicode(code)) return;
    Keyboard.dismiss();
    await store.scanGoods(code);
  } catch (error) {
    toast.show((error as Error).message);
  }
}
