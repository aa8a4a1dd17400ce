import type { BillLineRow } from '@client/contract/bills';
import type { AccountSet } from '../core/AccountSet';
import { sumGroups } from '../core/sums';
import { sizeEntries } from '../seed/dictionaries';
import type { ExportContent } from './ExportTarget';

/** The field of the column that the sizes take the place of. */
export const SIZES = 'sizes';

const fieldOf = (sizeId: string) => `size_${sizeId}`;

function piecesPerSize(lines: readonly BillLineRow[]): Record<string, string> {
  const sizes = sumGroups(lines, { by: ({ sizeid }) => fieldOf(sizeid), sum: ['num'] });
  return Object.fromEntries([...sizes].map(([field, { num }]) => [field, num]));
}

/** Joins the lines that differ only in their size, with the pieces of each size in a column of its own. */
export function sizesAsColumns(set: AccountSet, content: ExportContent): ExportContent {
  const lines = content.rows as readonly BillLineRow[];
  const used = new Set(lines.map(({ sizeid }) => sizeid));
  const sizes = set
    .table(sizeEntries)
    .all()
    .filter(({ sid }) => used.has(sid));
  const groups = sumGroups(lines, {
    by: ({ mainid, styleid, colorid, realprice }) => [mainid, styleid, colorid, realprice].join(),
    // Amounts that the user may not see are missing, and must not become 0.
    sum: (['num', 'diffsum', 'mat_money'] as const).filter((field) => lines[0] && field in lines[0]),
  });
  return {
    ...content,
    rows: [...groups.values()].map(({ rows, ...sums }) => ({ ...rows[0], ...sums, ...piecesPerSize(rows) })),
    sums: { ...content.sums, ...piecesPerSize(lines) },
    expanded: { [SIZES]: sizes.map(({ sid, name }) => [fieldOf(sid), [name, name], 'number']) },
  };
}
