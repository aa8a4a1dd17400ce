import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { stringUtil } from '@client/vek-component/util/stringUtil';

const LONGEST_CODE_SHOWN = 120;

/** The message for a code without goods ("noGoodsForCode") or without local records ("goodsMissingOnDevice"). A long code is cut. */
export const codeError = (key: 'noGoodsForCode' | 'goodsMissingOnDevice', code: string) =>
  new Error(punctuate`${i18n.t(key)}：${stringUtil.lenLimit(code, LONGEST_CODE_SHOWN)}`);
