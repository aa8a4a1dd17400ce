import { i18n } from '@client/base/i18n/i18n';
import { observable, runInAction } from 'mobx';

const CLOTHING = { styleNumName: 'styleName', byGoodsName: 'styleName' };
const OTHER_GOODS = { styleNumName: 'oxkfrn6', byGoodsName: 'goods' };
const wordsOf: Record<string, typeof CLOTHING> = { 9: OTHER_GOODS, 12: OTHER_GOODS };

const words = observable.box(CLOTHING, { deep: false });

/** What the shop's industry calls its goods, in the language of the moment. */
export const term = {
  /** Label of a style's number. */
  get styleNumName() {
    return i18n.t(words.get().styleNumName);
  },
  /** Label of "by goods". */
  get byGoodsName() {
    return i18n.t(words.get().byGoodsName);
  },
};

/** Takes up the words of an industry; one that has no words of its own speaks of clothing. */
export function getTermByIndustry(industry?: number | string) {
  runInAction(() => words.set(wordsOf[String(industry)] ?? CLOTHING));
  return term;
}
