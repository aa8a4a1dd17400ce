/** Everything except navigating the top-level page. */
const PAGE_RIGHTS = 'allow-scripts allow-same-origin allow-forms allow-modals allow-popups allow-downloads';

/**
 * The `sandbox` of a browser's frame. An HTML text has the client's own origin and holds names and remarks
 * that users typed, so it must never run scripts.
 */
export const frameRights = (source: { html: string } | { url: string }) =>
  'html' in source ? 'allow-same-origin' : PAGE_RIGHTS;
