/*
 * Serves a fixed HTML page that shows the commission of one staff member, and leaves the loading
 * and drawing to the page's own script. The script takes the staff id, shop and dates from the
 * query after the hash, tells its host `webLoaded` and waits for a `common_data` message. That
 * message carries the base URL and the common parameters with which `load` posts to `/api.do`;
 * `show` then draws the totals and one table per shop. The message listener is added before
 * `webLoaded` is sent, so a quick reply cannot be missed.
 */
import { CalcRule, COMMISSION_DETAIL_ROUTE, commissionOps, SPECIAL_OFFER } from '@client/contract/commission';
import type { FastifyInstance } from 'fastify';
import { htmlPage } from '../../core/html';

/**
 * The first column holds names and may wrap; the other cells stay on one line, with digits of
 * equal width so that figures line up on a narrow screen.
 */
const STYLE = `body { margin: 0 16px 16px; font-size: 15px }
  header { display: flex; align-items: center; justify-content: space-between; gap: 8px }
  h1 { font-size: 18px } h2 { font-size: 15px; margin: 20px 0 0 } p { margin: 0; color: #666 }
  button { font: inherit; min-height: 44px; padding: 0 8px; border: 0; background: none; color: #c40 }
  table { width: 100%; border-collapse: collapse; font-variant-numeric: tabular-nums }
  td { padding: 8px 0 8px 8px; border-bottom: 1px solid #eee; text-align: right; white-space: nowrap }
  td:first-child { padding-left: 0; text-align: left; white-space: normal }`;

/** Requests the figures itself, with the session that the client sends once the page has loaded. */
const BODY = `<header><h1></h1><button></button></header>
<main></main>
<script>
  const host = window.ReactNativeWebView ?? { postMessage: (text) => window.parent.postMessage(text, '*') };
  const tell = (eventType) => host.postMessage(JSON.stringify({ eventType }));
  const query = new URLSearchParams(location.hash.split('?')[1]);
  const { staffId, ruleType, shopId = '', dateStart, dateEnd } = JSON.parse(query.get('bizParams') ?? '{}');
  const say = (zh, en) => (query.get('locale')?.startsWith('zh') ? zh : en);
  const figure = (value) => Number(value).toLocaleString('en', { maximumFractionDigits: 4 });
  const add = (tag, textContent) =>
    document.querySelector('main').appendChild(Object.assign(document.createElement(tag), { textContent }));

  function addTable(rows) {
    const table = add('table', '');
    for (const cells of rows) {
      const row = table.insertRow();
      for (const text of cells) row.insertCell().textContent = text;
    }
  }

  function nameOf({ typeName, typeValue, rangeLow, rangeHigh }) {
    if (typeName) return typeName;
    if (typeValue === undefined) return figure(rangeLow) + ' - ' + figure(rangeHigh);
    if (String(typeValue).includes('_')) return typeValue.replace('_', ' - ');
    return String(typeValue) === '${SPECIAL_OFFER}' ? say('特价', 'Special price') : say('非特价', 'Regular price');
  }

  function show(detail) {
    document.querySelector('h1').textContent = detail.deliverName;
    add('p', dateStart + ' - ' + dateEnd);
    addTable([
      [say('提成', 'Commission'), figure(detail.performance)],
      [say('成交金额', 'Amount traded'), figure(detail.actualSalesSum)],
      [say('实收', 'Received'), figure(detail.collectionMoney)],
      [say('成交数量', 'Quantity traded'), figure(detail.actualSalesNum)],
      [say('发货金额', 'Delivered amount'), figure(detail.actualDeliverSum)],
    ]);
    for (const { shopName, rule, details } of detail.shopDetails) {
      add('h2', shopName);
      add('p', rule?.name ?? say('未启用提成规则', 'No commission rule is enabled.'));
      const unit = Number(rule?.mains[0].calculationRule) === ${CalcRule.perPiece} ? '' : '%';
      addTable(details.map((row) => [nameOf(row), figure(row.base) + ' × ' + row.percent + unit, figure(row.performance)]));
    }
  }

  async function load({ requestCommonParam, userInfo }) {
    const scope = { id: staffId, ruleType, shopid: shopId, prodate1: dateStart, prodate2: dateEnd };
    const body = new URLSearchParams({ ...requestCommonParam, apiKey: '${commissionOps.detail.id}', ...scope });
    const response = await fetch(userInfo.baseURL.replace(/[/]?$/, '/api.do'), { method: 'POST', body });
    const { code, msg, data } = await response.json();
    if (code < 0) throw new Error(msg);
    show(data);
  }

  window.addEventListener('message', ({ data }) => {
    const message = typeof data === 'string' ? JSON.parse(data) : {};
    if (message.eventType === 'common_data') load(message.data).catch((error) => add('p', error.message));
  });
  Object.assign(document.querySelector('button'), { textContent: say('关闭', 'Close'), onclick: () => tell('onClose') });
  tell('webLoaded');
</script>`;

/**
 * The same text answers every request, because a browser does not send the part of an address
 * after the hash; that is why the handler ignores the request. The operation id, the special offer
 * value and the per-piece rule are put into the script once, when the module loads. In the tables
 * a `typeValue` of `100_200` reads `100 - 200`, and a rate of 5 on a base of 200 reads `200 × 5`
 * under the per-piece rule and `200 × 5%` under the others.
 */
export function registerCommissionPage(app: FastifyInstance) {
  app.get(`/web${COMMISSION_DETAIL_ROUTE}`, async (_, reply) =>
    reply.type('text/html').send(htmlPage('提成详情 Commission details', BODY, STYLE)),
  );
}
