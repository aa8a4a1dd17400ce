import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import type { BillLine } from '../lines/billLine';
import type { MatSvc } from './MatSvc';

interface OverdueDialog {
  title: string;
  /** The overdue goods as text. */
  list: string;
}

/** Refuses overdue returns, or asks once whether the user bills them, as the account's settings say. */
export async function mayReturnOverdue(
  matSvc: MatSvc,
  partnerId: Id,
  overdue: readonly BillLine[],
  { title, list }: OverdueDialog,
): Promise<boolean> {
  const { t } = i18n;
  if (!matSvc.backExpireAllow) {
    await new Promise<void>((done) =>
      alertHelper.alertWithTitle(title, `${list} \n${t('overdueRefused')}`, done),
    );
    return false;
  }
  const options = { title, confirmTitle: t('continueOverdueReturn') };
  const goesOn = await askToConfirm(`${list} \n${t('overdueGoOn')}`, options);
  if (goesOn) matSvc.acceptOverdue(partnerId, overdue);
  return goesOn;
}
