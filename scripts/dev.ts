import './supportedNode';
import { bundlerSettings, command, handOver } from './command';
import { announce, serve } from './serve';

command(async () => {
  const service = await serve();
  const port = service.port + 1;
  announce(`http://localhost:${port}/`, service.url);
  const address = { EXPO_PUBLIC_SERVICE_URL: service.url.slice(0, -1) };
  handOver('expo', ['start', '--localhost', '--port', String(port)], { ...bundlerSettings, ...address });
});
