/*
 * Tells staff their own sales and commission for one day, and keeps track of which of them follow
 * the official account. The follower table ties the second part together: the QR code leads to the
 * page registered below, opening that page adds a row, the status answer looks the row up and
 * unbinding removes it. The answers act for the staff member who is logged in, while the page
 * takes the staff id from its address.
 */
import { performanceOps } from '@client/contract/performance';
import type { FastifyInstance } from 'fastify';
import { defineTable } from '../core/AccountSet';
import { answer } from '../core/answer';
import { htmlPage } from '../core/html';
import type { ServiceState } from '../core/ServiceState';
import { dayText, timeText } from '../core/times';
import { staff } from '../seed/organisation';
import { commissionOf } from './commission/commissionOf';
import { enabledRule } from './commission/rules';
import { salesOf } from './commission/salesOf';

/**
 * Used both in the QR code's text and as the route, so that the code leads to a registered page.
 */
const FOLLOW_PAGE = '/amktweb/followAccount';

/** The staff who follow the official account, by staff id. */
const followers = defineTable<{ id: string; nickName: string; bindTime: string }>(
  'accountFollowers',
  () => [],
);

export const performanceAnswers = [
  answer(performanceOps.figures, ({ prodate = dayText(Date.now()) }, { set, session }) => {
    // Both ends of the range are the same day, today if none is given. The commission below is
    // worked out from these own sales only.
    const sales = salesOf(set, { prodate1: prodate, prodate2: prodate }).filter(
      ({ staffId }) => staffId === session.login.staffId,
    );
    const { actualSalesSum, performance } = commissionOf(set, sales).figures;
    const ruleDesc = enabledRule(set)?.name ?? set.say(['未启用提成规则', 'No commission rule is enabled.']);
    return { data: { salesAmount: actualSalesSum, commission: performance, ruleDesc } };
  }),
  answer(performanceOps.bindStatus, (_, { set, session }) => {
    const follower = set.table(followers).find(session.login.staffId);
    // Without a row the spread adds nothing, so the answer is just `isBound: false`.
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
