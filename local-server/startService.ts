import type { AddressInfo } from 'node:net';
import { buildApp, type Interference } from './core/http';
import { ServiceState } from './core/ServiceState';

export interface ServiceOptions {
  /** 0 picks a free port. */
  port: number;
  /** Defaults to the loopback address. */
  host?: string;
  /** Folder of the built client, served at "/". */
  webRoot?: string;
  /** Lets a test delay, change or fail responses. */
  interfere?: Interference;
}

export interface Service {
  readonly port: number;
  /** URL of the client and of the service, with a trailing slash. */
  readonly url: string;
  readonly state: ServiceState;
  stop(): Promise<void>;
}

/** Starts the local service, which also serves the built client. */
export async function startService({
  port,
  host = '127.0.0.1',
  webRoot,
  interfere = (_, respond) => respond(),
}: ServiceOptions): Promise<Service> {
  const state = new ServiceState();
  const app = buildApp(state, interfere, webRoot);
  try {
    await app.listen({ port, host });
  } catch (error) {
    await app.close();
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    throw new Error(
      `Port ${port} is taken: stop the program that listens on it, or choose another with PORT.`,
    );
  }
  const { port: taken } = app.server.address() as AddressInfo;
  return {
    port: taken,
    url: `http://${host === '0.0.0.0' ? 'localhost' : host}:${taken}/`,
    state,
    stop: () => app.close(),
  };
}
