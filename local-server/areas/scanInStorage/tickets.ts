/*
 * Keeps photographed tickets and answers the requests to add, list, preview and remove them. No
 * photo is really read: a ticket counts as recognised once enough time has passed since it was
 * added, and `read` builds its content from goods in the account set. The stored flag does not
 * change with time, so a task has to pass through `current` before its flag is shown or tested, as
 * the list and the preview do.
 */
import { type PreviewStyle, TicketFlag, type TicketTask, ticketOps } from '@client/contract/scanInStorage';
import { PartnerKind } from '@client/contract/values';
import { idsOf } from '../../book/Bill';
import { pricedLine } from '../../book/lines';
import { defineTable } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { timeText } from '../../core/times';
import { pictureId } from '../../documents/pictureIds';
import { skus, styles } from '../../seed/goods';
import { partners } from '../../seed/partners';
import { previewOf } from './previews';

/** How long a ticket takes to be read. */
const READING_MS = 3000;

/**
 * `addedAt` is in milliseconds and serves to work out the state; `current` removes it before a
 * task is sent.
 */
interface StoredTask extends TicketTask {
  addedAt: number;
}

/**
 * The position sets the id and the age: the first sample has id 1 and is one hour old, the fourth
 * has id 4 and is four hours old.
 */
const samples = [
  TicketFlag.recognised,
  TicketFlag.failed,
  TicketFlag.stockedIn,
  TicketFlag.recognising,
] as const;

/** Photographed tickets in all states. The last one is never read. */
export const ticketTasks = defineTable<StoredTask>('ticketTasks', (set) =>
  samples.map((flag, index) => ({
    id: String(index + 1),
    docId: pictureId('coat', '2', index + 1, 0),
    flag,
    reason: flag === TicketFlag.failed ? set.say(['照片模糊', 'The photo is blurred']) : '',
    createdDate: timeText(Date.now() - (index + 1) * 3_600_000),
    addedAt: flag === TicketFlag.recognising ? Number.POSITIVE_INFINITY : 0,
  })),
);

/**
 * Works out the state at the time of asking, so no timer is needed. For an `addedAt` of infinity
 * the difference is minus infinity, which never exceeds the reading time.
 */
const current = ({ addedAt, ...task }: StoredTask): TicketTask =>
  task.flag === TicketFlag.recognising && Date.now() - addedAt > READING_MS
    ? { ...task, flag: TicketFlag.recognised }
    : task;

/** The sample style is an own one, but stands for a new one. */
const withoutOwnData = (line: PreviewStyle) =>
  Object.fromEntries(Object.entries(line).filter(([field]) => !field.startsWith('local_'))) as typeof line;

/** What every ticket reads: two colours and sizes of a new style, from the first provider. */
function read(call: Call, taskId: string) {
  const { set } = call;
  // A comma in `sizeids` means at least two sizes, so the style should have several SKUs to show.
  const sample = set
    .table(styles)
    .all()
    .find(({ sizeids }) => sizeids.includes(','));
  const lines = set
    .table(skus)
    .all()
    .filter(({ styleid }) => styleid === sample?.id)
    .slice(0, 2)
    .map((sku) => pricedLine(idsOf(sku), { num: '6', price: '45', cost: '45' }));
  // If there is no active provider, the preview gets an empty partner id.
  const provider = set
    .table(partners)
    .all()
    .find(({ dwxzcode, delflag }) => dwxzcode === PartnerKind.provider && delflag === '0');
  const preview = previewOf(call, { from: set, lines, partnerId: provider?.id ?? '', src: '1' });
  // Ticket 7 gives AI0007, so previews of different tickets name different styles.
  const code = `AI${taskId.padStart(4, '0')}`;
  // A `styleId` of '0' makes `takeOver` create a style instead of changing the sample.
  // `providerSku` is removed because `remember` would otherwise link the sample's SKUs to the new
  // goods.
  return {
    ...preview,
    aiTaskId: taskId,
    details: preview.details.map((line) => ({
      ...withoutOwnData(line),
      providerStyleCode: code,
      styleCode: code,
      styleId: '0',
      styleOrigId: '0',
      coverFlag: '1' as const,
      colorSizeDetails: line.colorSizeDetails.map(({ providerSku: _, ...sku }) => sku),
    })),
  };
}

export const ticketAnswers = [
  answer(ticketOps.add, ({ docId }, call) => {
    // Adding and removing need the right; listing and previewing do not ask for it.
    requireRight(call);
    const { id } = call.set.table(ticketTasks).add({
      docId,
      flag: TicketFlag.recognising,
      reason: '',
      createdDate: timeText(Date.now()),
      addedAt: Date.now(),
    });
    return { data: { id } };
  }),
  answer(ticketOps.list, (params, { set }) =>
    listOf(
      set
        .table(ticketTasks)
        .all()
        .sort((a, b) => (a.createdDate < b.createdDate ? 1 : -1))
        .map(current),
      params,
    ),
  ),
  answer(ticketOps.preview, ({ id }, call) => {
    // Tickets that failed, are already stocked in or are still being read are refused alike.
    const { flag } = current(call.set.table(ticketTasks).get(id));
    if (flag !== TicketFlag.recognised) {
      throw new Refusal(['该小票还不能入库', 'This ticket can’t be taken into stock.']);
    }
    return { data: read(call, id) };
  }),
  answer(ticketOps.remove, ({ id }, call) => {
    requireRight(call);
    call.set.table(ticketTasks).remove(id);
    return {};
  }),
];
