export interface CrashContext {
  tags?: Record<string, string>;
  /** Reports with the same one are the same trouble, whatever their messages say. */
  fingerprint?: string[];
}

export interface CrashUser {
  id?: string;
  /** Device code. */
  mac?: string;
  /** Tenant number. */
  sn?: string;
}

export interface CrashReportOptions {
  environment: string;
  /** Reports that are not worth keeping. */
  ignores?: (message: string) => boolean;
}

/** What a report asks the navigation container: the page on show. */
export interface ShownPage {
  getCurrentRoute(): { name: string } | undefined;
}

export interface CrashReport {
  init(options: CrashReportOptions): void;
  /** Who uses the client; null after a logout. */
  setUser(user: CrashUser | null): void;
  registerNavigationContainer(container: ShownPage): void;
  captureException(error: unknown, context?: CrashContext): void;
  captureMessage(message: string, context?: CrashContext): void;
}
