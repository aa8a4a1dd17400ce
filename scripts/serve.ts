/*
 * Starts the local service from the environment's settings, and prints where the client is and who
 * can log in. One address is enough when the service also serves the client; the development
 * server passes two, because its client has a port of its own.
 */
import { networkInterfaces } from 'node:os';
import { ENGLISH_LOGIN, logins, SAMPLE_CAPTCHA } from '../local-server/seed/accounts';
import { type Service, startService } from '../local-server/startService';
import { portFromSettings } from './command';

/** Starts the local service on HOST and PORT. */
export const serve = (webRoot?: string): Promise<Service> =>
  startService({ port: portFromSettings(), host: process.env.HOST, webRoot });

/** Prints the client's URL and the sample logins. */
export function announce(url: string, serviceUrl = url): void {
  console.log(`\nThe client is at ${url}`);
  if (process.env.HOST === '0.0.0.0') {
    const port = new URL(url).port;
    // Leaves out the loopback addresses, which other devices can't reach.
    const outside = Object.values(networkInterfaces()).flatMap((addresses) =>
      (addresses ?? []).filter(({ family, internal }) => family === 'IPv4' && !internal),
    );
    for (const { address } of outside) console.log(`  from other devices: http://${address}:${port}/`);
  }
  console.log(`With simulated printers and scanners: ${url}?devices=sample`);
  console.log(`What sample printers have printed: ${serviceUrl}paper`);
  console.log(`\nSample logins (SMS code ${SAMPLE_CAPTCHA} once it was asked for):`);
  const english = logins.filter(({ mobile }) => mobile === ENGLISH_LOGIN);
  // The set keeps the first place of each login, so the English one leads and isn't repeated: [b,
  // a, b, c] gives b, a, c.
  for (const { mobile, password, shows } of new Set([...english, ...logins]))
    console.log(`  ${mobile}  ${password}  ${shows}`);
}
