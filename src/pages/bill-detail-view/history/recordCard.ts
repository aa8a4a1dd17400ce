/*
 * Converts a change record of the server into the card that the history shows, and assigns record
 * kinds to tabs. `recordCard` parses both JSON lists, takes out prices and amounts if asked to,
 * and then splits the lines by kind, so code that works from a card need not check that right
 * again. `opTypesMap` is read in both directions: from a tab to its kinds, and by `getOptypeName`
 * from a kind to its tab.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import {
  type ChangeRecord,
  type LineEntry,
  type MainEntry,
  MONEY_FIELDS,
  OpType,
  PRINT_OP_TYPES,
  SHARE_OP_TYPES,
} from '@client/contract/billHistory';
import { parseList } from '../parseList';

export type TabKey = 'all' | 'send' | 'change' | 'ver' | 'print' | 'share';

/** The record kinds that change the bill itself. */
export const MODIFY_TYPES = [
  OpType.edit,
  OpType.disable,
  OpType.waybill,
  OpType.allot,
  OpType.ship,
  OpType.codePayment,
].join(',');

/** The record kinds of each tab, joined by ",". Empty means all. */
export const opTypesMap: Record<TabKey, string> = {
  all: '',
  send: [OpType.deliverSale, OpType.deliverOrder, OpType.receiveOrder].join(','),
  change: [OpType.create, MODIFY_TYPES, OpType.owedChange].join(','),
  ver: OpType.verify,
  print: PRINT_OP_TYPES.join(','),
  share: SHARE_OP_TYPES.join(','),
};

/** The tab that lists the records of this kind. */
export const getOptypeName = (code: string): string | undefined =>
  Object.entries(opTypesMap).find(([, codes]) => codes.split(',').includes(code))?.[0];

export interface RecordCard {
  id: string;
  name: string;
  keyword?: string;
  updatedDate: string;
  opType: string;
  opTypeName?: string;
  mainData: MainEntry[];
  addData: LineEntry[];
  deleteData: LineEntry[];
  modifyData: LineEntry[];
}

/**
 * Removes the keys instead of emptying them, so the texts built from the line leave the price out.
 */
const withoutPrices = ({ price, colorSizeDets, ...entry }: LineEntry): LineEntry => ({
  ...entry,
  colorSizeDets: colorSizeDets?.map(({ priceOldVal, priceNewVal, ...change }) => change),
});

/** Throws when the record's entries are no JSON. Without `showsAmounts` it leaves out prices and amounts. */
export function recordCard(record: ChangeRecord, showsAmounts: boolean): RecordCard {
  const main = parseList<MainEntry>(record.mainDatas);
  const lines = parseList<LineEntry>(record.detDatas).map((entry) =>
    showsAmounts ? entry : withoutPrices(entry),
  );
  // The first entry decides for the whole line. Without an entry, or without a kind in it, the
  // line counts as modified.
  const linesOf = (kind: string) =>
    lines.filter(({ colorSizeDets }) => (colorSizeDets?.[0]?.opType ?? '') === kind);
  // `opType` becomes text because `getOptypeName` looks it up among the pieces of a joined string.
  return {
    id: record.id,
    name: record.opName,
    keyword: record.keyword,
    updatedDate: dateUtil.formatDateCommonSeconds(record.updatedDate),
    opType: String(record.opType),
    opTypeName: record.opTypeName,
    mainData: main.filter(({ field = '' }) => showsAmounts || !MONEY_FIELDS.includes(field)),
    addData: linesOf('add'),
    deleteData: linesOf('delete'),
    modifyData: linesOf(''),
  };
}
