/*
 * Makes the printable tickets of bills and the links that share them. Signed-in callers get ticket
 * HTML inside an answer, or a link from shareInfo. The link leads back to a route registered here,
 * which finds the account set and the bill from its query. A second pair of routes serves the
 * portal: a small page whose script fetches the tickets and replaces the document with them.
 */
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import type { FastifyInstance } from 'fastify';
import type { Bill, BillKind } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { authorOf } from '../../book/journal';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { markShared } from '../../book/outputs';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { htmlPage } from '../../core/html';
import type { Caller } from '../../core/rights';
import type { ServiceState } from '../../core/ServiceState';
import { billDocument, documentHtml, type PrintDocument, visibleDocument } from '../printing/printDocument';

const TICKET_PAGE = '/web/ticket';
/**
 * Ends with a slash because the share route's path is made by appending its name directly.
 */
const PORTAL = '/amktweb/portal/';

/**
 * The ticket route has no session, so the document is built from the account set and the bill
 * alone, while ticketsOf passes the caller on to visibleDocument.
 */
const ticketHtml = (set: AccountSet, bill: Bill) => documentHtml(billDocument(set, bill));

/** The tickets of the bills whose ids are joined by ",". */
const ticketsOf = (caller: Caller, ids: string, ...kinds: BillKind[]): PrintDocument[] =>
  ids.split(',').map((id) => visibleDocument(caller, bookOf(caller.set).get(id, ...kinds)));

/**
 * Makes a handler for the given kinds. The link carries epid and pk, the two names that the
 * TICKET_PAGE route reads, so a change to either must be made in both places.
 */
const shareInfo =
  (...kinds: BillKind[]) =>
  ({ pk }: { pk: string }, call: Call) => {
    const { set, origin } = call;
    const bill = bookOf(set).get(pk, ...kinds);
    // Asking for the link already counts as sharing: the bill is marked here, whether or not the
    // link is opened later.
    markShared(bookOf(set), bill, authorOf(call));
    return {
      title: billDocument(set, bill).title,
      URL: `${origin}${TICKET_PAGE}?epid=${set.profile.epid}&pk=${bill.id}`,
    };
  };

/**
 * The id may hold several ids joined by ","; their tickets come back as one HTML text.
 */
const ticketPage =
  (...kinds: BillKind[]) =>
  ({ id }: { id: string }, call: Call) => ({ data: { val: documentHtml(ticketsOf(call, id, ...kinds)) } });

/**
 * The kinds given here limit which bills an operation finds. Sharing through the sales operation
 * also covers purchase bills, while their ticket page has its own operation.
 */
export const ticketAnswers = [
  answer(saleBillOps.shareInfo, shareInfo(saleKind, saleDeliveryKind, purchaseKind)),
  answer(saleOrderOps.shareInfo, shareInfo(saleOrderKind)),
  answer(saleBillOps.ticketPage, ticketPage(saleKind, saleDeliveryKind)),
  answer(saleOrderOps.ticketPage, ticketPage(saleOrderKind)),
  answer(purchaseBillOps.ticketPage, ticketPage(purchaseKind)),
];

/** The portal's page and query stand after the "#", which only the page's own script can read. */
const portalPage = htmlPage(
  '',
  `<script>
  fetch('${PORTAL}vekBillShare?' + location.hash.split('?')[1])
    .then((response) => response.text())
    .then((html) => { document.documentElement.innerHTML = html; });
</script>`,
);

/** The page behind a bill's share link, and the page of the share sheet. */
export function registerTicketPage(app: FastifyInstance, service: ServiceState) {
  // For a hash such as "#/page?vekBillPk=5" the script sends on "vekBillPk=5", the part after the
  // first "?".
  app.get(PORTAL, async (_, reply) => reply.type('text/html').send(portalPage));
  app.get<{ Querystring: { vekSessionId?: string; vekBillPk?: string } }>(
    `${PORTAL}vekBillShare`,
    async ({ query: { vekSessionId, vekBillPk = '' } }, reply) => {
      // The session comes from the query, not from a call, and its epid selects the account set in
      // which the bills are looked up.
      const session = service.session(vekSessionId);
      const tickets = ticketsOf({ session, set: service.accountSet(session.epid) }, vekBillPk);
      return reply.type('text/html').send(documentHtml(tickets, 'vek-bill-share'));
    },
  );
  app.get<{ Querystring: { epid?: string; pk?: string } }>(
    TICKET_PAGE,
    async ({ query: { epid = '', pk } }, reply) => {
      const set = service.accountSet(epid);
      // This list of kinds must cover those given to the shareInfo handlers, or a link made there
      // would not find its bill here.
      const bill = bookOf(set).get(pk, saleKind, saleDeliveryKind, saleOrderKind, purchaseKind);
      return reply.type('text/html').send(ticketHtml(set, bill));
    },
  );
}
