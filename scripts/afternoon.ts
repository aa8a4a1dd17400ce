/** Runs before all tests: moves them to a time zone where it is afternoon, so that "today" does not change during a test. */
export default function moveToAfternoon(): void {
  const hoursBehind = ((new Date().getUTCHours() - 16 + 36) % 24) - 12;
  // The sign of "Etc/GMT" is inverted.
  process.env.TZ = `Etc/GMT${hoursBehind < 0 ? '' : '+'}${hoursBehind}`;
}
