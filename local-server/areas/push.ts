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

/** Where running clients listen. */
export function registerPushes(app: FastifyInstance, { pushes }: ServiceState) {
  const server = new WebSocketServer({ server: app.server, path: '/push/messages' });
  server.on('connection', (connection, { url }) => {
    const { searchParams } = new URL(url ?? '', 'ws://localhost');
    pushes.connect(searchParams.get('cid') ?? '', connection);
  });
  app.addHook('preClose', async () => {
    for (const connection of server.clients) connection.terminate();
  });
}
