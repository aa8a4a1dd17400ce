import { assumed } from './assumed';
import { byApiKey, type PageOrder, type ServerResult } from './operation';

/** The values of a message's `tagOne`. */
export const MessageTag = {
  newOrder: '40',
  bigOrder: '85',
  orderChange: '86',
  dailyReport: '87',
  stockAlert: '89',
  hotStyle: '95',
  customerOrder: '100',
  packageTrack: '105',
  weeklyHotStyle: '107',
} as const;

/** The values of `stockAlertType`. On an order change they mean more and fewer pieces. */
export const StockAlertType = { over: '1', short: '2' } as const;
export type StockAlertType = (typeof StockAlertType)[keyof typeof StockAlertType];

export interface MessageGoods {
  styleCode?: string;
  styleName?: string;
  colorName?: string;
  sizeName?: string;
  num?: string;
}

export interface MessageLike {
  /** "1" if the user likes the message. */
  likeFlag?: string;
  /** The names of everyone who likes it. */
  likerStr?: string;
}

type TextField =
  | 'title'
  | 'text'
  | 'tagOne'
  | 'billNo'
  | 'dwName'
  | 'stockAlertType'
  | 'modifyBy'
  | 'modifyContent'
  | 'totalSumRatio'
  | 'totalSum'
  | 'totalNum'
  | 'totalMoney'
  | 'nameInUpstream'
  | 'packFlag'
  | 'setType'
  | 'opName'
  | 'opTime'
  | 'dwxxName'
  | 'num'
  | 'orderId'
  | 'clientName'
  | 'phone'
  | 'styleCount'
  | 'detCount';

/** Each kind of message fills its own fields. */
export interface MessageBody extends Partial<Record<TextField, string>>, MessageLike {
  data?: MessageGoods[];
}

export interface HomeMessage {
  id: string;
  tagOne: string;
  createdDate?: string;
  body?: MessageBody;
}

export interface MessageGroup {
  key?: string;
  /** "YYYY-MM-DD", possibly followed by a time. */
  createdDate: string;
  messageList: HomeMessage[];
}

export const messageOps = {
  /** Newest first. A page counts messages, so a day can continue on the next page. */
  list: byApiKey<PageOrder, ServerResult<{ rows: MessageGroup[] }>>(assumed('qv-vek-msg-findMessages')),
  like: byApiKey<{ id: string }, ServerResult<MessageLike>>(assumed('qv-vek-msg-addLike')),
};
