import { withoutSecrets } from '@client/base/log/withoutSecrets';
import { logFile } from '@client/platform/log-file';
import { CrashRecorder } from './CrashRecorder';
import type { CrashReport } from './types';

const CRASH_LOG = 2;

/** Keeps its reports in the log files, which the user hands in. No outside service takes part. */
export const crashReport: CrashReport = new CrashRecorder((line) =>
  logFile.write(CRASH_LOG, withoutSecrets(line)),
);
