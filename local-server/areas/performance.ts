import { performanceOps } from '@client/contract/performance';
import type { FastifyInstance } from 'fastify';
import { bookOf } from '../book/bookOf';
import { saleKind } from '../book/kinds/sale';
import { defineTable } from '../core/AccountSet';
import { answer } from '../core/answer';
import { htmlPage } from '../core/html';
import { amount, sumOf, times } from '../core/numbers';
import type { ServiceState } from '../core/ServiceState';
import { dayText, timeText } from '../core/times';
import { staff } from '../seed/organisation';

const FOLLOW_PAGE = '/amktweb/followAccount';
const SAMPLE_RATE = '0.01';

/** The staff who follow the official account, by staff id. */
const followers = defineTable<{ id: string; nickName: string; bindTime: string }>(
  'accountFollowers',
  () => [],
);

export const performanceAnswers = [
  answer(performanceOps.figures, ({ prodate = dayText(Date.now()) }, { set, session }) => {
    const bills = bookOf(set)
      .validBills(saleKind)
      .filter((bill) => bill.prodate === prodate && bill.staffId === session.login.staffId);
    const salesAmount = sumOf(bills.map(({ total }) => total));
    const ruleDesc = set.say(['提成为本人销售额的1%', 'The commission is 1% of your own sales.']);
    return { data: { salesAmount, commission: amount(times(salesAmount, SAMPLE_RATE)), ruleDesc } };
  }),
  answer(performanceOps.bindStatus, (_, { set, session }) => {
    const follower = set.table(followers).find(session.login.staffId);
    return { data: { ...follower, isBound: follower !== undefined } };
  }),
  answer(performanceOps.qrCode, (_, { set, session, origin }) => ({
    data: {
      content: `${origin}${FOLLOW_PAGE}?epid=${session.epid}&staffId=${session.login.staffId}`,
      accountName: set.profile.name,
    },
  })),
  answer(performanceOps.unbind, (_, { set, session }) => {
    set.table(followers).remove(session.login.staffId);
    return {};
  }),
];

/** The page behind the official account's QR code. Opening it stands for following the account. */
export function registerFollowPage(app: FastifyInstance, service: ServiceState) {
  app.get<{ Querystring: { epid?: string; staffId?: string } }>(
    FOLLOW_PAGE,
    async ({ query: { epid = '', staffId } }, reply) => {
      const set = service.accountSet(epid);
      const { id, name } = set.table(staff).get(staffId);
      set.table(followers).add({ id, nickName: name, bindTime: timeText(Date.now()) });
      return reply
        .type('text/html')
        .send(htmlPage('', `<p>${set.say(['已关注', 'You now follow the account.'])}</p>`));
    },
  );
}
