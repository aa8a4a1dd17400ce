import './supportedNode';
import { buildClient } from './buildClient';
import { command } from './command';
import { announce, serve } from './serve';

command(async () => {
  // Fail on a busy port now, not after the build.
  await (await serve()).stop();
  const service = await serve(await buildClient());
  announce(service.url);
});
