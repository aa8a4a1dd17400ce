import { logFile } from '@client/platform/log-file';
import type { LogFileConfig } from '@client/platform/log-file/types';
import { withoutSecrets } from './withoutSecrets';

export enum LogTypeEnum {
  CodeLog = 1,
  CrashLog = 2,
  NetworkLog = 3,
  DataBaseLog = 4,
  MessagePushLog = 5,
  ScreenTrakLog = 6,
  PerfLog = 7,
}

/** Who uses the client; goes with every uploaded log. */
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

  /** Secrets stay out of the log, whoever writes. */
  log(type: LogTypeEnum, text: string) {
    const safe = withoutSecrets(text);
    logFile.write(type, safe);
    interceptor?.(safe);
  },

  logDefault: (text: string) => loganLogger.log(LogTypeEnum.CodeLog, text),

  loganFlush: () => logFile.flush(),

  /** Starts from the set-up each time: what an earlier call gave does not stay. */
  setExtraInfo: (info: LogExtraInfo) => logFile.setParameters({ ...config, ...info }),

  setLogInterceptor(newInterceptor: (text: string) => void) {
    interceptor = newInterceptor;
  },

  uploadLogFile: (date: string, type = 0) => logFile.upload(date, type),

  /** The days that logs are held of, newest first. */
  allFilesInfo: async () =>
    Object.keys(await logFile.list())
      .sort()
      .reverse(),
};
