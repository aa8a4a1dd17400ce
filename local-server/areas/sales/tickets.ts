import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import type { FastifyInstance } from 'fastify';
import type { Bill, BillKind } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import type { ServiceState } from '../../core/ServiceState';
import { billDocument, documentHtml } from '../printing/printDocument';

const TICKET_PAGE = '/web/ticket';

const ticketHtml = (set: AccountSet, bill: Bill) => documentHtml(billDocument(set, bill));

const shareInfo =
  (...kinds: BillKind[]) =>
  ({ pk }: { pk: string }, { set, origin }: Call) => {
    const bill = bookOf(set).get(pk, ...kinds);
    bookOf(set).mark(bill.id, { isShared: true });
    return {
      title: billDocument(set, bill).title,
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
