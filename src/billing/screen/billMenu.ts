import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { withPermissionValue } from '@client/base/util/appUtils';
import { sameId } from '@client/base/util/sameId';
import { BillState } from '@client/contract/bills';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { Keyboard } from 'react-native';
import type { LoadedBill } from '../billRecord';
import type { BottomButton, CoreBillFormStore, MenuEntry } from '../CoreBillFormStore';

/** A pending bill is on the server, so it can be handed to the customer. */
const ALSO_WHILE_PENDING = ['print', 'share'];

export const isPendingBill = (bill: LoadedBill): boolean =>
  Boolean(bill.pk) && sameId(bill.invalidflag, BillState.pending);

/** An entry for new and pending bills. */
export const unsaved = (key: string, title: string): MenuEntry => ({ key, title, pageMode: '1' });

/** An entry for saved bills. */
export const saved = (key: string, title: string): MenuEntry => ({ key, title, pageMode: '2' });

/** The entries that fit the bill's state, by their `pageMode`. `false` stands for an entry that is not allowed. */
export function billMenu(entries: readonly (MenuEntry | false)[], bill: LoadedBill): MenuEntry[] {
  const isPending = isPendingBill(bill);
  const fits = ({ key, pageMode }: MenuEntry) =>
    bill.pk && !isPending
      ? pageMode !== '1'
      : pageMode !== '2' || (isPending && ALSO_WHILE_PENDING.includes(key));
  return entries.filter((entry) => entry !== false).filter(fits);
}

type VerifyingForm = Pick<
  CoreBillFormStore,
  'navRightItems' | 'finpayVerifySum' | 'hasMoneyRight' | 'bizParamStore'
>;

/** The menu's entries for holding and verifying, as buttons above the bottom bar. */
export function menuButtons(form: VerifyingForm): BottomButton[] {
  const offset = form.finpayVerifySum && form.bizParamStore.moneyText(-form.finpayVerifySum);
  const showsMoney = form.hasMoneyRight && form.bizParamStore.isShowMoney();
  return form.navRightItems.flatMap(({ key, title }): BottomButton[] => {
    if (key === 'vertify') {
      const mark = offset ? punctuate`${title}：${withPermissionValue(offset, showsMoney)}` : '';
      return [{ key, title, mark }];
    }
    return key === 'pending' ? [{ key, title }] : [];
  });
}

/** What each entry of a menu does, by its key. */
export type MenuActions = Partial<Record<string, () => unknown>>;

/** Shows the entries that have an action in a bottom sheet, and runs the chosen one. */
export function showBillMenu(entries: readonly MenuEntry[], actions: MenuActions) {
  const offered = entries.filter(({ key }) => actions[key]);
  Keyboard.dismiss();
  showBottomModalMenus(
    { topTitle: i18n.t('optionOperation'), options: offered.map(({ title }) => title) },
    (index) => actions[offered[index]?.key ?? '']?.(),
  );
}
