import { logFile } from '@client/platform/log-file';
import type { LogFileConfig } from '@client/platform/log-file/types';
import { withoutSecrets } from '@client/platform/log-file/withoutSecrets';

export enum LogTypeEnum {
  CodeLog = 1,
  CrashLog = 2,
  NetworkLog = 3,
  DataBaseLog = 4,
  MessagePushLog = 5,
  ScreenTrakLog = 6,
  PerfLog = 7,
}

/** The current user; sent with every uploaded log. */
export interface LogExtraInfo {
  userId?: string;
  groupdId?: string;
  extraUserInfo?: string;
}

let config: LogFileConfig = { product: '', uploadUrl: '' };
let interceptor: ((text: string) => void) | undefined;

export const loganLogger = {
  setup(newConfig: LogFileConfig) {
    config = newConfig;
    logFile.setUp(newConfig);
  },

  /** Secrets are masked in every entry. */
  log(type: LogTypeEnum, text: string) {
    const safe = withoutSecrets(text);
    logFile.write(type, safe);
    interceptor?.(safe);
  },

  logDefault: (text: string) => loganLogger.log(LogTypeEnum.CodeLog, text),

  loganFlush: () => logFile.flush(),

  /** Replaces the previous extra info instead of merging with it. */
  setExtraInfo: (info: LogExtraInfo) => logFile.setParameters({ ...config, ...info }),

  setLogInterceptor(newInterceptor: (text: string) => void) {
    interceptor = newInterceptor;
  },

  uploadLogFile: (date: string, type = 0) => logFile.upload(date, type),

  /** The days that have a log, newest first. */
  allFilesInfo: async () =>
    Object.keys(await logFile.list())
      .sort()
      .reverse(),
};
