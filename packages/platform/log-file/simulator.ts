import type { LogFile, LogFileConfig } from './types';

export class LogFileSimulator implements LogFile {
  config?: LogFileConfig;
  readonly entries: { category: number; text: string }[] = [];
  readonly uploads: { date: string; type: number }[] = [];
  files: Record<string, string[]> = {};
  /** Makes each upload fail. */
  uploadFailure?: Error;

  setUp(config: LogFileConfig): void {
    this.config = config;
  }

  setParameters(config: LogFileConfig): void {
    this.config = config;
  }

  write(category: number, text: string): void {
    this.entries.push({ category, text });
  }

  flush(): void {}

  async upload(date: string, type: number): Promise<void> {
    if (this.uploadFailure) throw this.uploadFailure;
    this.uploads.push({ date, type });
  }

  async list(): Promise<Record<string, string[]>> {
    return this.files;
  }
}

export const logFile = new LogFileSimulator();
