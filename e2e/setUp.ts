import moveToAfternoon from '../scripts/afternoon';
import { buildClient } from '../scripts/buildClient';

/** Runs once before the browser tests and passes them the build and the time zone through the environment. */
export default async function setUp(): Promise<void> {
  process.env.CLIENT_BUILD = await buildClient();
  moveToAfternoon();
}
