/*
 * Serves a shop's catalogue as one HTML page with its own styles and script. The start address
 * answers with a script that turns the query after the "#" into a real query of the styles page.
 * There the token picks the account set, and each listed style is written twice, as a card in the
 * grid and as a hidden article. The page's script swaps the two without a new request and posts a
 * share message to the window or app around it.
 */
import type { FastifyInstance } from 'fastify';
import type { AccountSet } from '../../core/AccountSet';
import { firstPictureUrl, originOf } from '../../core/addresses';
import { escapeHtml, htmlPage } from '../../core/html';
import { nameOf } from '../../core/names';
import type { ServiceState } from '../../core/ServiceState';
import { inLanguage, type Wording } from '../../core/wording';
import { colorEntries, sizeEntries } from '../../seed/dictionaries';
import { type Style, styles } from '../../seed/goods';
import { epidOfMarketToken } from '../settings';
import { CATALOGUE_PROGRAM, isListed, isOpen, programIdOf } from './cloudBill';

/**
 * The redirect and the route both use this path, so they cannot drift apart.
 */
const STYLES_PAGE = '/web/cloud/styles';

/** The page's query stands after the "#", which only its own script can read. */
const START = htmlPage(
  '',
  `<script>location.replace('${STYLES_PAGE}?' + location.hash.split('?')[1])</script>`,
);

/**
 * The [hidden] rule is needed because `main { display: grid }` overrides the browser's own hiding.
 * As an attribute selector it outranks the rule for main, so the list does vanish when a style is
 * opened.
 */
const STYLE = `body { margin: 12px; font-size: 15px; overflow-wrap: break-word }
  main { display: grid; grid-template-columns: repeat(auto-fill, minmax(130px, 1fr)); gap: 12px }
  [hidden] { display: none }
  button { font: inherit; min-height: 44px; border: 0; background: none; color: inherit; cursor: pointer }
  main button { display: flex; flex-direction: column; padding: 0; text-align: left; min-width: 0 }
  img { display: block; width: 100%; aspect-ratio: 1; object-fit: contain; border-radius: 6px; background: #f1f0ec }
  b { font-weight: 600 } small { font-size: 13px; color: #666 } p { margin: 8px 0 }
  article { max-width: 480px; margin: auto }
  .back { padding: 0 12px 0 0 }
  .share { width: 100%; border: 1px solid #ccc; border-radius: 6px }`;

/** Opening a style adds no entry to the browser's history, which belongs to the client. */
const SCRIPT = `
  const host = window.ReactNativeWebView ?? { postMessage: (text) => window.parent.postMessage(text, '*') };
  const list = document.querySelector('main');
  let place = 0;
  for (const button of list.querySelectorAll('button')) button.onclick = () => {
    place = scrollY;
    list.hidden = true;
    document.getElementById(button.value).hidden = false;
    scrollTo(0, 0);
  };
  for (const button of document.querySelectorAll('.back')) button.onclick = () => {
    button.parentElement.hidden = true;
    list.hidden = false;
    scrollTo(0, place);
  };
  for (const button of document.querySelectorAll('.share')) button.onclick = () => host.postMessage(button.value);`;

/**
 * What the rendering functions share for one request. `say` is already bound to the reader's
 * language.
 */
interface CatalogueShop {
  set: AccountSet;
  shopId: string;
  origin: string;
  say(wording: Wording): string;
}

/**
 * Both values stand in quoted attributes, so they are escaped. A style without a picture still
 * gets an img element.
 */
function pictureOf({ fileid, name }: Style, origin: string): string {
  const url = firstPictureUrl(origin, fileid);
  return url ? `<img src="${escapeHtml(url)}" alt="${escapeHtml(name)}" loading="lazy">` : '<img alt="">';
}

/**
 * Thousands are grouped and trailing zeros dropped: '1234.50' is shown as ¥1,234.5.
 */
const priceOf = ({ stdprice1 }: Style) => `<b>¥${Number(stdprice1).toLocaleString('en')}</b>`;

/**
 * The button's value must equal the id of the article that details writes, since the script finds
 * the article by it.
 */
const card = (style: Style, { origin }: CatalogueShop) => `<button value="style-${style.id}">
  ${pictureOf(style, origin)}<span>${escapeHtml(style.name)}</span>${priceOf(style)}</button>`;

/**
 * The share message travels as JSON in the button's value, escaped so that its quotes don't end
 * the attribute; the script posts it unchanged. The back button must stay a direct child of the
 * article, because the script hides the button's parent.
 */
function details(style: Style, { set, shopId, origin, say }: CatalogueShop): string {
  const share = {
    eventType: 'shareWxMiniProgram',
    data: {
      userName: CATALOGUE_PROGRAM,
      path: `subpackages/cloud_bill/pages/goods_detail/index?mpErpId=${programIdOf(set, shopId)}&spuId=${style.id}`,
      title: style.name,
      hdImageUrl: firstPictureUrl(origin, style.fileid),
      miniProgramType: 0,
    },
  };
  // Names are joined first and escaped once as a whole: ids '1,2' named Red and Blue give "Red,
  // Blue" in English.
  const listOf = (ids: string, nameFor: (id: string) => string) =>
    escapeHtml(
      ids
        .split(',')
        .map(nameFor)
        .join(say(['、', ', '])),
    );
  const colors = listOf(style.colorids, (id) => nameOf(set, colorEntries, id));
  const sizes = listOf(style.sizeids, (id) => nameOf(set, sizeEntries, id));
  return `<article id="style-${style.id}" hidden>
  <button class="back">‹ ${say(['全部商品', 'All goods'])}</button>
  ${pictureOf(style, origin)}
  <p><b>${escapeHtml(style.name)}</b><br><small>${escapeHtml(style.code)}</small></p>
  <p>${priceOf(style)}</p>
  <p>${colors}<br>${sizes}</p>
  <button class="share" value="${escapeHtml(JSON.stringify(share))}">${say(['分享', 'Share'])}</button>
</article>`;
}

function catalogue(shop: CatalogueShop): string {
  const { set, shopId, say } = shop;
  // This message comes without the script, which would fail on a page that has no main element.
  if (!isOpen(set)) return `<p>${say(['该店铺尚未开通云单', 'This shop has not opened its catalogue.'])}</p>`;
  // Reversed, so the styles that stand last in the table come first.
  const listed = set
    .table(styles)
    .all()
    .filter(({ id }) => isListed(set, shopId, id))
    .reverse();
  const empty = say([
    '还没有上架的商品。请在商品列表的批量操作中选择“上架云单”。',
    'No goods yet. Add some with the batch actions of the goods list.',
  ]);
  // The main element is written even when nothing is listed, as the script looks for it. The
  // script has to stand last, because it binds the buttons as soon as it runs.
  return `<main>${listed.map((style) => card(style, shop)).join('')}</main>
${listed.length ? listed.map((style) => details(style, shop)).join('') : `<p>${empty}</p>`}
<script>${SCRIPT}</script>`;
}

/** The page of a shop's catalogue: its listed styles, each of which opens within the page and can be shared. */
export function registerCataloguePage(app: FastifyInstance, service: ServiceState) {
  app.get('/web/cloud/', async (_, reply) => reply.type('text/html').send(START));
  app.get<{ Querystring: { token?: string; shopId?: string; locale?: string } }>(
    STYLES_PAGE,
    async (request, reply) => {
      const { token = '', shopId = '', locale = '' } = request.query;
      const set = service.accountSet(epidOfMarketToken(token));
      // A locale such as 'zh-CN' gives Chinese; any other, or none, gives English.
      const say = (wording: Wording) => inLanguage(wording, locale.startsWith('zh') ? 'zh' : 'en');
      const body = catalogue({ set, shopId, origin: originOf(request), say });
      return reply.type('text/html').send(htmlPage(say(['云单', 'Catalogue']), body, STYLE));
    },
  );
}
