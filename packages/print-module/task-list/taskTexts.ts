/*
 * Turns print tasks and list states into the texts a user reads. Most functions take the first
 * value that is present and fall back to a translated phrase. For an empty list,
 * `resolvePrintTaskEmptyScope` first finds out how much is empty, and the scope then goes to one
 * of the two text functions at the end.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import type { CloudTaskRow } from '@client/contract/printTasks';
import { TaskState } from '../sdk/constants';
import type { PrintTask } from '../sdk/types';
import { sceneNameOf } from '../service/modelRules';

/**
 * A function rather than a constant, so that each call looks the translations up anew.
 */
export const builtInTexts = () => ({
  bleTabTitle: i18n.t('_print.list.bluetooth'),
  cloudTabTitle: i18n.t('_print.connectType.cloud'),
  /** Replaces the message of a failed load. */
  loadFail: '',
  noFetcher: '',
  reprintFailFallback: i18n.t('_print.list.reprintFail'),
  retry: i18n.t('_print.list.retry'),
  retrying: i18n.t('_print.list.retrying'),
  loading: i18n.t('_print.list.loading'),
  backlogTipTemplate: '',
  backlogConfirm: i18n.t('_print.confirm'),
});

export type PrintTaskTexts = ReturnType<typeof builtInTexts>;

const STATE_TEXTS = {
  [TaskState.add]: '_print.list.waiting',
  [TaskState.printing]: '_print.task.printing',
  [TaskState.success]: '_print.task.printed',
  [TaskState.fail]: '_print.task.failed',
} as const;

/**
 * The default covers only a missing state.
 */
export const stateText = (state = TaskState.add): string => i18n.t(STATE_TEXTS[state]);

/**
 * The scene id matches as number or text. Another scene, or a task without a bill number, gives an
 * empty string.
 */
export const batchText = ({ sceneId, billNo }: PrintTask): string =>
  String(sceneId) === '1' && billNo ? i18n.t('_print.list.batch', { no: billNo }) : '';

/** The bill's number. A print without a bill, such as a statement, is named by its kind. */
export const cloudTitle = ({ billNo, billTypeName, scene }: CloudTaskRow): string =>
  billNo ? `#${billNo}` : billTypeName || sceneNameOf(scene) || i18n.t('_print.list.noBill');

/**
 * Leaves out a fact that already serves as the title: a row without a bill number is titled by its
 * type, which would otherwise appear twice.
 */
export const cloudFactsText = (task: CloudTaskRow): string =>
  [task.billTypeName, sceneNameOf(task.scene), task.printerName]
    .filter((fact) => fact && fact !== cloudTitle(task))
    .join(' · ');

/**
 * A non-zero timestamp, also one in text form, is formatted. Text that is no number is shown as it
 * came, and null becomes an empty string.
 */
export const formatCloudTaskTime = (date: CloudTaskRow['createdDate']): string =>
  Number(date) ? dateUtil.formatDateCommonSeconds(date) : String(date ?? '');

export const cloudFailReasonText = ({ failReason }: CloudTaskRow): string =>
  failReason || i18n.t('_print.task.failed');

/** What has no rows: the whole list, one channel, or only the chosen sub-tab. */
type EmptyScope = 'overall' | 'channel' | 'filter';

export function resolvePrintTaskEmptyScope(counts: {
  overallCount: number;
  channelCount: number;
}): EmptyScope {
  // Meant for a list that shows no rows. Totals of 5 overall and 0 in the channel give 'channel';
  // 5 and 2 give 'filter', since only the sub-tab can be hiding them.
  if (!counts.overallCount) return 'overall';
  return counts.channelCount ? 'filter' : 'channel';
}

export function printTaskEmptyText(scope: EmptyScope, label: string): string {
  if (scope === 'filter') return i18n.t('_print.list.emptyFilter', { label });
  return scope === 'channel' ? i18n.t('_print.list.emptyChannel') : i18n.t('_print.task.none');
}

/**
 * A pending print explains an empty list or channel, but not an empty filter, which keeps its own
 * text.
 */
export const resolveCloudEmptyText = (scope: EmptyScope, label: string, isPending = false): string =>
  isPending && scope !== 'filter' ? i18n.t('_print.list.emptyPending') : printTaskEmptyText(scope, label);
