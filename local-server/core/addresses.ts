import type { FastifyRequest } from 'fastify';

/** The server lines of every session. A test can switch one off. */
export const LINES = ['vek1', 'vek2'];

/** A line that never responds. It is the first line of one sample login. */
export const DEAD_LINE = 'vek0';

/** Scheme, host and port under which a caller reached the service. */
export const originOf = (request: FastifyRequest) => `${request.protocol}://${request.host}`;

export const lineUrls = (origin: string, lines = LINES) => lines.map((line) => `${origin}/${line}`);

export const pictureUrl = (origin: string, fileId: string) =>
  `${origin}/${LINES[0]}/readFile.do?fileid=${fileId}`;

/** The address of the first of the file ids, which are joined by ","; empty when there is none. */
export const firstPictureUrl = (origin: string, fileIds: string) =>
  fileIds && pictureUrl(origin, fileIds.split(',')[0]!);
