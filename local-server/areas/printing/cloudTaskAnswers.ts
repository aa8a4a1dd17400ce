/*
 * Lets a device follow its cloud print tasks and deal with those that failed. The operations on
 * tasks start from `tasksOf`, which limits them to the caller's device. No timer ends a task:
 * `statusOf` derives its status from the clock at each request.
 */
import { type CloudTaskRow, printTaskOps } from '@client/contract/printTasks';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { type CloudTask, cloudTasks, faultOf, printAgain, printerNameOf, statusOf } from './cloudPrints';
import { configsOf } from './printerConfigs';

/**
 * For this long after `finishesAt` a success counts as recently done.
 */
const RECENT_MS = 5000;
const META = { pollIntervalSeconds: 2, pollTimeoutSeconds: 60, batchRetrySize: 10, pendingAutoReprint: 0 };

/** The tasks of the caller's device, the newest first. */
function tasksOf({ service, set }: Call): CloudTask[] {
  const deviceNo = service.makerCodes.get(set.profile.sn);
  // `filter` makes a new array, so `reverse` leaves the table's order alone.
  return set
    .table(cloudTasks)
    .all()
    .filter(({ clientDeviceNo }) => clientDeviceNo === deviceNo)
    .reverse();
}

const failedTasksOf = (call: Call) => tasksOf(call).filter((task) => statusOf(task) === 'fail');

/**
 * Takes out the fields that the client's row does not carry, and adds the status as of now.
 */
function rowOf(task: CloudTask): CloudTaskRow {
  const { content: _, finishesAt: __, bill: ___, ...row } = task;
  return { ...row, status: statusOf(task) };
}

export const cloudTaskAnswers = [
  answer(printTaskOps.list, ({ pageNo = 1, pageSize, onlyFail, dimension }, call) => {
    if (dimension !== 'DEVICE_NO') throw new Refusal(['缺少查询维度', 'The query has no dimension.']);
    const tasks = tasksOf(call);
    const failed = failedTasksOf(call);
    // Counts all tasks of the device, whatever page or filter was asked for; `total` below follows
    // the filter.
    const summary = {
      unfinishedCount: tasks.filter((task) => statusOf(task) === 'printing').length,
      failCount: failed.length,
      unnotifiedFailCount: failed.filter(({ notified }) => !notified).length,
      recentDoneCount: tasks.filter(
        (task) => statusOf(task) === 'success' && Date.now() - task.finishesAt < RECENT_MS,
      ).length,
    };
    const matching = onlyFail === 'true' ? failed : tasks;
    // Pages count from 1: page 2 of 10 ends at 20 and takes the rows 10 to 19.
    const end = Number(pageNo) * Number(pageSize);
    const rows = matching.slice(end - Number(pageSize), end).map(rowOf);
    return { data: { val: { total: matching.length, rows, summary, meta: META } } };
  }),

  answer(printTaskOps.reprint, ({ jsonParam: { ids } }, call) => {
    const msg = call.set.say(['该任务已不能重打', 'This job can no longer be printed again.']);
    // The failed tasks are read again for each id. A reprint sets the task back to printing, so an
    // id given twice succeeds once and is then refused. Success means that the task was started
    // again; it may still fail.
    const val = ids.map((id) => {
      const task = failedTasksOf(call).find((each) => each.id === String(id));
      if (task) printAgain(call, task);
      return task ? { id, success: true } : { id, success: false, msg };
    });
    return { data: { val } };
  }),

  answer(printTaskOps.markNotified, ({ jsonParam: { ids } }, call) => {
    // Ids of tasks that have not failed are passed over and not counted in `updated`.
    const told = failedTasksOf(call).filter(({ id }) => ids.map(String).includes(id));
    for (const { id } of told) call.set.table(cloudTasks).change(id, { notified: true });
    return { data: { val: { updated: told.length } } };
  }),

  answer(printTaskOps.clearFailed, (_, call) => {
    const failed = failedTasksOf(call);
    for (const { id } of failed) call.set.table(cloudTasks).remove(id);
    return { data: { val: { updated: failed.length } } };
  }),

  answer(printTaskOps.printerStatus, ({ jsonParam: { printerConfigIds } }, { set }) => ({
    data: {
      val: configsOf(set, printerConfigIds.join(',')).map((config) => {
        const printerName = printerNameOf(config);
        const statusText = faultOf(set, printerName);
        return { printerName, normal: !statusText, statusText };
      }),
    },
  })),
];
