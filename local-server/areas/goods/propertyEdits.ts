/*
 * Changes the same fields in several styles at once, keeps a record of each such edit and can undo
 * it. Saving takes the texts before and after the change and stores them with the written fields
 * and the previous rows. The list of edits leaves fields and rows out; revoking needs them to put
 * old values back.
 */
import { type GoodsRecord, goodsOps, type PropertyEditRecord } from '@client/contract/goods';
import { permissionMap } from '@client/contract/permissions';
import { defineTable } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { timeText } from '../../core/times';
import { type Style, styles } from '../../seed/goods';
import { staff } from '../../seed/organisation';
import { stylesOf } from './cloudBill';
import { changeStyle } from './providerHistory';
import { styleFieldsOf } from './saveStyle';
import { styleRecord } from './styleRecord';

/** `time` is not called `optime`, which a revocation would change. */
interface PropertyEdit extends Omit<PropertyEditRecord, 'optime'> {
  time: string;
  /**
   * The values as written, which a revocation compares with the styles' current ones.
   */
  fields: Partial<Style>;
  previous: Style[];
}

const propertyEdits = defineTable<PropertyEdit>('propertyEdits', () => []);

/** Returns a function that gives the styles' different values of a field, as the user reads them. */
function displayTexts(call: Call, chosen: readonly Style[]) {
  // The records are made now, not when the returned function is called. The `before` texts must
  // therefore be set up ahead of the first changeStyle.
  const records = chosen.map((style) => styleRecord(call, style));
  return (key: string) => {
    // A `show_` text is preferred, and the plain value serves where the record has none.
    const texts = records.map((record) => record[`show_${key}` as keyof GoodsRecord] ?? record[key as 'rem']);
    // Empty texts are dropped and equal ones merged: 'Wool', '', 'Wool', 'Silk' become 'Wool,
    // Silk'.
    return [...new Set(texts.filter(Boolean))].join(', ');
  };
}

export const propertyEditAnswers = [
  answer(goodsOps.saveSeveral, ({ jsonparam: { pks, ...form } }, call) => {
    const { set, session } = call;
    requireRight(call, permissionMap.goodsManage.edit);
    const previous = stylesOf(set, pks);
    const fields = styleFieldsOf(form);
    const before = displayTexts(call, previous);
    const after = displayTexts(
      call,
      previous.map(({ id }) => changeStyle(call, id, fields)),
    );
    // `changes` is keyed by the form's names, `fields` by the stored ones: year1 in the first is
    // year in the second.
    set.table(propertyEdits).add({
      time: timeText(Date.now()),
      opname: nameOf(set, staff, session.login.staffId),
      codes: previous.map(({ code }) => code),
      revoked: false,
      changes: Object.fromEntries(
        Object.keys(form).map((key) => [key, { before: before(key), after: after(key) }]),
      ),
      fields,
      previous,
    });
    return {};
  }),

  answer(goodsOps.propertyEdits, (params, { set }) => {
    const edits = set.table(propertyEdits).all().reverse();
    return listOf(
      edits.map(({ time, fields: _fields, previous: _previous, ...record }) => ({ ...record, optime: time })),
      params,
    );
  }),

  answer(goodsOps.revokePropertyEdit, ({ pk }, call) => {
    requireRight(call, permissionMap.goodsManage.edit);
    const table = call.set.table(styles);
    const { revoked, fields, previous } = call.set.table(propertyEdits).get(pk);
    if (revoked) throw new Refusal(['该修改已撤销', 'This change has been undone already.']);
    for (const old of previous) {
      // Only fields that still hold the edit's value are put back. If the edit turned rem from 'a'
      // into 'b', a style with 'b' returns to 'a', but one that has 'c' by now keeps it.
      const unchanged = (Object.keys(fields) as Exclude<keyof Style, 'videoDocs'>[]).filter(
        (key) => table.get(old.id)[key] === fields[key],
      );
      // A field that the old row lacked becomes empty text. Going through changeStyle also enters
      // a restored provider in the history.
      changeStyle(call, old.id, Object.fromEntries(unchanged.map((key) => [key, old[key] ?? ''])));
    }
    call.set.table(propertyEdits).change(pk, { revoked: true });
    return {};
  }),
];
