/*
 * Stores each app state with its time, so that the next start can tell how the last run ended. A
 * run whose last state is `active` never reached the background, which the log marks as a possible
 * crash.
 */
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import type { AppStateStatus } from 'react-native';

interface LastState {
  state: AppStateStatus;
  time: string;
}

const key = 'lastAppState';

/** Distinguishes runs that the user ended from crashes in the foreground. */
export const appRunRecorder = {
  async reportLastRun(log: (text: string) => void, state: AppStateStatus): Promise<void> {
    const last = await loadStored(key, recordOf<LastState>());
    if (last)
      log(`上次运行最后状态: ${last.state} ${last.time}${last.state === 'active' ? ' 可能异常退出' : ''}`);
    // Must follow the reading, because it overwrites the same key.
    appRunRecorder.recordState(state);
  },

  recordState: (state: AppStateStatus): Promise<void> =>
    localStorage.save({ key, data: { state, time: new Date().toISOString() } }),
};
