import { byApiKey, type ServerResult } from './operation';

export interface Performance {
  salesAmount: string;
  commission: string;
  /** How the commission is calculated, in the company's language. */
  ruleDesc: string;
}

export interface AccountBinding {
  isBound: boolean;
  /** The user's name in the chat app. */
  nickName?: string;
  bindTime?: string;
}

/** The user's own sales and commission, and the chat app's official account that reports them. */
export const performanceOps = {
  /** Of one business day; today by default. */
  figures: byApiKey<{ prodate?: string }, ServerResult<Performance>>('qv-perf-billPerformance'),
  bindStatus: byApiKey<object, ServerResult<AccountBinding>>('qv-perf-bindStatus'),
  /** `content` is the text to encode. */
  qrCode: byApiKey<object, ServerResult<{ content: string; accountName: string }>>('qv-perf-genQrCode'),
  unbind: byApiKey<object>('qv-perf-unbindStatus'),
};
