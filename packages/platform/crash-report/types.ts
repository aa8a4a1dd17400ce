export interface CrashContext {
  tags?: Record<string, string>;
  /** Reports with the same fingerprint are grouped, whatever their messages. */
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
  /** Returns true for reports to discard. */
  ignores?: (message: string) => boolean;
}

/** The part of the navigation container that gives the current page. */
export interface ShownPage {
  getCurrentRoute(): { name: string } | undefined;
}

export interface CrashReport {
  init(options: CrashReportOptions): void;
  /** Sets the current user; null after logout. */
  setUser(user: CrashUser | null): void;
  registerNavigationContainer(container: ShownPage): void;
  captureException(error: unknown, context?: CrashContext): void;
  captureMessage(message: string, context?: CrashContext): void;
}
