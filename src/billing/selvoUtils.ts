import type { BillBody } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import type { BillLine } from './lines/billLine';

/** A partner's shared bill is opened by a code that starts with this. */
export const SELVO_CODE_PREFIX = 'SELVO:';

export type SelvoScanAction = 'navigate' | 'disabledPrompt' | 'unrecognized';

/** `enabled` is the value of the system parameter "selvo_code_enable". */
export function resolveSelvoScanAction(code: string, enabled: string | undefined): SelvoScanAction {
  if (!code.startsWith(SELVO_CODE_PREFIX)) return 'unrecognized';
  return enabled === '1' ? 'navigate' : 'disabledPrompt';
}

/** The partner's bill that lines were taken from. */
export interface SelvoRecord {
  /** The partner's account. */
  srcEpid?: Id;
  srcSn?: string;
  srcBillno?: string;
  srcBilltype?: Id;
  /** The partner's company. */
  srcComp?: string;
  /** The own styles that its lines became. */
  styleIds: readonly string[];
}

/** The styles of the lines, each once. */
export const extractStyleIds = (lines: readonly Pick<BillLine, 'mat_propdres_styleid'>[]): string[] => [
  ...new Set(lines.map((line) => String(line.mat_propdres_styleid))),
];

/** Whether handed-over lines are taken as they are, also in quick-bill mode. */
export const shouldDisableQuickBillForSelvo = (selvo?: SelvoRecord, isFromCopy = false): boolean =>
  isFromCopy || Boolean(selvo);

/** Whether handed-over lines take the form's own sale prices. */
export const shouldRefreshGoodsPrice = (selvo?: SelvoRecord): boolean => Boolean(selvo);

/** Whether handed-over lines take purchase prices: they come from a sale or from a partner. */
export const shouldRefreshPriceAsPurprice = (isCopyFormSale = false, selvo?: SelvoRecord): boolean =>
  isCopyFormSale || Boolean(selvo);

/** Whether leaving a form leads to the home page, not back to the partner's bill. */
export const shouldSelvoBackGoHome = ({ selvo }: { selvo?: SelvoRecord } = {}): boolean => Boolean(selvo);

/** By the field `selvoFlag` of a list's row. */
export const isSelvoBill = (selvoFlag: Id | undefined): boolean => String(selvoFlag) === '1';

/** The record with the styles that are still on the bill; nothing when none is left. */
export function pruneSelvo(
  selvo: SelvoRecord | undefined,
  lines: readonly Pick<BillLine, 'mat_propdres_styleid'>[],
): SelvoRecord | undefined {
  if (!selvo) return undefined;
  const held = new Set(extractStyleIds(lines));
  const styleIds = selvo.styleIds.filter((id) => held.has(String(id)));
  if (styleIds.length === selvo.styleIds.length) return selvo;
  return styleIds.length ? { ...selvo, styleIds } : undefined;
}

/** Marks the bill of a save as made from a partner's bill, while it has goods of that bill. */
export function withSelvoFlag<Body extends Partial<BillBody>>(
  body: Body,
  selvo: SelvoRecord | undefined,
  lines: readonly Pick<BillLine, 'mat_propdres_styleid'>[],
): Body {
  const held = pruneSelvo(selvo, lines);
  if (!held) return body;
  const { styleIds, ...source } = held;
  return { ...body, selvoFlag: '1', ...source };
}
