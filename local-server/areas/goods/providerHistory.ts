/*
 * Records each change of a style's provider that goes through changeStyle, and lists the changes
 * of one style. Other modules call changeStyle in place of a plain table change, which would leave
 * no trace here. Names are stored instead of ids, so an entry keeps the wording of its time.
 */
import { goodsOps } from '@client/contract/goods';
import { defineTable } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { listOf } from '../../core/selectRows';
import { timeText } from '../../core/times';
import { type Style, styles } from '../../seed/goods';
import { staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';

interface ProviderChange {
  id: string;
  styleId: string;
  time: string;
  opname: string;
  before: string;
  after: string;
}

const providerChanges = defineTable<ProviderChange>('providerChanges', () => []);

/** Changes a style and adds a change of its provider to the style's history. */
export function changeStyle({ set, session }: Call, id: string, fields: Partial<Style>): Style {
  const table = set.table(styles);
  // Must be read ahead of the change, as it supplies the old provider.
  const before = table.get(id);
  const after = table.change(id, fields);
  // The rows are compared, not the form, so sending the same provider again adds no entry.
  if (before.dwid !== after.dwid) {
    set.table(providerChanges).add({
      styleId: after.id,
      time: timeText(Date.now()),
      opname: nameOf(set, staff, session.login.staffId),
      before: nameOf(set, partners, before.dwid),
      after: nameOf(set, partners, after.dwid),
    });
  }
  return after;
}

export const providerHistoryAnswer = answer(goodsOps.fieldHistory, ({ billid, pagesize }, { set }) => {
  const changes = set.table(providerChanges).all().reverse();
  // The request's `billid` holds a style's id here.
  const rows = changes.filter(({ styleId }) => styleId === billid);
  return listOf(
    rows.map(({ time, opname, before, after }) => ({ optime: time, opname, before, after })),
    { pagesize },
  );
});
