import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { observable, runInAction } from 'mobx';

interface Terms {
  styleNumName: TextKey;
  byGoodsName: TextKey;
}

const CLOTHING: Terms = { styleNumName: 'styleName', byGoodsName: 'styleName' };
const OTHER_GOODS: Terms = { styleNumName: 'itemNo', byGoodsName: 'goods' };
const wordsOf: Record<string, Terms> = { 9: OTHER_GOODS, 12: OTHER_GOODS };

const words = observable.box(CLOTHING, { deep: false });

/** The industry's terms for goods, in the current language. */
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

/** Switches to an industry's terms. Falls back to clothing. */
export function getTermByIndustry(industry?: number | string) {
  runInAction(() => words.set(wordsOf[String(industry)] ?? CLOTHING));
  return term;
}
