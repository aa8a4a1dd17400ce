import type { FastifyInstance } from 'fastify';
import type { PaperTray } from './PaperTray';
import { paperPage } from './paperPage';

export function registerPaper(app: FastifyInstance, tray: PaperTray): void {
  app.post<{ Body?: { printer?: string; link?: string; data?: string } }>('/paper', async ({ body = {} }) => {
    tray.add(String(body.printer), Buffer.from(String(body.data ?? ''), 'base64'), { link: body.link });
    return { code: 0 };
  });
  app.get('/paper', async (_, reply) => reply.type('text/html').send(paperPage(tray.printouts())));
}
