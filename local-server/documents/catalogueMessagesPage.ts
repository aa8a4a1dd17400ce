/*
 * Serves a page of buttons, each holding one ready-made message as its value. A click posts that
 * text unchanged to the native web view, or to the parent window if there is none. The messages
 * are built on the server for each request, because the picture and catalogue addresses depend on
 * the origin that the request came to.
 */
import type { FastifyInstance } from 'fastify';
import { originOf, pictureUrl } from '../core/addresses';
import { escapeHtml, htmlPage } from '../core/html';
import { garments } from './garments';
import { pictureId } from './pictureIds';

const SCRIPT = `
  const host = window.ReactNativeWebView ?? { postMessage: (text) => window.parent.postMessage(text, '*') };
  for (const button of document.querySelectorAll('button')) button.onclick = () => host.postMessage(button.value);`;

const STYLE = `
  main { display: grid; grid-template-columns: repeat(auto-fill, minmax(240px, 1fr)); gap: 8px }
  button { font: inherit; padding: 8px 16px }`;

/** For developers: one button for each message that the catalogue's page can send. */
export function registerCatalogueMessagesPage(app: FastifyInstance) {
  app.get('/web/cloud/messages', async (request, reply) => {
    const imageUrl = pictureUrl(originOf(request), pictureId(garments[0]!, '1', 90_001, 0));
    const title = 'Catalogue messages 云单消息';
    const program = { userName: 'sample_catalogue', path: 'pages/index' };
    // Without data the key is missing altogether, since JSON.stringify drops undefined:
    // `event('saveSuccess')` gives `{"eventType":"saveSuccess"}`.
    const event = (eventType: string, data?: unknown) => JSON.stringify({ eventType, data });
    // The keys are the button labels and must differ from each other. The first two messages spell
    // the mini program type differently, one as a number and one as text, so they share only
    // `program`. The last entry is deliberately cut-off JSON, which shows how the receiver copes
    // with a message it can't parse.
    const buttons = Object.entries({
      'Share card 分享卡片': event('shareWxMiniProgram', {
        ...program,
        title,
        hdImageUrl: imageUrl,
        miniProgramType: 0,
      }),
      'Open mini program 打开小程序': event('launchMini', { ...program, miniprogramType: '0' }),
      'Deliver orders 去发货': event('openVEKBill'),
      'Set title 设置标题': event('setTitle', 'New arrivals 新品'),
      'Save picture 保存图片': event('saveImage', imageUrl),
      'Share picture 分享图片': event('shareWechat', { imageUrl }),
      'Show QR code 显示二维码': event('showWechartQrCode', {
        title,
        url: `${originOf(request)}/web/cloud/`,
      }),
      'Report saved 保存成功': event('saveSuccess'),
      'Broken message 错误消息': '{"eventType":',
    }).map(([label, message]) => `<button value="${escapeHtml(message)}">${label}</button>`);
    const body = `<h2>${title}</h2><main>${buttons.join('')}</main><script>${SCRIPT}</script>`;
    return reply.type('text/html').send(htmlPage(title, body, STYLE));
  });
}
