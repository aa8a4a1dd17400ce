export const PROCESS_START_AT = Date.now();

/** Formats a duration in milliseconds as hours and minutes: "2h5m", "59m". */
export function formatUptime(ms: number): string {
  if (!Number.isFinite(ms) || ms < 0) return '0m';
  const minutes = Math.floor(ms / 60_000);
  const hours = Math.floor(minutes / 60);
  return hours > 0 ? `${hours}h${minutes % 60}m` : `${minutes}m`;
}

/** How long the client has been running. */
export function processUptimeText(): string {
  return formatUptime(Date.now() - PROCESS_START_AT);
}
