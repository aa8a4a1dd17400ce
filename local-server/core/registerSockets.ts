import type { FastifyInstance } from 'fastify';
import { createWebSocketStream, type WebSocket, WebSocketServer } from 'ws';
import type { ServiceState } from './ServiceState';

/** Registers the WebSocket endpoints: push messages, and the print stations' MQTT broker. */
export function registerSockets(app: FastifyInstance, { pushes, printStations }: ServiceState) {
  const endpoints = new Map<string, (connection: WebSocket, query: URLSearchParams) => void>([
    ['/push/messages', (connection, query) => pushes.connect(query.get('cid') ?? '', connection)],
    ['/mqtt', (connection) => void printStations.accept(createWebSocketStream(connection))],
  ]);
  const server = new WebSocketServer({ noServer: true });
  app.server.on('upgrade', (request, socket, head) => {
    const { pathname, searchParams } = new URL(request.url ?? '', 'ws://localhost');
    const accept = endpoints.get(pathname);
    if (accept) server.handleUpgrade(request, socket, head, (connection) => accept(connection, searchParams));
    else socket.destroy();
  });
  app.addHook('preClose', async () => {
    // Refuses further upgrades: one that is under way would start a broker that nobody closes.
    server.close();
    for (const connection of server.clients) connection.terminate();
    await printStations.close();
  });
}
