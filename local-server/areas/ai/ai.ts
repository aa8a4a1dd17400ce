/*
 * Answers the operations of the assistant: the conversation, the access to its answers, the
 * suggested questions and the introductions of the shops. Messages of all users share one table,
 * and messagesOf narrows it to those of the calling staff member. The config answer hands out the
 * address and a fresh token, with which the client then asks the assistant server directly. What
 * is saved here about a shop is what that server reads for its replies. Both saving operations
 * call requireRight before they touch a table.
 */
import { type AiMessage, aiOps, type QuickAction, type ShopAiInfo } from '@client/contract/ai';
import { defineTable } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { requireRight } from '../../core/rights';
import { timeText } from '../../core/times';
import type { Wording } from '../../core/wording';
import { tokenOf } from './assistantServer';
import { shopAiInfos } from './shopAiInfos';

interface StoredMessage extends AiMessage {
  staffId: string;
}

/** The conversations of all users, oldest message first. */
const aiMessages = defineTable<StoredMessage>('aiMessages', () => []);

const questions: Wording[] = [
  ['今天的销售情况怎么样？', 'How are today’s sales?'],
  ['帮我写一段新款推荐文案', 'Write a text for our new styles'],
  ['怎么提醒客户付欠款？', 'How do I remind a customer of a debt?'],
];

const emptyInfo: ShopAiInfo = {
  mainGoods: '',
  priceStart: '',
  priceEnd: '',
  address: '',
  openingHours: '',
  intro: '',
};

const messagesOf = ({ set, session }: Call) =>
  set
    .table(aiMessages)
    .all()
    .filter(({ staffId }) => staffId === session.login.staffId);

export const aiAnswers = [
  answer(aiOps.saveMessage, ({ type, content, isFromSelf }, call) => {
    requireRight(call);
    // The staffId is stored to tell the conversations apart, but is taken out of the message that
    // goes back to the client.
    const { staffId: _, ...message } = call.set.table(aiMessages).add({
      type: Number(type),
      content,
      isFromSelf: Number(isFromSelf) ? 1 : 0,
      staffId: call.session.login.staffId,
      optime: timeText(Date.now()),
    });
    return { data: message };
  }),
  answer(aiOps.messages, ({ beforeId, pageSize }, call) => {
    // Picks the newest messages below beforeId, newest first: of the ids 1 to 5, beforeId 5 and
    // pageSize 2 give 4, then 3. Without beforeId it starts at the end of the conversation.
    const rows = messagesOf(call)
      .filter(({ id }) => !beforeId || Number(id) < Number(beforeId))
      .slice(-Number(pageSize))
      .reverse()
      .map(({ staffId: _, ...message }) => message);
    return { data: { rows } };
  }),
  answer(aiOps.config, (_, call) => ({
    data: { answerUrl: `${call.origin}/assistant/answer`, token: tokenOf(call) },
  })),
  answer(aiOps.prompts, (_, { set }) => ({
    data: { rows: questions.map((desc, kind): QuickAction => ({ kind, desc: set.say(desc) })) },
  })),
  answer(aiOps.shopInfo, ({ shopId }, { set }) => {
    // An unknown shop gets the empty fields of emptyInfo, which also fill whatever a stored record
    // lacks.
    const { id: _, ...info } = set.table(shopAiInfos).find(String(shopId)) ?? { id: '' };
    return { data: { ...emptyInfo, ...info } };
  }),
  answer(aiOps.saveShopInfo, ({ shopId, jsonParam }, call) => {
    requireRight(call);
    const infos = call.set.table(shopAiInfos);
    const id = String(shopId);
    // When adding, the id follows the spread, so that shopId wins over an id within jsonParam.
    if (infos.find(id)) infos.change(id, jsonParam);
    else infos.add({ ...jsonParam, id });
    return {};
  }),
];
