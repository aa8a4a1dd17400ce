import { startService } from '../local-server/startService';
import { buildClient } from './buildClient';
import { command, portFromSettings } from './command';

command(async () => {
  const port = portFromSettings();
  const host = process.env.HOST;
  // A taken port shows now, not after the build.
  await (await startService({ port, host })).stop();
  const service = await startService({ port, host, webRoot: await buildClient() });
  console.log(`The client is at ${service.url}`);
});
