import { createHash } from 'node:crypto';
import { pushOps } from '@client/contract/push';
import { answer } from '../core/answer';

/** The same identity for the same text, as a number of nine digits. */
const identity = (text: string) =>
  String(100_000_000 + (createHash('md5').update(text).digest().readUInt32BE() % 900_000_000));

export const pushAnswers = [
  answer(pushOps.registerClient, ({ cid }, { session }) => ({
    userEmbGuid: identity(`${session.login.mobile} ${session.epid}`),
    deviceEmbGuid: identity(cid),
  })),
  answer(pushOps.registerToken, ({ token }, { session }) => ({
    userEmbGuid: identity(`${session.login.mobile} ${token}`),
  })),
];
