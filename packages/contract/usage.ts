/** Paths relative to the log server. Its requests have `sessionId` in the query. */
export const logServer = {
  /** GET with this `apiKey` in the query and the report as `jsonParam`. */
  dailyReport: { path: 'clog/api.do', apiKey: 'lb-xqq-dzovvn-xcbznzc-jkh' },
  /** POST of a list of request times as `records`. */
  requestTimes: { path: 'clog/api/request' },
} as const;
