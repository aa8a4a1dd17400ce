/*
 * Takes a scanned code, finds out what kind it is and acts on it. `handleBarCode` has the code
 * parsed and passes it to the handler for locations, goods or picking bills. Each handler checks
 * the user's right before it sends a request, and answers a refusal or a miss with a failure sound
 * and message. Errors thrown on the way end in the one `catch` of `handleBarCode`, so its callers
 * get no rejection from them.
 */
import { container } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { isIdSet } from '@client/base/util/isIdSet';
import { permissionMap } from '@client/contract/permissions';
import type { WorkTrace } from '@client/contract/warehouseHome';
import { toError } from '@client/platform/crash-report/toError';
import { LocationTypes } from '@client/vek-component/scan/localParseCode';
import { SoundToast } from '@client/vek-component/scan/SoundToast';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { type ParsedCode, ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { isAmbiguousHWLocation, shouldFallbackToGoodsCode } from '../locationCodes';
import { showStorageDistributionModal } from '../storage-distribution/showStorageDistributionModal';
import { runWorkTraceScan } from './workTrace';

export type RecordWorkTrace = (pickingBillId: number) => Promise<WorkTrace | undefined>;

const { locationInquiry, searchGoods, workStage } = permissionMap.warehouse;

const fail = (key: TextKey) => SoundToast.fail(i18n.t(key));
/**
 * The service is resolved at each call, not when the module is loaded.
 */
const has = ({ id }: { id: string }) => container.resolve(PermissionSvc).hasPermission(id);

async function handleLocationCode(parsed: ParsedCode): Promise<void> {
  if (!has(locationInquiry)) return fail('notPermitted');
  if (!container.resolve(BizParamsStore).isWmsMode()) return fail('turnOnWarehouseMode');

  // An ambiguous code may still turn out to be a goods code below, so its lookup as a location is
  // silent.
  const silent = isAmbiguousHWLocation(parsed.type);
  const found = await container.resolve(ScanDataSvc).getLocInfoByCode(parsed, { silent });
  const locId = found?.data?.id;
  // This must come before the check of `locId`, which would otherwise report a miss without trying
  // the goods. The goods handler then checks its own right.
  if (shouldFallbackToGoodsCode({ type: parsed.type, locId })) return handleGoodsCode(parsed.info.code);
  if (!isIdSet(locId)) {
    // A failed request has been reported.
    if (found) fail('nothingFoundForCode');
    return;
  }
  // Waits until the open modal is hidden before the page is opened.
  await slideModal.hide();
  master_navigate('VAVUzo_LocDetail', { locId });
}

async function handleGoodsCode(code: string): Promise<void> {
  if (!has(searchGoods)) return fail('notPermitted');
  const sku = await container.resolve(ScanDataSvc).loadStyleResultByCode(code);
  if (!isIdSet(sku?.styleid)) return fail('nothingFoundForCode');
  await slideModal.hide();
  showStorageDistributionModal({
    styleId: sku.styleid,
    hilightSku: { colorId: sku.colorid, sizeId: sku.sizeid },
  });
}

/**
 * Sends nothing unless the code holds a usable number.
 */
async function handlePickingOrderTrace(pickingOrderId: string, record: RecordWorkTrace): Promise<void> {
  if (!has(workStage)) return fail('notPermitted');
  const pickingBillId = Number(pickingOrderId);
  // Refuses both 0 and NaN: "123" becomes 123 and goes on, while "A12" becomes NaN and is reported
  // as invalid.
  if (!pickingBillId) return fail('pickingListCodeInvalid');
  const { tone, msgKey, params } = await runWorkTraceScan(record, pickingBillId);
  const message = i18n.t(msgKey, params);
  // Every tone other than `success` is played as a failure.
  if (tone === 'success') SoundToast.success(message);
  else SoundToast.fail(message);
}

/**
 * Opens the location or the goods of a scanned code, or records a picking bill in the user's work stage. Without `record`,
 * picking bills are refused like other codes.
 */
export async function handleBarCode(code: string, record?: RecordWorkTrace): Promise<void> {
  try {
    const parsed = await container.resolve(ScanDataSvc).parseCode({ code });
    const { type, info } = parsed;
    if (LocationTypes.includes(type)) await handleLocationCode(parsed);
    else if (type === 'goodsCode') await handleGoodsCode(info.code);
    else if (type === 'pickingOrder' && record)
      await handlePickingOrderTrace(info.pickingOrderId ?? '', record);
    else fail('nothingFoundForCode');
  } catch (error) {
    // The service could not be asked, so nothing is known about the code.
    SoundToast.fail(toError(error).message);
  }
}
