/*
 * Adds to the local service the routes beside its operation calls: uploads, usage and tracking
 * reports, images and web pages. Tracking and usage reports end up in lists on the shared service
 * state and get a plain acceptance, while pages go out as HTML. Web paths without a route of their
 * own fall through to a sample page, which sends JSON messages to its host, through the native
 * WebView bridge or else the parent window, and lists the messages it receives.
 */
import { COMMISSION_DETAIL_ROUTE } from '@client/contract/commission';
import { printerConnectionReport } from '@client/contract/printers';
import { logServer } from '@client/contract/usage';
import { LINE_TEST_PATH } from '@client/contract/values';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { registerCommissionPage } from './areas/commission/detailPage';
import { registerCataloguePage } from './areas/goods/cataloguePage';
import { registerFollowPage } from './areas/performance';
import { registerTemplatePage } from './areas/printing/templatePage';
import { registerPayPage } from './areas/sales/codePayments';
import { registerTicketPage } from './areas/sales/tickets';
import { setTicketBinding } from './areas/ticketBindings';
import { registerStickerPage } from './areas/touchStickers';
import { receivedFields } from './core/fields';
import { escapeHtml, htmlPage } from './core/html';
import type { ServiceState } from './core/ServiceState';
import { registerAigcPage } from './documents/aigcPage';
import { registerCatalogueMessagesPage } from './documents/catalogueMessagesPage';
import { drawGarment, garments } from './documents/garments';
import { registerLegalPages } from './documents/legalPages';
import { lineCheckPage } from './documents/lineCheckPage';
import { drawProductLogo } from './documents/productLogo';
import { keepUpload } from './documents/registerDocuments';

/** A fake page of the service's web application, which sends the same messages as a real one. */
const webPage = (address: string) =>
  htmlPage(
    address,
    `<h1>Sample page 示例页面</h1>
<p><code>${escapeHtml(address)}</code></p>
<button data-event="openScanQRCodeDialog">Scan 扫码</button>
<button data-event="openAlbum">Album 相册</button>
<button data-event="closeApp">Close 关闭页面</button>
<pre id="received"></pre>
<script>
  const host = window.ReactNativeWebView ?? { postMessage: (text) => window.parent.postMessage(text, '*') };
  for (const button of document.querySelectorAll('button')) {
    button.onclick = () => host.postMessage(JSON.stringify({ eventType: button.dataset.event, data: {} }));
  }
  window.addEventListener('message', ({ data }) => {
    document.querySelector('#received').textContent += (typeof data === 'string' ? data : JSON.stringify(data)) + '\\n';
  });
  // The route is in the fragment, which the server does not receive.
  if (location.hash.startsWith('#${COMMISSION_DETAIL_ROUTE}')) location.replace('/web${COMMISSION_DETAIL_ROUTE}' + location.hash);
  else host.postMessage(JSON.stringify({ eventType: 'webLoaded' }));
</script>`,
    'code { word-break: break-all } button { font: inherit; display: block; margin: 12px 0; padding: 8px 16px }',
  );

/** The document centre, the log and tracking servers and the web application, as far as the client calls them. */
export function registerSideServers(app: FastifyInstance, service: ServiceState) {
  app.post('/doc/v3/upload.do', keepUpload(service));
  registerFollowPage(app, service);

  // Code 0 counts as success: testRequester, for one, takes only a negative code for a refusal.
  const accept = async () => ({ code: 0, msg: '' });
  for (const path of ['tracking/event.do', 'tracking/print-event.do', printerConnectionReport.path]) {
    app.post(`/${path}`, async ({ body }) => {
      // The path keeps the posts of the three routes apart in one list.
      service.trackingPosts.push({ path, ...receivedFields(body) });
      return accept();
    });
  }
  // Usage reports are stored, so that tests can read them.
  const keepReport = async (request: FastifyRequest) => {
    // The daily report arrives by GET and the request times by POST, so both the query and the
    // body are read.
    service.usageReports.push(receivedFields(request.query, request.body));
    return accept();
  };
  app.get(`/${logServer.dailyReport.path}`, keepReport);
  app.post(`/${logServer.requestTimes.path}`, keepReport);
  app.post('/clog/upload.do', accept);
  app.post('/clog/clog', async (request) => {
    const file = await request.file();
    // The upload is read to its end and dropped, because a multipart request whose file stream
    // stays unread can stall. A form without a file is accepted too.
    await file?.toBuffer();
    return accept();
  });

  // The page that a customer opens by scanning the QR code for electronic tickets.
  app.get('/amktweb/bindTicket', async (request, reply) => {
    const { epid = '', dwid = '' } = request.query as Record<string, string>;
    // Opening the page is enough to link: the binding is set before the reply is built, and
    // opening it again sets the same value.
    setTicketBinding(service.accountSet(epid), dwid, true);
    // The sample page shows this message where it otherwise shows the address.
    return reply
      .type('text/html')
      .send(webPage(service.accountSet(epid).say(['电子小票已绑定', 'Electronic tickets are linked'])));
  });

  // The image on the card that tells a customer about his deliveries.
  app.get('/webCdn/wbz/share_deliver.png', async (_, reply) =>
    reply.type('image/png').send(drawGarment(garments[0]!, [255, 122, 0], false, 400)),
  );

  app.get('/webCdn/wbz/applogo200.png', async (_, reply) =>
    reply.type('image/png').send(drawProductLogo(200)),
  );

  registerAigcPage(app, service);
  registerCatalogueMessagesPage(app);
  registerCataloguePage(app, service);
  registerCommissionPage(app);
  registerLegalPages(app);
  registerPayPage(app, service);
  registerStickerPage(app, service);
  registerTemplatePage(app, service);
  registerTicketPage(app, service);

  app.get(`/confc/${LINE_TEST_PATH}`, accept);
  // Fastify prefers an exact path to a wildcard whatever the order of registration, so this route
  // and /amktweb/bindTicket win over the wildcards below.
  app.get('/web/ping', async (_, reply) => reply.type('text/html').send(lineCheckPage));
  // Both wallet paths are here because the network configuration uses /merfinweb in production and
  // /qvPayH5 in test.
  for (const site of ['/web', '/amktweb', '/merfinweb', '/qvPayH5', '/cloudprint']) {
    // The URL includes the query, so /web/a?b=1 is shown in full.
    const page = async (
      request: { url: string },
      reply: { type: (type: string) => { send: (html: string) => unknown } },
    ) => reply.type('text/html').send(webPage(request.url));
    app.get(site, page);
    // The wildcard needs the slash: /web/a matches here, but plain /web only matches the route
    // above.
    app.get(`${site}/*`, page);
  }
}
