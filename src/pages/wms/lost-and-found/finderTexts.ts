import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import type { FinderCandidate, MatchType } from '@client/contract/itemFinder';

const MATCH_TEXTS = {
  TAG_CODE: 'lostAndFound_match_TAG_CODE',
  PICKING_BILL_NO: 'lostAndFound_match_PICKING_BILL_NO',
  EXPRESS_NO: 'lostAndFound_match_EXPRESS_NO',
  ORDER_NO: 'lostAndFound_match_ORDER_NO',
  SHIPPING_BILL_NO: 'lostAndFound_match_SHIPPING_BILL_NO',
} as const satisfies Record<MatchType, string>;

/** All distinct values, or the first one with `countText` for how many there are; "-" without any. */
export function formatMultiValue(
  values: readonly unknown[] | undefined,
  mode?: 'all',
  countText?: (count: number) => string,
): string {
  const texts = [
    ...new Set((values ?? []).filter((value) => typeof value === 'string' && value.trim() !== '')),
  ];
  if (!texts.length) return '-';
  if (mode !== 'all' && countText && texts.length > 1) return `${texts[0]} ${countText(texts.length)}`;
  return texts.join(punctuate`、`);
}

/** The first value, and how many there are if there are several. */
export const firstAndCount = (values: readonly unknown[]): string =>
  formatMultiValue(values, undefined, (count) => i18n.t('_finder.count', { count: String(count) }));

/** Adds a message that is not in the list yet. */
export const appendCallMessage = (messages: readonly string[], message: string): readonly string[] =>
  message && !messages.includes(message) ? [...messages, message] : messages;

const EXPRESS_KEY = 'EXPRESS:';

/** An unknown type is shown as it is. */
export const getMatchTypeText = (type: string): string =>
  type in MATCH_TEXTS ? i18n.t(MATCH_TEXTS[type as MatchType]) : type;

/** Several parcels of one waybill are one entry. */
export function candidateTexts(candidate: FinderCandidate): { label: string; note: string } {
  const { candidateKey, expressNo, pickingBillCount, pickingBillNo, clientName, matchTypes = [] } = candidate;
  const isExpress = candidateKey.startsWith(EXPRESS_KEY);
  const label = isExpress
    ? i18n.t('lostAndFound_express_bill_count', {
        no: expressNo || candidateKey.slice(EXPRESS_KEY.length),
        count: String(pickingBillCount),
      })
    : `${i18n.t(MATCH_TEXTS.PICKING_BILL_NO)} ${pickingBillNo || '-'}`;
  const notes = [clientName, !isExpress && expressNo, matchTypes.map(getMatchTypeText).join(punctuate`、`)];
  return { label, note: notes.filter(Boolean).join('\n') };
}
