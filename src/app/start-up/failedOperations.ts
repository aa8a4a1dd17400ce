import { loganLogger } from '@client/base/log/loganLogger';

/** In development, the console names each operation that fails. A page may not show the failure, or only its message. */
if (__DEV__) {
  loganLogger.setLogInterceptor((text) => {
    // `logInterceptor` writes such an entry after each request.
    if (!text.startsWith('{"url":')) return;
    const { operation, url, error } = JSON.parse(text);
    if (error) console.info(`${operation || url} failed: ${error.message}`);
  });
}
