/*
 * Serves stored files and drawn pictures, accepts uploads and hands out image addresses, all under
 * the path prefix of one server line. An upload becomes an entry in the service's files, and its
 * new id is the response body. The read endpoint looks for a stored file first and otherwise tries
 * to draw a picture from the id itself. The address endpoint only composes read URLs and does not
 * look up the ids.
 */
import { createHash } from 'node:crypto';
import { IMAGE_ADDRESSES_PATH, type ImageAddresses } from '@client/contract/documents';
import { LINE_TEST_PATH } from '@client/contract/values';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { lineUrls, originOf } from '../core/addresses';
import { receivedFields } from '../core/fields';
import type { ServiceState } from '../core/ServiceState';
import { colorCode } from '../seed/dictionaries';
import { drawPicture } from './pictureIds';

const FULL_HEIGHT = 960;

/**
 * Depends on the session id alone, so `keepUpload` can recompute it for comparison and nothing has
 * to be stored.
 */
export const videoSignOf = (sessionId = '') => `video-${createHash('sha1').update(sessionId).digest('hex')}`;

/** Stores the file of a multipart upload and responds with its id as plain text. */
export const keepUpload = (service: ServiceState) => async (request: FastifyRequest, reply: FastifyReply) => {
  const { sessionid, sessionId, sign } = request.query as Record<string, string>;
  service.session(sessionid ?? sessionId);
  const file = await request.file();
  if (!file) return reply.code(400).send({ code: -400, msg: 'The upload holds no file.' });
  const bytes = await file.toBuffer();
  // Runs before `keepFile`, so a refused upload leaves no entry. The refusal is plain text in the
  // place where the caller otherwise finds the id.
  if (sign !== undefined && sign !== videoSignOf(sessionid)) {
    return reply.type('text/plain').send('The video signature is not valid.');
  }
  const id = service.keepFile({ type: file.mimetype, bytes });
  return reply.type('text/plain').send(id);
};

/** Sends a file, or the one byte range that the request names. A video player cannot seek without ranges. */
function sendBytes({ headers }: FastifyRequest, reply: FastifyReply, bytes: Buffer) {
  reply.header('accept-ranges', 'bytes');
  // Matches one range with a start. Other forms, such as `bytes=-500` or a list of ranges, leave
  // `first` undefined and get the whole file. For 1000 bytes, `bytes=900-` has an empty `last`,
  // which becomes Infinity and is cut to 999, so the reply holds 100 bytes.
  const [, first, last] = /^bytes=(\d+)-(\d*)$/.exec(headers.range ?? '') ?? [];
  if (!first) return reply.send(bytes);
  const start = Number(first);
  const end = Math.min(Number(last || Infinity), bytes.length - 1);
  if (start > end) return reply.code(416).header('content-range', `bytes */${bytes.length}`).send();
  return reply
    .code(206)
    .header('content-range', `bytes ${start}-${end}/${bytes.length}`)
    .send(bytes.subarray(start, end + 1));
}

/** Registers the image, upload and line test endpoints of one server line. */
export function registerDocuments(app: FastifyInstance, service: ServiceState, prefix: string) {
  const drawn = new Map<string, Buffer>();

  app.get(`${prefix}/${LINE_TEST_PATH}`, async () => 'ok');
  app.post(`${prefix}/uploadMultiFile.do`, keepUpload(service));

  app.get(`${prefix}/readFile.do`, async (request, reply) => {
    const { fileid = '', thumbType = '' } = request.query as Record<string, string>;
    const upload = service.files.get(fileid);
    if (upload) return sendBytes(request, reply.type(upload.type), upload.bytes);
    // Keeps only the digits, so `h200` gives 200. No digits or 0 gives the full height, and a
    // larger number is cut to it.
    const height = Math.min(Number(thumbType.replace(/\D/g, '')) || FULL_HEIGHT, FULL_HEIGHT);
    const key = `${fileid} ${height}`;
    const picture = drawn.get(key) ?? drawPicture(fileid, colorCode, height);
    if (!picture) return reply.code(404).send({ code: -404, msg: `There is no file "${fileid}".` });
    drawn.set(key, picture);
    return reply.type('image/png').header('cache-control', 'max-age=86400').send(picture);
  });

  app.post(`${prefix}/${IMAGE_ADDRESSES_PATH}`, async (request): Promise<ImageAddresses> => {
    const { fileId = '', thumbType, epid, delimiter = '$$', ...fields } = receivedFields(request.body);
    service.session(fields['sessionid']);
    const thumb = thumbType ? `&thumbFlag=1&thumbType=h${thumbType}` : '';
    const addresses = String(fileId)
      .split(',')
      .filter(Boolean)
      .map((id) => {
        const query = `readFile.do?svc=readFile&fileid=${id}&nosession=1&epid=${epid}${thumb}`;
        // The same query is repeated for each server line, and the delimiter separates the
        // alternatives within one string.
        return [
          id,
          lineUrls(originOf(request))
            .map((line) => `${line}/${query}`)
            .join(String(delimiter)),
        ];
      });
    return { code: 0, data: Object.fromEntries(addresses) };
  });
}
