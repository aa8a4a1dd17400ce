import { byApiKey, type ServerResult } from './operation';
import type { Id } from './session';

/** The kind of a chat message. A prompt is a question that the assistant had offered. */
export enum MessageType {
  text = 0,
  prompt = 1,
}

export interface AiMessage {
  id: string;
  type: MessageType;
  content: string;
  /** 1: written by the user. */
  isFromSelf: 0 | 1;
  optime: string;
}

/** What the assistant knows of a shop. */
export interface ShopAiInfo {
  mainGoods: string;
  priceStart: string;
  priceEnd: string;
  address: string;
  openingHours: string;
  intro: string;
}

export interface QuickAction {
  kind: Id;
  desc: string;
}

/** A conversation belongs to one user. */
interface Person {
  userId?: Id;
  zrCode?: Id;
  shopId?: Id;
}

export const aiOps = {
  saveMessage: byApiKey<Person & Omit<AiMessage, 'id' | 'optime'>, ServerResult<AiMessage>>(
    'qv-vek-ai-saveMsg',
    { numbers: { isFromSelf: 1, type: 1 } },
  ),
  /** Only sent encrypted. `token` authorises the questions to `answerUrl`, so neither may be logged or stored. */
  config: byApiKey<Person, ServerResult<{ answerUrl: string; token: string }>>('qv-vek-ai-getConfig'),
  prompts: byApiKey<Person, ServerResult<{ rows: QuickAction[] }>>('qv-vek-ai-getPrompt'),
  shopInfo: byApiKey<{ shopId?: Id }, ServerResult<ShopAiInfo>>('qv-vek-ai-shop-getSelfConfig'),
  saveShopInfo: byApiKey<{ shopId?: Id; jsonParam: ShopAiInfo }>('qv-vek-ai-shop-saveSelfConfig'),
  /** The latest messages first, from those before `beforeId`. */
  messages: byApiKey<Person & { beforeId?: Id; pageSize: number }, ServerResult<{ rows: AiMessage[] }>>(
    'qv-vek-ai-findMsg',
    { numbers: { isFromSelf: 1, type: 1 } },
  ),
};

/** The body of a question to the assistant, and its response. */
export interface AiQuestion {
  question: string;
}
export type AiAnswer = ServerResult<{ answer: string }>;
