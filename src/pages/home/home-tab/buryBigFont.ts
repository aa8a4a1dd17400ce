/*
 * Sends the bigFont usage event if a positive font scale is stored, then saves a marker that ends
 * later calls early.
 */
import { localStorage } from '@client/base/storage/localStorage';
import type { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';

const key = 'buryBigFont';

/** Records, once per installation, that the user has a larger font size. */
export async function buryBigFont(burySvc: BuryingPointSvc): Promise<void> {
  kwlog('buryBigFont-----');
  const isSent = await localStorage.load<string>({ key }).catch(() => undefined);
  if (isSent !== undefined) {
    kwlog('已经上传过大字体埋点');
    return;
  }
  kwlog('大字体埋点');
  const scale = await localStorage.load<number>({ key: 'CustomFontScale' }).catch(() => 0);
  // No marker is saved here, so a user who enlarges the font later is still recorded.
  if (!(scale > 0)) return;
  kwlog(`大字体埋点scale${scale}`);
  burySvc.pointUMEvent('bigFont');
  await localStorage.save({ key, data: '1' });
}
