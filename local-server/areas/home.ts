import { homeOps } from '@client/contract/home';
import { answer } from '../core/answer';

export const homeAnswers = [
  answer(homeOps.verificationReminder, () => ({ content: '请店主完成实名认证' })),
  answer(homeOps.advert, () => ({ data: {} })),
  // Always reports the caller's version as the newest.
  answer(homeOps.clientRelease, ({ productVersion }) => ({ data: { version: productVersion } })),
];
