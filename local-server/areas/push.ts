import { pushOps } from '@client/contract/push';
import type { FastifyInstance } from 'fastify';
import { WebSocketServer } from 'ws';
import { answer } from '../core/answer';
import { identity } from '../core/PushExchange';
import type { ServiceState } from '../core/ServiceState';

export const pushAnswers = [
  answer(pushOps.registerClient, ({ cid }, { service, session }) =>
    service.pushes.register(cid, session.login.mobile, session.epid),
  ),
  answer(pushOps.registerToken, ({ token }, { session }) => ({
    userEmbGuid: identity(`${session.login.mobile} ${token}`),
  })),
];

/** Registers the WebSocket endpoint for push messages. */
export function registerPushes(app: FastifyInstance, { pushes }: ServiceState) {
  const server = new WebSocketServer({ noServer: true, path: '/push/messages' });
  app.server.on('upgrade', (request, socket, head) => {
    if (!server.shouldHandle(request)) {
      socket.destroy();
      return;
    }
    const { searchParams } = new URL(request.url ?? '', 'ws://localhost');
    server.handleUpgrade(request, socket, head, (connection) =>
      pushes.connect(searchParams.get('cid') ?? '', connection),
    );
  });
  app.addHook('preClose', async () => {
    for (const connection of server.clients) connection.terminate();
  });
}
