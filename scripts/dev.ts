/*
 * Starts the client's development server, against a given service or one that it starts itself.
 * The client gets the port after the service's: with PORT unset, 8081 beside 8080.
 */
import './supportedNode';
import { bundlerSettings, command, handOver, portFromSettings } from './command';
import { announce, serve } from './serve';

/** The client uses the service that EXPO_PUBLIC_SERVICE_URL names, or the local one. */
command(async () => {
  let address = process.env.EXPO_PUBLIC_SERVICE_URL;
  let port = portFromSettings() + 1;
  if (address) console.log(`\nThe client is at http://localhost:${port}/ and uses ${address}`);
  else {
    const service = await serve();
    port = service.port + 1;
    address = service.url.slice(0, -1);
    announce(`http://localhost:${port}/`, service.url);
  }
  const settings = { ...bundlerSettings, EXPO_PUBLIC_SERVICE_URL: address };
  handOver('expo', ['start', '--localhost', '--port', String(port)], settings);
});
