/*
 * Turns the assistant's operations into plain functions that its stores call.
 */
import { send, sender } from '@client/base/request/send';
import { aiOps } from '@client/contract/ai';
import type { ParamsOf } from '@client/contract/operation';

export const saveMessage = sender(aiOps.saveMessage);
/**
 * Calls send directly to pass needEncryption, which the other requests here do without; the
 * configuration contains a token.
 */
export const loadConfig = (params: ParamsOf<typeof aiOps.config> = {}) =>
  send(aiOps.config, params, { needEncryption: true });
export const getPrompt = sender(aiOps.prompts);
export const getShopInfo = sender(aiOps.shopInfo);
export const saveShopInfo = sender(aiOps.saveShopInfo);
export const fetchMessageList = sender(aiOps.messages);
