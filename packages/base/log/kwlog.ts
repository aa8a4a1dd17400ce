import type { LogFileConfig } from '@client/platform/log-file/types';
import { loganLogger } from './loganLogger';

declare global {
  /** Writes a line to the log. Available as a global once the logger is set up. */
  var kwlog: (text: string) => void;
}

export function setUpLog(config: LogFileConfig) {
  loganLogger.setup(config);
  globalThis.kwlog = loganLogger.logDefault;
}
