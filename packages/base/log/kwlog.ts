import type { LogFileConfig } from '@client/platform/log-file/types';
import { loganLogger } from './loganLogger';

declare global {
  /** Writes a line of free text to the log; there without an import once the log is set up. */
  var kwlog: (text: string) => void;
}

export function setUpLog(config: LogFileConfig) {
  loganLogger.setup(config);
  globalThis.kwlog = loganLogger.logDefault;
}
