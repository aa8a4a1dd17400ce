import type { AddressInfo } from 'node:net';
import fastifyStatic from '@fastify/static';
import Fastify from 'fastify';

export interface ServiceOptions {
  /** 0 takes a free port. */
  port: number;
  /** The loopback address unless named. */
  host?: string;
  /** Folder of the built client, served at "/". */
  webRoot?: string;
}

export interface Service {
  readonly port: number;
  /** Address of the client and of the first server line, with a closing slash. */
  readonly url: string;
  stop(): Promise<void>;
}

/** Starts the stand-in for the hosted service, and the built client beside it. */
export async function startService({ port, host = '127.0.0.1', webRoot }: ServiceOptions): Promise<Service> {
  const app = Fastify({ forceCloseConnections: true });
  app.get('/health', async () => ({ status: 'ok' }));
  if (webRoot) app.register(fastifyStatic, { root: webRoot });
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
    stop: () => app.close(),
  };
}
