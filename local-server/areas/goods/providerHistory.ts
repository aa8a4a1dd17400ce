import { goodsOps } from '@client/contract/goods';
import { defineTable } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { listOf } from '../../core/selectRows';
import { timeText } from '../../core/times';
import type { Style } from '../../seed/goods';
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

/** Keeps a change of a style's provider for its history. */
export function recordProvider({ set, session }: Call, before: Style, after: Style) {
  if (before.dwid === after.dwid) return;
  set.table(providerChanges).add({
    styleId: after.id,
    time: timeText(Date.now()),
    opname: nameOf(set, staff, session.login.staffId),
    before: nameOf(set, partners, before.dwid),
    after: nameOf(set, partners, after.dwid),
  });
}

export const providerHistoryAnswer = answer(goodsOps.fieldHistory, ({ billid, pagesize }, { set }) => {
  const changes = set.table(providerChanges).all().reverse();
  const rows = changes.filter(({ styleId }) => styleId === billid);
  return listOf(
    rows.map(({ time, opname, before, after }) => ({ optime: time, opname, before, after })),
    { pagesize },
  );
});
