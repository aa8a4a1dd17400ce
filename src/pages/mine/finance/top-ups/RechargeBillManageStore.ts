import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TopUpRow } from '@client/contract/moneyBills';
import { topUpKind } from '@/billing/kinds/moneyBillKinds';
import { clerkRow, customerRow } from '@/components/list-filter/rowMakers';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { MoneyBillListStore } from '../money-bill/MoneyBillListStore';
import { RechargeBillApi } from './RechargeBillApi';

const { t } = i18n;

@injectable()
export class RechargeBillManageStore extends MoneyBillListStore<TopUpRow> {
  constructor(api: RechargeBillApi, bizParamsStore: BizParamsStore, userStore: UserStore) {
    const { fetchRechargeBillList: list, disableRechargeBill: disable } = api;
    super({ kind: topUpKind, amountField: 'paysum', list, disable }, bizParamsStore, userStore);
  }

  protected titleOf({ dwname }: TopUpRow) {
    return dwname;
  }

  protected factsOf({ givesum, sellername }: TopUpRow) {
    return [
      {
        title: `${t('bonusAmount')}:`,
        titleValue: this.bizParamsStore.moneyText(givesum),
        hide: givesum === '0',
      },
      { title: `${t('clerk')}:`, titleValue: sellername },
    ];
  }

  protected ownFilters() {
    return [customerRow('dwid'), clerkRow('deliver')];
  }

  protected getBottomItems(sums: Partial<TopUpRow>) {
    const bonus = { title: t('bonusAmount'), titleValue: this.bizParamsStore.moneyText(sums.givesum) };
    return [...super.getBottomItems(sums), bonus];
  }
}
