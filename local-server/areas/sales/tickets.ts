import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import type { FastifyInstance } from 'fastify';
import type { Bill, BillKind } from '../../book/Bill';
import { billNames, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { amountPaid } from '../../book/effects';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { escapeHtml, htmlPage } from '../../core/html';
import { nameOf } from '../../core/names';
import type { ServiceState } from '../../core/ServiceState';
import { specialGoods } from '../../seed/specialGoods';

const TICKET_PAGE = '/web/ticket';

const style = `.container { max-width: 456px; margin: auto; font-size: 14px }
  h1 { font-size: 20px; text-align: center }
  table { width: 100%; border-collapse: collapse }
  td { padding: 6px 4px; border-bottom: 1px solid #ddd }
  td + td { text-align: right; white-space: nowrap }
  tr:first-child, tr:nth-last-child(-n + 2) { font-weight: bold }`;

const titleOf = (set: AccountSet, bill: Bill) => `${billNames(set, bill).shop} ${set.say(bill.kind.name)}`;

function ticketHtml(set: AccountSet, bill: Bill): string {
  const rows = [
    [
      set.say(['商品', 'Item']),
      set.say(['数量', 'Qty']),
      set.say(['单价', 'Price']),
      set.say(['金额', 'Amount']),
    ],
    ...bill.lines.map((line) => {
      const names = skuNames(set, line);
      return [
        `${names.style.code} ${names.style.name} ${names.color} ${names.size}`,
        line.num,
        line.realprice,
        line.total,
      ];
    }),
    ...bill.charges.map(({ styleId, total }) => [nameOf(set, specialGoods, styleId), '', '', total]),
    [set.say(['合计', 'Total']), bill.totalNum, '', bill.total],
    [set.say(['已付', 'Paid']), '', '', amountPaid(bill)],
  ];
  const table = rows.map(
    (cells) => `<tr>${cells.map((cell) => `<td>${escapeHtml(cell)}</td>`).join('')}</tr>`,
  );
  const title = titleOf(set, bill);
  const head = escapeHtml(`#${bill.billno} ${bill.prodate} ${billNames(set, bill).partner}`);
  const body = `<h1>${escapeHtml(title)}</h1><p>${head}</p><table>${table.join('')}</table><p>${escapeHtml(bill.remark)}</p>`;
  return htmlPage(title, `<div class="container">${body}</div>`, style);
}

const shareInfo =
  (...kinds: BillKind[]) =>
  ({ pk }: { pk: string }, { set, origin }: Call) => {
    const bill = bookOf(set).get(pk, ...kinds);
    bookOf(set).mark(bill.id, { isShared: true });
    return {
      title: titleOf(set, bill),
      URL: `${origin}${TICKET_PAGE}?epid=${set.profile.epid}&pk=${bill.id}`,
    };
  };

const ticketPage =
  (...kinds: BillKind[]) =>
  ({ id }: { id: string }, { set }: Call) => ({
    data: { val: ticketHtml(set, bookOf(set).get(id, ...kinds)) },
  });

export const ticketAnswers = [
  answer(saleBillOps.shareInfo, shareInfo(saleKind, saleDeliveryKind, purchaseKind)),
  answer(saleOrderOps.shareInfo, shareInfo(saleOrderKind)),
  answer(saleBillOps.ticketPage, ticketPage(saleKind, saleDeliveryKind)),
  answer(saleOrderOps.ticketPage, ticketPage(saleOrderKind)),
];

/** The page behind a bill's share link. */
export function registerTicketPage(app: FastifyInstance, service: ServiceState) {
  app.get<{ Querystring: { epid?: string; pk?: string } }>(
    TICKET_PAGE,
    async ({ query: { epid = '', pk } }, reply) => {
      const set = service.accountSet(epid);
      const bill = bookOf(set).get(pk, saleKind, saleDeliveryKind, saleOrderKind, purchaseKind);
      return reply.type('text/html').send(ticketHtml(set, bill));
    },
  );
}
