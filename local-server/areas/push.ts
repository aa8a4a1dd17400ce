/*
 * Registers a push client under the mobile number and account set of the session, and answers a
 * token with an identity made from number and token.
 */
import { pushOps } from '@client/contract/push';
import { answer } from '../core/answer';
import { identity } from '../core/PushExchange';

export const pushAnswers = [
  answer(pushOps.registerClient, ({ cid }, { service, session }) =>
    service.pushes.register(cid, session.login.mobile, session.epid),
  ),
  answer(pushOps.registerToken, ({ token }, { session }) => ({
    userEmbGuid: identity(`${session.login.mobile} ${token}`),
  })),
];
