import { i18n } from '@client/base/i18n/i18n';
import { stringUtil } from '@client/vek-component/util/stringUtil';

const LONGEST_CODE_SHOWN = 120;

/** The message for a code without goods ("wb+HiQ") or without local records ("wJyqmw"). A long code is cut. */
export const codeError = (key: 'wb+HiQ' | 'wJyqmw', code: string) =>
  new Error(`${i18n.t(key)}:${stringUtil.lenLimit(code, LONGEST_CODE_SHOWN)}`);
