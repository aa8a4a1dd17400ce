import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import type { IncomeExpenseRow } from '@client/contract/incomeExpense';
import { permissionMap } from '@client/contract/permissions';
import { incomeExpenseKind } from '@/billing/kinds/moneyBillKinds';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { MoneyBillListStore } from '../../finance/money-bill/MoneyBillListStore';
import { rowFact } from '../../finance/money-bill/rowFact';
import { IncomeExpenseApi } from '../IncomeExpenseApi';
import { IncomeExpenseType } from '../IncomeExpenseType';

const { t } = i18n;
const { addIncome, addExpense } = permissionMap.finance.incomeExpense;

/** The bills of income and expenses outside the trade. */
@injectable()
export class IncomeExpenseTableListStore extends MoneyBillListStore<IncomeExpenseRow> {
  constructor(
    bizParamsStore: BizParamsStore,
    api: IncomeExpenseApi,
    userStore: UserStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    const { fetchIncomeExpenseDataList: list, disbaleIncomeExpense: disable } = api;
    super({ kind: incomeExpenseKind, amountField: 'money', list, disable }, bizParamsStore, userStore);
    this.updateSearchConfig({ placeholder: t('_finance.searchTransfers') });
    this.fastAddBtnHidden = !this.addedTypes.length;
  }

  /** The kinds of bills that the user may add. */
  get addedTypes(): IncomeExpenseType[] {
    return [
      ...(this.permissionSvc.hasPermission(addIncome.id) ? [IncomeExpenseType.income] : []),
      ...(this.permissionSvc.hasPermission(addExpense.id) ? [IncomeExpenseType.expense] : []),
    ];
  }

  protected titleOf({ catnames, billno, accountname }: IncomeExpenseRow) {
    return catnames?.replaceAll(',', ', ') || billno || accountname;
  }

  protected factsOf({ inouttype, accountname }: IncomeExpenseRow) {
    const isIncome = Number(inouttype) === IncomeExpenseType.income;
    return [
      ...rowFact(t('type'), isIdSet(inouttype) ? t(isIncome ? 'income' : 'expenditure') : undefined),
      ...rowFact(t('account'), accountname),
    ];
  }

  /** A total of income and expenses would mean nothing. */
  protected getBottomItems() {
    return [];
  }
}
