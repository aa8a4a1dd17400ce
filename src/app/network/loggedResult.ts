import { dateUtil } from '@client/base/date/dateUtil';
import type { ServerResult } from '@client/contract/operation';

const SHORT = 256;
const SECRET = /session_?id|token|captcha|pwd|password|authcode/i;

const tooLong = new Error('too long');

/** The result as JSON with secrets masked; undefined if longer than `limit`. */
function textOf(result: unknown, limit = Number.POSITIVE_INFINITY): string | undefined {
  // A list of all goods is megabytes long, so serialisation stops as soon as the limit is exceeded.
  let least = 0;
  try {
    const text = JSON.stringify(result, function (this: unknown, key: string, value: unknown) {
      const shown = value && SECRET.test(key) ? '*' : value;
      least += (Array.isArray(this) ? 0 : key.length) + (typeof shown === 'string' ? shown.length : 1);
      if (least >= limit) throw tooLong;
      return shown;
    });
    return text.length < limit ? text : undefined;
  } catch (error) {
    if (error === tooLong) return undefined;
    throw error;
  }
}

/**
 * What is logged of a response: short ones and rejections in full, otherwise only the fields that identify it
 * on the server.
 */
export function loggedResult(result: ServerResult): unknown {
  const whole = textOf(result, Number(result.code) < 0 ? undefined : SHORT);
  if (whole !== undefined) return JSON.parse(whole);
  const { globalId, time = dateUtil.currentTimeS(), reqSn } = result;
  return { globalId, time, reqSn };
}
