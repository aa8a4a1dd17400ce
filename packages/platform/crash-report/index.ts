import { logFile } from '@client/platform/log-file';
import { withoutSecrets } from '@client/platform/log-file/withoutSecrets';
import { CrashRecorder } from './CrashRecorder';
import type { CrashReport } from './types';

const CRASH_LOG = 2;

/** Writes reports to the log files, which the user can upload. No third-party service is involved. */
export const crashReport: CrashReport = new CrashRecorder((line) =>
  logFile.write(CRASH_LOG, withoutSecrets(line)),
);
