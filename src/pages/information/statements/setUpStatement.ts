/*
 * Titles a statement store with the partner's name and the translated statement word, then starts
 * its setup without waiting for it.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { StatementsStore } from './StatementsStore';
import type { StatementsType } from './StatementsType';

/** Prepares a statement store for one customer or provider. */
export function setUpStatement(
  store: StatementsStore,
  statementsType: StatementsType,
  { id = '', name = '' }: { id?: string; name?: string },
): void {
  const word = i18n.t('_table.accountChecking');
  // A word that starts with a Chinese character joins the name directly; others get a space, as in
  // "Ann Statement".
  const isChinese = /^[\u4e00-\u9fff]/.test(word);
  store.id = id;
  store.title = `${name}${isChinese ? '' : ' '}${word}`.trim();
  store.setNavTitle(store.title);
  store.statementsType = statementsType;
  void store.setup();
}
