/*
 * Answers three calls of the home page with a fixed notice, an empty advert and an echoed version,
 * without changing any data.
 */
import { homeOps } from '@client/contract/home';
import { answer } from '../core/answer';

export const homeAnswers = [
  answer(homeOps.verificationReminder, (_, { set }) => ({
    content: set.say(['请店主完成实名认证', 'The owner has yet to verify their identity.']),
  })),
  answer(homeOps.advert, () => ({ data: {} })),
  // Always reports the caller's version as the newest.
  answer(homeOps.clientRelease, ({ productVersion }) => ({ data: { version: productVersion } })),
];
