import { loadStored } from '@client/base/storage/loadStored';
import { listOf, recordOf } from '@client/base/storage/shapes';
import { TaskState } from '../sdk/constants';
import { storeQuietly } from '../sdk/recordStore';
import { StoredKey } from './PrintBleState';
import type { ListedTask } from './types';

let lastChange: Promise<unknown> = Promise.resolve();

const readAll = async () => (await loadStored(StoredKey.tasks, listOf(recordOf<ListedTask>()))) ?? [];

/** A printed task is never printed again, and the list is written at every change of a state. */
const compact = (task: ListedTask): ListedTask =>
  task.state === TaskState.success ? { ...task, content: undefined } : task;

function change(update: (tasks: ListedTask[]) => ListedTask[]): void {
  lastChange = lastChange.then(async () =>
    storeQuietly(StoredKey.tasks, update(await readAll()).map(compact)),
  );
}

/** The stored task lists of all account sets, under one key. Reads and writes take effect in calling order. */
export const storedTasks = {
  async load(epid: string | undefined): Promise<ListedTask[]> {
    await lastChange;
    return (await readAll()).filter((task) => task.epid === epid);
  },

  save(epid: string | undefined, own: readonly ListedTask[]): void {
    const snapshot = own.map((task) => ({ ...task }));
    change((tasks) => [...tasks.filter((task) => task.epid !== epid), ...snapshot]);
  },

  /** Records the state of a task whose session has ended. */
  update(changed: ListedTask): void {
    change((tasks) => tasks.map((task) => (task.taskId === changed.taskId ? changed : task)));
  },
};
