/** The daily report of the log server: a GET request with `apiKey`, `sessionId` and the report as `jsonParam`. */
export const dailyReport = { path: 'clog/api.do', apiKey: 'lb-xqq-dzovvn-xcbznzc-jkh' } as const;
