/*
 * Turns a home message into a plain description of its card: lines of toned text plus an optional
 * icon, title, label, like flag and link. messageLayout picks a builder by the message's tagOne,
 * falls back to goodsList, and then drops the lines without text. The builders return data and
 * render nothing; the small helpers above them turn absent fields into empty text and build the
 * lines. dayText stands apart and shortens a date for display.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import { isIdSet } from '@client/base/util/isIdSet';
import { type HomeMessage, type MessageBody, MessageTag, StockAlertType } from '@client/contract/messages';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';

export type Tone = 'accent' | 'green' | 'red' | 'grey' | 'tag';

/** A run of text within a line. */
export interface Span {
  text: string;
  tone?: Tone;
}

export interface MessageLayout {
  icon?: 'parcel';
  /** Used if the body has no title. */
  title?: string;
  /** At the right end of the head row. */
  label?: Span;
  hasLike?: boolean;
  /**
   * Each inner array is one line, and its spans follow one another without a separator, so any
   * space between them must be part of their text.
   */
  lines: Span[][];
  /** Ends with a row that says "View details". */
  hasDetailRow?: boolean;
  link?: RouteLink;
}

type Layout = (body: MessageBody, message: HomeMessage) => MessageLayout;

const { t } = i18n;

/**
 * A missing text becomes '' instead of the word "undefined". The filter at the end of
 * messageLayout relies on this to recognise an empty line.
 */
const span = (text: string | undefined, tone?: Tone): Span => ({ text: String(text ?? ''), tone });
/**
 * The name and colon stay when the value is missing, so such a line counts as text and is kept: a
 * new order without a body still shows "Customer: ".
 */
const field = (key: TextKey, value: string | undefined, colon = punctuate`：`) =>
  `${t(key)}${colon}${value ?? ''}`;
const phoneOf = (customerPhone: string | undefined) =>
  container.resolve(BizParamsStore).customerPhone(customerPhone);
/**
 * join writes undefined as '' but keeps the separator around it, so an optional part has to be
 * left out of the arguments altogether, as goodsList does with colour and size.
 */
const line = (...texts: (string | undefined)[]) => [span(texts.join('  '))];

/**
 * No type gives no label. Any type other than over takes the short wording in red.
 */
function trendLabel(type: string | undefined, overKey: TextKey, shortKey: TextKey) {
  if (!type) return undefined;
  return type === StockAlertType.over ? span(t(overKey), 'green') : span(t(shortKey), 'red');
}

/**
 * The number is a span of its own because a tone applies to a whole span. Without data the card
 * has the text line alone.
 */
const hotStyle: Layout = ({ text, data = [] }) => ({
  lines: [
    line(text),
    ...data.map(({ styleCode, styleName, num }) => [
      ...line(styleCode, styleName, t('_list._tag.sale')),
      span(num, 'accent'),
    ]),
  ],
});

/**
 * A type that is not listed here gives undefined, and the card then has no link.
 */
const ALERT_LISTS: Record<string, RouteLink | undefined> = {
  [StockAlertType.over]: { screen: 'StockIn' },
  [StockAlertType.short]: { screen: 'StockOut' },
};

/** Stock alerts, and every kind without a layout of its own. */
const goodsList: Layout = ({ tagOne, stockAlertType = '', data = [] }, message) => {
  // The wording is chosen once for the card and each row appends its own number: type over with
  // num '3' ends in "Stock over 3" in English.
  const distance = `${t('stock')}${t(stockAlertType === StockAlertType.over ? 'overPrefix' : 'stockShortByPrefix')}`;
  return {
    label: trendLabel(stockAlertType, 'overstock', 'lowStock'),
    lines: data.map(({ styleCode, styleName, colorName, sizeName, num = '' }) =>
      line(styleCode, styleName, ...(colorName && sizeName ? [colorName + sizeName] : []), distance + num),
    ),
    hasDetailRow: true,
    link: [tagOne, message.tagOne].includes(MessageTag.stockAlert) ? ALERT_LISTS[stockAlertType] : undefined,
  };
};

/**
 * Keyed by tagOne. The undefined in the type makes the caller deal with a tag that has no entry.
 */
const LAYOUTS: Record<string, Layout | undefined> = {
  [MessageTag.bigOrder]: ({ text, billNo, dwName }) => ({
    hasLike: true,
    lines: [line(text), line(field('billNo', billNo)), line(field('customerField', dwName))],
  }),
  [MessageTag.orderChange]: ({ stockAlertType, modifyBy, modifyContent }) => ({
    label: trendLabel(stockAlertType, 'orderIncreased', 'orderReduced'),
    lines: [line(field('opTimePerson', modifyBy)), line(field('opContent', modifyContent))],
  }),
  [MessageTag.dailyReport]: ({ text, totalSumRatio, totalSum, totalNum }) => ({
    label: span(field('figureChange', totalSumRatio), 'red'),
    lines: [line(text), line(field('money', totalSum)), line(field('num', totalNum))],
  }),
  [MessageTag.hotStyle]: hotStyle,
  [MessageTag.weeklyHotStyle]: hotStyle,
  [MessageTag.customerOrder]: ({ text, nameInUpstream, totalNum, totalMoney }) => ({
    hasLike: true,
    lines: [
      line(text),
      line(field('customerField', nameInUpstream)),
      line(field('num', totalNum), field('money', totalMoney)),
    ],
  }),
  // The first line is split into spans so that the flag and the set type can each have a tone. The
  // fields of the last line pass a space in place of the colon.
  [MessageTag.packageTrack]: ({ packFlag, setType, opName, opTime, billNo, dwxxName, num }) => ({
    icon: 'parcel',
    title: t('parcelStatusChanged'),
    lines: [
      [
        span(punctuate`${t('_billing.packTrackStatusChangedTitle')}：`),
        span(packFlag, 'accent'),
        span(setType, 'tag'),
      ],
      [span(`${field('opTimePerson', opName)}  ${field('opTimeDate', opTime)}`, 'grey')],
      line(field('billNo', billNo, ' '), field('customerField', dwxxName, ' '), field('num', num, ' ')),
    ],
  }),
  // createdDate comes from the message itself, the other values from its body. The link needs a
  // set orderId, so { orderId: '5' } opens the bill with id '5' and an absent body gives no link.
  // An empty phone text is shown as '-'.
  [MessageTag.newOrder]: (
    { orderId, clientName, phone, styleCount, detCount, totalSum = '' },
    { createdDate },
  ) => ({
    icon: 'parcel',
    lines: [
      line(field('opTimeDate', createdDate)),
      line(field('customerField', clientName), field('contactPhone', phoneOf(phone) || '-')),
      [
        ...[
          span(t('totalPrefix')),
          span(styleCount, 'accent'),
          span(t('stylesSuffix', { count: styleCount })),
          span(detCount, 'accent'),
        ],
        ...[
          span(punctuate`${t('piecesSuffix')}  ${t('totalAmount')}：`),
          span(container.resolve(BizParamsStore).moneyText(totalSum), 'accent'),
        ],
      ],
    ],
    link: isIdSet(orderId) ? { screen: 'SaleOrderBillForm', payLoad: { id: orderId } } : undefined,
  }),
};

/** What a message's card shows, in the current language. Lines without any text are left out. */
export function messageLayout(message: HomeMessage): MessageLayout {
  // An absent body becomes {} so that the builders can destructure it. The choice goes by the
  // message's own tagOne: with '7' outside and '89' in the body, goodsList is used, and it reads
  // the inner tag for its link.
  const layout = (LAYOUTS[message.tagOne] ?? goodsList)(message.body ?? {}, message);
  // One span with text is enough to keep a line. The filtered lines must come after the spread, or
  // the builder's unfiltered ones would win.
  return { ...layout, lines: layout.lines.filter((spans) => spans.some(({ text }) => text)) };
}

/** Month and day, and the time if the date has one. */
export function dayText(createdDate = ''): string {
  // '2026-03-04 10:00' splits into '2026', '03' and '04 10:00', so the time travels with the day
  // and the result is '03-04 10:00'. '20260304' has no dashes, day is undefined and the result is
  // ''.
  const [, month, day] = createdDate.split('-');
  return day === undefined ? '' : `${month}-${day}`;
}
