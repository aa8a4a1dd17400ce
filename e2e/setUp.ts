import { buildClient } from '../scripts/buildClient';

/** A time zone in which it is afternoon, so that no test runs over midnight. The sign of "Etc/GMT" is inverted. */
function afternoonZone(): string {
  const hoursBehind = ((new Date().getUTCHours() - 16 + 36) % 24) - 12;
  return `Etc/GMT${hoursBehind < 0 ? '' : '+'}${hoursBehind}`;
}

/** Runs once before the browser tests and passes them the build and the time zone through the environment. */
export default async function setUp(): Promise<void> {
  process.env.CLIENT_BUILD = await buildClient();
  process.env.TZ = afternoonZone();
}
