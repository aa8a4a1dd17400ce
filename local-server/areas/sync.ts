/*
 * Sends a client the records of a table that it lacks, page by page, and stores parameters of a
 * device. A request names a table, the time of the last synchronisation and the last key received.
 * The first two determine which records are wanted, and the key where the page starts. Records
 * removed in the meantime are reported by their keys.
 */
import { type SyncRow, type SyncType, syncBaseData, updateDeviceParam } from '@client/contract/baseData';
import { defineTable, type TableDefinition } from '../core/AccountSet';
import { answer } from '../core/answer';
import { Refusal } from '../core/Refusal';
import type { Stored } from '../core/Table';
import { openingTime } from '../core/times';
import {
  brandDiscounts,
  brands,
  colorEntries,
  colorGroups,
  goodsClasses,
  sizeEntries,
  sizeGroups,
} from '../seed/dictionaries';
import { skuPrices, skus, styles } from '../seed/goods';
import { staff } from '../seed/organisation';
import { partners } from '../seed/partners';

const deviceParams = defineTable('deviceParams', () => [
  { id: 'open_assistant', name: 'open_assistant', val: '1', optime: openingTime },
]);

/**
 * The keys are the table names that a client sends, so they must match the contract and not the
 * names used here.
 */
const tables: Record<SyncType, TableDefinition<Stored>> = {
  dres_style: styles,
  dres_style_detail: skus,
  dres_style_detail_price: skuPrices,
  dres_style_class: goodsClasses,
  sc_dict_color: colorEntries,
  sc_dict_size: sizeEntries,
  sc_dict_color_group: colorGroups,
  sc_dict_size_group: sizeGroups,
  sc_dict_brand: brands,
  sc_brand_discount: brandDiscounts,
  sc_dwxx: partners,
  sc_device_param: deviceParams,
  hr_staff: staff,
};

const isText = (value: unknown) => typeof value === 'string';

/** Only scalar fields are synchronised; nested form data is left out. Most rows have none and need no copy. */
const flat = (row: object) =>
  (Object.values(row).every(isText)
    ? row
    : Object.fromEntries(Object.entries(row).filter(([, value]) => isText(value)))) as SyncRow;

export const syncAnswers = [
  answer(syncBaseData, ({ table: type, lastSyncTime, afterKey, pagesize }, { set }) => {
    const definition = tables[type];
    // The type promises a definition for each name, but the name comes from the request and may be
    // unknown.
    if (!definition)
      throw new Refusal([`没有可同步的数据表 ${type}`, `There is no table ${type} to synchronise.`]);
    const table = set.table(definition);
    const syncTime = String(Date.now());
    const since = Number(lastSyncTime || 0);
    // Records are in memory, so after a restart all of the client's data is stale.
    const whole = since < set.startedAt;
    // Both cases are ordered by id, since paging looks for the first id above `afterKey`. In any
    // other order, records would be skipped or sent twice.
    const wanted = whole
      ? table.inOrderOfIds()
      : table.changedSince(since).sort((a, b) => (a.id < b.id ? -1 : 1));
    // With ids a, b, c and d, a page size of 2 and `afterKey` b, the page runs from 2 to 4 and
    // `more` is false. If no id is above the key, the start is -1 and the page is empty.
    const start = afterKey ? wanted.findIndex(({ id }) => id > afterKey) : 0;
    // A missing or zero page size takes all remaining records.
    const end = start + (Number(pagesize) || wanted.length);
    // Sent with the first page only, and not to a client that has never synchronised, as it has
    // nothing to delete.
    const gone = whole ? table.idsOfEarlierRuns() : table.removedSince(since);
    return {
      data: {
        rows: start < 0 ? [] : wanted.slice(start, end).map(flat),
        deletedKeys: since && !afterKey ? gone : [],
        syncTime,
        total: wanted.length,
        more: start >= 0 && end < wanted.length,
      },
    };
  }),
  answer(updateDeviceParam, ({ code, val }, { set }) => {
    // An unknown code is added as a new parameter, with the code as both id and name.
    const table = set.table(deviceParams);
    if (table.find(code)) table.change(code, { val });
    else table.add({ id: code, name: code, val, optime: '' });
    return {};
  }),
];
