import type { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import type { PickedRow } from './pickedRows';

type Translate = typeof i18n.t;

const MOST_ROWS = 10;

function nameRows(rows: readonly PickedRow[], t: Translate, limit = MOST_ROWS): string {
  const named = rows
    .slice(0, limit)
    .map(({ styleCode, color, size, planNum, __pickedNum = 0 }) =>
      t('wms_picking_unfilled_row', { styleCode, color, size, picked: __pickedNum, plan: planNum }),
    );
  if (rows.length > limit) named.push(t('wms_picking_unfilled_more', { n: rows.length }));
  return named.join(punctuate`，`);
}

/** The question that names rows with less than planned. Nothing if there are none. */
export function buildUnfilledMessage(
  rows: readonly PickedRow[],
  t: Translate,
  limit = MOST_ROWS,
): string | undefined {
  return rows.length ? `${nameRows(rows, t, limit)}\n${t('wms_picking_confirm_finish')}` : undefined;
}

/** The question before open rows are set to their plan. It names those of which less was counted. */
export function buildPickAllMessage(rows: readonly PickedRow[], question: string, t: Translate): string {
  const changed = rows.filter(
    ({ __pickedNum, planNum }) => __pickedNum !== undefined && __pickedNum < planNum,
  );
  return changed.length ? `${nameRows(changed, t)}\n${question}` : question;
}

interface FinishedRows {
  readonly rowConfirmEnabled: boolean;
  readonly unfilledRows: readonly PickedRow[];
}

export const buildConfirmFinishMessage = (
  { rowConfirmEnabled, unfilledRows }: FinishedRows,
  t: Translate,
): string => (rowConfirmEnabled && buildUnfilledMessage(unfilledRows, t)) || t('confirmFinishPicking');
