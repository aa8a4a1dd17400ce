/*
 * Serves a picker page that runs inside the app's web view or a frame. The server renders a
 * checkbox tile for each picture or video, with the complete value as JSON in the box. The page's
 * script later reads the ticked boxes and posts those values to its host, so the server isn't
 * asked again and keeps no state about the choice.
 */
import type { FastifyInstance } from 'fastify';
import { originOf, pictureUrl } from '../core/addresses';
import { escapeHtml, htmlPage } from '../core/html';
import type { ServiceState } from '../core/ServiceState';
import { styles } from '../seed/goods';
import { garments } from './garments';
import { pictureId } from './pictureIds';

export const AIGC_PAGE_PATH = '/aigc/picker';

/**
 * Posts to the native web view if there is one, otherwise to the parent window. The list's key is
 * the media type plus "s", so "video" sends its values under "videos". Disabled boxes are left
 * out, which means that only new choices are reported and not those made before.
 */
const SCRIPT = `
  const host = window.ReactNativeWebView ?? { postMessage: (text) => window.parent.postMessage(text, '*') };
  const post = (eventType, data) => host.postMessage(JSON.stringify({ eventType, data }));
  const mediaType = new URLSearchParams(location.search).get('mediaType');
  document.querySelector('#cancel').onclick = () => post('closeApp');
  document.querySelector('#confirm').onclick = () => {
    const chosen = [...document.querySelectorAll('input:checked:enabled')].map(({ value }) => JSON.parse(value));
    post('aigcSelect', { mediaType, [mediaType + 's']: chosen });
  };`;

const STYLE = `
  main { display: grid; grid-template-columns: repeat(auto-fill, minmax(96px, 1fr)); gap: 8px; margin-bottom: 16px }
  label { position: relative } input { position: absolute; width: 22px; height: 22px }
  img { width: 100%; aspect-ratio: 1; object-fit: cover; background: #eee }
  button { font: inherit; padding: 8px 24px }`;

/** Stands in for the AI library: a few drawn pictures, and the videos that the company's styles have. */
export function registerAigcPage(app: FastifyInstance, service: ServiceState) {
  app.get(AIGC_PAGE_PATH, async (request, reply) => {
    // Query values arrive as text and may be absent, hence the defaults. Any media type other than
    // "video" shows the pictures.
    const { epid = '', mediaType, remain = '', selected = '' } = request.query as Record<string, string>;
    const set = service.accountSet(epid);
    const pictures = garments.slice(0, 6).map((garment, at) => {
      const docId = pictureId(garment, String(at + 1), 90_001, 0);
      const url = pictureUrl(originOf(request), docId);
      return { id: docId, url, value: { docId, url } };
    });
    // Styles without videos add nothing. The id is turned into text because it is compared with
    // parts of the query below.
    const videos = set
      .table(styles)
      .all()
      .flatMap(({ videoDocs = [] }) => videoDocs)
      .map((video) => ({ id: String(video.videoId), url: video.coverUrl, value: video }));
    const tiles = (mediaType === 'video' ? videos : pictures).map(({ id, url, value }) => {
      // Whole ids are compared, so a selected 12 doesn't tick 1. Earlier choices show as ticked
      // but can't be changed.
      const state = selected.split(',').includes(id) ? 'checked disabled' : '';
      // Escaping keeps the quotes of the JSON from ending the attribute. The browser undoes it
      // before the script parses the value.
      const box = `<input type="checkbox" value="${escapeHtml(JSON.stringify(value))}" ${state}>`;
      return `<label>${box}<img alt="${escapeHtml(id)}" src="${escapeHtml(url)}"></label>`;
    });
    const title = set.say(['AI素材库', 'AI library']);
    // The script stands after the buttons because it looks them up as soon as it runs.
    const body = `<h1>${title}</h1>
<p>${set.say(['还可添加：', 'Room left: '])}${escapeHtml(remain)}</p>
<main>${tiles.join('') || set.say(['暂无素材', 'Nothing here yet'])}</main>
<button id="cancel">${set.say(['取消', 'Cancel'])}</button>
<button id="confirm">${set.say(['确定', 'Confirm'])}</button>
<script>${SCRIPT}</script>`;
    return reply.type('text/html').send(htmlPage(title, body, STYLE));
  });
}
