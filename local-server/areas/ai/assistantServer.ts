/*
 * Serves the questions to the assistant, which arrive at a route of their own with a bearer token
 * instead of the usual call. tokenOf must run first: it remembers the caller under a new token,
 * and the route looks that call up again to answer with its data and session. The replies are
 * fixed texts, chosen by patterns in the question and filled with today's sales or the
 * introduction of the caller's shop.
 */
import { randomUUID } from 'node:crypto';
import type { AiAnswer, AiQuestion } from '@client/contract/ai';
import type { FastifyInstance } from 'fastify';
import type { Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import type { ServiceState } from '../../core/ServiceState';
import { dayText } from '../../core/times';
import { staff } from '../../seed/organisation';
import { homeFigures } from '../home/homeFigures';
import { shopAiInfos } from './shopAiInfos';

/** The callers that may ask, by their tokens. */
const askers = new WeakMap<ServiceState, Map<string, Call>>();

/**
 * Callers are kept per service, so a token is only known to the service that issued it. Each
 * request gets another token, and the earlier ones stay valid.
 */
export function tokenOf(call: Call): string {
  const tokens = askers.get(call.service) ?? new Map<string, Call>();
  askers.set(call.service, tokens);
  const token = randomUUID();
  tokens.set(token, call);
  return token;
}

/**
 * The cases are tried in order: a question with "error" is refused, one about today's sales gets
 * figures, and all others get the text about the shop.
 */
function answerTo(question: string, call: Call): string {
  const { set, session } = call;
  if (/error/i.test(question)) {
    throw new Refusal(set.say(['助手暂时无法回答', 'The assistant can’t answer now.']));
  }
  if (/今天.*销售|today.*sales/i.test(question)) {
    const today = dayText(Date.now());
    // The figures may come without salesMoney; the answer then shows asterisks in place of the
    // amount.
    const { salesNum, salesMoney = '***' } = homeFigures(call, {
      prodate1: today,
      prodate2: today,
      shopIds: [],
    });
    return set.say([
      `今天销售${salesNum}件，金额${salesMoney}元。`,
      `Today ${salesNum} pieces were sold for ${salesMoney}.`,
    ]);
  }
  const info = set.table(shopAiInfos).find(set.table(staff).get(session.login.staffId).depid);
  if (!info?.mainGoods) {
    return set.say([
      '请先在设置中介绍店铺，我的回答会更准确。',
      'Tell me about the shop in the settings, and I can answer better.',
    ]);
  }
  const { mainGoods, priceStart, priceEnd } = info;
  // Leaves out an empty end of the range: 100 and 300 give "100 - 300", 100 alone gives "100".
  // With neither, the text below drops the whole phrase about prices.
  const prices = [priceStart, priceEnd].filter(Boolean).join(' - ');
  return set.say([
    `本店主营${mainGoods}${prices && `，价格${prices}元`}，欢迎选购！`,
    `We sell ${mainGoods}${prices && ` at ${prices}`}. Come and choose!`,
  ]);
}

/** The assistant's own server, which knows its callers by their tokens. */
export function registerAssistant(app: FastifyInstance, service: ServiceState): void {
  app.post<{ Body: AiQuestion }>('/assistant/answer', async ({ headers, body }): Promise<AiAnswer> => {
    // A missing header is looked up as an empty token, and a service that has issued no token has
    // no map; both end in the refusal below.
    const call = askers.get(service)?.get(headers.authorization?.replace('Bearer ', '') ?? '');
    if (!call) throw new Refusal('This token may not ask the assistant.', -401);
    return { code: 0, data: { answer: answerTo(body.question, call) } };
  });
}
