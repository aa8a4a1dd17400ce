import type { CallParams } from '@client/base/request/requestConfig';

export const CLOUD_CONNECT_TYPE_ID = '3';

export const CLOUD_ONLY_PRINT_API_KEYS: readonly string[] = [
  'qv-print-pdf-cloudBox',
  'qv-logis-printLogisOrderByCloudBox',
];

/** These may name a connect type, but print nothing new. */
const MANAGEMENT_API_KEYS: readonly string[] = [
  'qv-print-listPrintTasks',
  'qv-print-reprintPrintTask',
  'qv-print-markPrintTasksNotified',
  'qv-print-clearFailedPrintTasks',
  'qv-print-getTaskStatus',
  'qv-print-printer-list',
  'qv-print-printer-getByClientDeviceNo',
  'qv-print-v2-printerConfig-findBySnAndClientDeviceNo',
  'qv-print-v2-printerConfig-getById',
];

/** The trimmed, non-empty items of an array or of a comma-separated text. */
const itemsOf = (value: unknown): string[] =>
  (Array.isArray(value) ? value : String(value ?? '').split(','))
    .map((item) => String(item ?? '').trim())
    .filter(Boolean);

export const pickApiKey = (params?: CallParams): string =>
  String(params?.['apiKey'] ?? params?.['interfaceid'] ?? '');

export const isCloudConnectType = (value: unknown): boolean =>
  itemsOf(String(value ?? '')).includes(CLOUD_CONNECT_TYPE_ID);

export const pickPrinterConfigIds = (params?: CallParams): string[] => [
  ...new Set(itemsOf(params?.['printerConfigIds'] ?? params?.['printConfigIds'])),
];

/** Whether a request submits a cloud print. Runs on every request. */
export function isCloudPrintRequest(params?: CallParams): boolean {
  const key = pickApiKey(params);
  if (CLOUD_ONLY_PRINT_API_KEYS.includes(key)) return true;
  if (!key || key.endsWith('-preview') || MANAGEMENT_API_KEYS.includes(key)) return false;
  return isCloudConnectType(params?.['connectTypeIds']);
}
