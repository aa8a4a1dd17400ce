import { buildClient } from '../scripts/buildClient';

/** Runs once before the browser tests and passes them the build through the environment. */
export default async function setUp(): Promise<void> {
  process.env.CLIENT_BUILD = await buildClient();
}
