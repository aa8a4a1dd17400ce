import { exportOps } from '@client/contract/exports';
import type { OperationPath, ServerResult } from '@client/contract/operation';
import formbody from '@fastify/formbody';
import multipart from '@fastify/multipart';
import fastifyStatic from '@fastify/static';
import Fastify, { type FastifyInstance, type FastifyReply, type FastifyRequest } from 'fastify';
import { answers } from '../answers';
import { registerAssistant } from '../areas/ai/assistantServer';
import { registerLightTags } from '../areas/itemFinder/lightTagServer';
import { registerFirmware } from '../areas/printers';
import { registerDocuments } from '../documents/registerDocuments';
import { registerExports } from '../exports/exportAnswers';
import { registerPaper } from '../paper/registerPaper';
import { registerSideServers } from '../sideServers';
import { LINES, originOf } from './addresses';
import { Dispatcher } from './dispatch';
import { receivedFields } from './fields';
import { Refusal } from './Refusal';
import { registerSockets } from './registerSockets';
import type { ServiceState } from './ServiceState';

/** A received request. */
export interface ReceivedCall {
  /** Name of the server line, or "" for the fixed servers. */
  line: string;
  path: OperationPath;
  /** `interfaceid` or `apiKey`. */
  id: string;
  params: Record<string, unknown>;
}

/** A simulated failure: an HTTP error, or a dropped connection if there is no status. */
export class Breakdown {
  constructor(readonly status?: number) {}
}

/** A test hook that replaces a response or makes the request fail. */
export type Interference = (
  call: ReceivedCall,
  respond: () => Promise<ServerResult>,
) => Promise<ServerResult | Breakdown>;

/** The id of a REST operation is the rest of its path. */
type RestPath = { Params: { '*'?: string } };

const MEGABYTE = 1024 * 1024;

const operationPaths: OperationPath[] = ['callInterface.do', 'newfrm/callInterface.do', 'api.do'];

function refuse(reply: FastifyReply, status: number, msg: string) {
  return reply.code(status).send({ code: -status, msg });
}

export function buildApp(service: ServiceState, interfere: Interference, webRoot?: string): FastifyInstance {
  const app = Fastify({ forceCloseConnections: true, bodyLimit: 20 * MEGABYTE });
  const dispatcher = new Dispatcher(service, answers);

  app.register(formbody, { bodyLimit: 20 * MEGABYTE });
  app.register(multipart, { limits: { fileSize: 100 * MEGABYTE } });
  if (webRoot) app.register(fastifyStatic, { root: webRoot });

  // CORS: during development the client may be served from another port.
  app.addHook('onRequest', async (request, reply) => {
    reply.header('access-control-allow-origin', '*');
    // The wildcard does not include this header.
    reply.header('access-control-allow-headers', '*, Authorization');
    if (request.method === 'OPTIONS') return reply.code(204).send();
    const line = request.url.split('/')[1]!;
    if (service.deadLines.has(line)) {
      // Without this, a request that has arrived in full would still reach its handler.
      reply.hijack();
      request.raw.socket.destroy();
    }
    return undefined;
  });
  app.options('*', async (_, reply) => reply.code(204).send());

  app.setErrorHandler((error: Error & { statusCode?: number }, request, reply) => {
    if (error instanceof Refusal) {
      return reply.send(error.toResponse(service.languageOf(receivedFields(request.query, request.body))));
    }
    const status = error.statusCode ?? 500;
    if (status === 415) {
      return refuse(reply, status, 'The body can be read as form fields or as JSON: set its Content-Type.');
    }
    if (status < 500) return refuse(reply, status, `The request can't be read: ${error.message}`);
    console.error(`${request.method} ${request.url}`, error);
    return refuse(reply, status, `The local service failed: ${error.message}. Its console shows where.`);
  });
  app.setNotFoundHandler((request, reply) => {
    const known = operationPaths.join('", "');
    return refuse(
      reply,
      404,
      `Nothing answers ${request.method} ${request.url}: operations are requests to "${known}".`,
    );
  });

  app.get('/health', async () => ({ status: 'ok' }));
  // Browsers request this for each response that names no icon, and log an error if it is missing.
  if (webRoot) app.get('/favicon.ico', (_, reply) => reply.sendFile('icon.svg'));

  const registerOperations = (prefix: string, line = '') => {
    const register = (path: OperationPath, url: string, fixedId?: string) => {
      const answerCall = async (request: FastifyRequest<RestPath>, reply: FastifyReply) => {
        const params = receivedFields(request.query, request.body, {
          apiKey: request.params['*'] ?? fixedId,
        });
        const id = String(params['interfaceid'] ?? params['apiKey'] ?? '');
        const respond = () => dispatcher.respond({ path, params, origin: originOf(request) });
        const outcome = await interfere({ line, path, id, params }, respond);
        if (!(outcome instanceof Breakdown)) return service.answerForm?.apply(outcome, id) ?? outcome;
        if (outcome.status) return refuse(reply, outcome.status, 'Broken by a test.');
        reply.hijack();
        request.raw.socket.destroy();
        return undefined;
      };
      app.route({ method: ['GET', 'POST'], url: `${prefix}/${url}`, handler: answerCall });
    };
    for (const path of operationPaths) register(path, path);
    register('sub/api/', 'sub/api/*');
    register('GenerateXlsx', 'GenerateXlsx', exportOps.generateXlsx.id);
  };
  for (const line of LINES) {
    registerOperations(`/${line}`, line);
    registerDocuments(app, service, `/${line}`);
  }
  // Before a login there is no line yet.
  registerOperations('');
  for (const server of ['/confc', '/amkt', '/print', '/wro']) registerOperations(server);
  registerSideServers(app, service);
  registerExports(app, service, dispatcher);
  registerPaper(app, service.paper);
  registerFirmware(app);
  registerLightTags(app);
  registerAssistant(app, service);
  registerSockets(app, service);
  return app;
}
