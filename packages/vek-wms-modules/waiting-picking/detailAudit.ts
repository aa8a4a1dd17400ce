import { isIdSet } from '@client/base/util/isIdSet';
import type { WaitingOrder } from '@client/contract/ordersToPick';

/** At most this many order lines go into one approval request. */
export const AUDIT_DET_MAX = 200;

/** 0: the lines that wait for an approval, 1: the approved ones. */
export type AuditTab = 0 | 1;

/** The warehouse's settings for the approval of order lines. */
export interface WmsAuditParam {
  pickingRequireOrderAudit?: number | string;
  auditEnd?: number | string;
}

type Settings = WmsAuditParam | undefined;

export const isDetailAuditMode = (settings: Settings) => Number(settings?.pickingRequireOrderAudit) === 2;

export const isAuditEnd = (settings: Settings) => Number(settings?.auditEnd) === 1;

/** Whether order lines are approved in this warehouse's list. */
export const isDetailAuditView = (settings: Settings) => isDetailAuditMode(settings) && isAuditEnd(settings);

export const buildAuditTabParam = (settings: Settings, tab: AuditTab): { auditTabValue?: AuditTab } =>
  isDetailAuditView(settings) ? { auditTabValue: tab } : {};

/** What the buttons below the list do. */
export function resolveBottomMode(settings: Settings, tab: AuditTab): 'verify' | 'cancelVerify' | 'legacy' {
  if (!isDetailAuditView(settings)) return 'legacy';
  return tab === 0 ? 'verify' : 'cancelVerify';
}

export const shouldShowPickingAssignEntries = (settings: Settings) => !isDetailAuditView(settings);

export const isOverAuditLimit = (count: number) => count > AUDIT_DET_MAX;

type Line = Pick<WaitingOrder['items'][number], 'orderDetId'>;

/** The ids of the order lines, each once. */
export const collectCheckedOrderDetIds = (checked: readonly Line[]): string[] => [
  ...new Set(
    checked
      .map(({ orderDetId }) => orderDetId)
      .filter(isIdSet)
      .map(String),
  ),
];
