/*
 * Plays the server of the light tags: it checks a request to light a tag, remembers the colour and
 * shows the state on a page. The routes share the map `lights`, which lives in memory and starts
 * empty at each registration. A request is checked for its headers, then for a known tag, a
 * working tag and the pause, and only one that passes all of them changes the map.
 */
import {
  LIGHT_TAG_PATH,
  type LightTagAnswer,
  LightTagCode,
  type TagLight,
} from '@client/contract/itemFinder';
import type { FastifyInstance } from 'fastify';
import { htmlPage } from '../../core/html';

/** What the client's default settings send. */
const ACCESS_TOKEN = 'tagsTest';

/** The tags of all sample companies. */
export const TAG_CODES = Array.from({ length: 12 }, (_, index) => `T${String(index + 1).padStart(4, '0')}`);

/** A tag without a battery. */
export const DEAD_TAG = 'T0012';

/**
 * How long the page shows a tag as lit, and the shortest time between two accepted requests for
 * one tag, in milliseconds.
 */
const LIT_MS = 30_000;
const PAUSE_MS = 2000;

function page(lights: Map<string, { color: string; time: number }>): string {
  const tags = TAG_CODES.map((code) => {
    const light = lights.get(code);
    // Entries are not removed; an old one is merely drawn grey, from 30,000 ms after it was lit.
    const color = light && Date.now() - light.time < LIT_MS ? light.color : '#ddd';
    return `<li><i style="background:${color}"></i>${code}</li>`;
  });
  return htmlPage(
    'Light tags 灯光标签',
    `<meta http-equiv="refresh" content="2"><h1>Light tags 灯光标签</h1><ul>${tags.join('')}</ul>`,
    `ul { list-style: none; padding: 0; display: flex; flex-wrap: wrap; gap: 24px }
  i { display: block; width: 56px; height: 56px; border-radius: 50% }`,
  );
}

/** The server that lights the tags. `/tags` shows which ones are lit. */
export function registerLightTags(app: FastifyInstance): void {
  const lights = new Map<string, { color: string; time: number }>();
  app.get<{ Querystring: TagLight & { labNumber: string } }>(
    LIGHT_TAG_PATH,
    async ({ query, headers }, reply): Promise<LightTagAnswer> => {
      if (headers.authorization !== `Bearer ${ACCESS_TOKEN}` || !headers['tenant-id']) {
        reply.code(401);
        return { code: 401, msg: 'Unknown token' };
      }
      const { labNumber: code, color } = query;
      if (!TAG_CODES.includes(code)) return { code: LightTagCode.UNKNOWN_TAG };
      if (code === DEAD_TAG) return { code: LightTagCode.NO_REPLY };
      const last = lights.get(code);
      // The pause runs from the last accepted request, as a refused one leaves the map unchanged.
      // After lighting at 0 ms, a request at 1500 ms is refused and one at 2000 ms accepted.
      if (last && Date.now() - last.time < PAUSE_MS) return { code: LightTagCode.TOO_OFTEN };
      lights.set(code, { color, time: Date.now() });
      return { code: LightTagCode.LIT };
    },
  );
  app.get('/tags', async (_, reply) => reply.type('text/html').send(page(lights)));
}
