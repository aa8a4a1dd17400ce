/*
 * Answers the export operations and serves the resulting files. Both formats start from
 * `exportTable` and end in `publish`, which puts the file into the service's exported files under
 * a random name and returns its download URL. A PDF is written before its answer is sent, whereas
 * a workbook is written in the background and tracked as a job that the client asks about by task
 * number.
 */
import { randomUUID } from 'node:crypto';
import { documentOps } from '@client/contract/documents';
import { exportOps, GENERATE_PDF_PATH, type TaskStatus } from '@client/contract/exports';
import type { FastifyInstance } from 'fastify';
import { defineTable } from '../core/AccountSet';
import { LINES, originOf } from '../core/addresses';
import { answer, type Call } from '../core/answer';
import type { Dispatcher } from '../core/dispatch';
import { receivedFields } from '../core/fields';
import type { ServiceState, StoredFile } from '../core/ServiceState';
import { exportTable, listColumns, saveColumns } from './exportTable';
import { exportTarget } from './exportTargets';
import { writePdf } from './writePdf';
import { writeWorkbook } from './writeWorkbook';

const FILES_PATH = '/doc/exports';

/**
 * A job starts as '1'. It ends as '2', together with its `url`, or as '3' if writing the workbook
 * failed.
 */
const jobs = defineTable<{ id: string; taskStatus: TaskStatus; url?: string }>('exportJobs', () => []);

/** Returns the file's URL. It needs no session, so that it can be shared, and cannot be guessed. */
function publish(file: StoredFile, extension: string, { service, origin }: Call): string {
  const name = `${randomUUID()}.${extension}`;
  service.exportedFiles.set(name, file);
  return `${origin}${FILES_PATH}/${name}`;
}

export const exportAnswers = [
  answer(documentOps.sharePdf, async (params, call) => ({
    pdfUrl: publish(await writePdf(await exportTable(params, call)), 'pdf', call),
  })),
  answer(exportOps.generateXlsx, async (params, call) => {
    // Awaited before the job is added, so an unknown template or a failing load is an error of
    // this request and leaves no job behind.
    const table = await exportTable(params, call);
    const all = call.set.table(jobs);
    const { id } = all.add({ taskStatus: '1' });
    // Not awaited, so that the task number is returned while the workbook is still being written.
    // The second callback handles the failure here, since no caller is left to receive it.
    writeWorkbook(table).then(
      (file) => all.change(id, { taskStatus: '2', url: publish(file, 'xlsx', call) }),
      (error) => {
        console.error(error);
        all.change(id, { taskStatus: '3' });
      },
    );
    return { taskNo: id };
  }),
  answer(exportOps.taskStatus, ({ taskNo }, { set }) => {
    const { taskStatus, url } = set.table(jobs).get(taskNo);
    return { taskStatus, url };
  }),
  answer(exportOps.columns, ({ target }, { set }) => ({
    data: { rows: listColumns(set, exportTarget(target)) },
  })),
  answer(exportOps.setColumns, ({ target, jsonParam }, { set }) => {
    saveColumns(set, exportTarget(target), jsonParam);
    return {};
  }),
];

/** Registers the downloads of exported files. */
export function registerExports(app: FastifyInstance, service: ServiceState, dispatcher: Dispatcher) {
  app.get<{ Params: { name: string } }>(`${FILES_PATH}/:name`, async ({ params }, reply) => {
    const file = service.exportedFiles.get(params.name);
    if (!file) return reply.code(404).send({ code: -404, msg: 'There is no such export.' });
    return reply.type(file.type).send(file.bytes);
  });

  for (const line of LINES) {
    // Answers a plain GET by running the PDF operation through the dispatcher and redirecting to
    // the published file. It is registered once for each line because the line is part of the
    // path.
    app.get(`/${line}/${GENERATE_PDF_PATH}`, async (request, reply) => {
      const { id, path } = documentOps.sharePdf;
      const params = receivedFields(request.query, { interfaceid: id });
      const result = await dispatcher.respond({ path, params, origin: originOf(request) });
      // An HTTP error, or the caller would save the refusal as its PDF.
      return 'pdfUrl' in result ? reply.redirect(String(result.pdfUrl)) : reply.code(400).send(result);
    });
  }
}
