import { buildClient } from './buildClient';
import { command } from './command';
import { announce, serve } from './serve';

command(async () => {
  // A taken port shows now, not after the build.
  await (await serve()).stop();
  const service = await serve(await buildClient());
  announce(service.url);
});
