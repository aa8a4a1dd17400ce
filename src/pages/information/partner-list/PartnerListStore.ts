import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { action, computed, makeObservable } from 'mobx';
import { PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { CellAction, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';

export const ENABLED = '0';

export const isEnabled = ({ delflag = ENABLED }: Pick<PartnerRow, 'delflag'>): boolean => delflag === ENABLED;

export interface PartnerRow {
  id: string;
  delflag?: string;
}

/** A signed balance as it is shown: debt or credit, with the absolute amount. */
export const balanceFigure = (balance: string | undefined) => ({
  title: i18n.t(Number(balance) < 0 ? 'debt' : 'balance'),
  titleValue: container.resolve(BizParamsStore).moneyText(Math.abs(numberUtil.toFixed(balance, 2))),
});

/** The sum of several balances. Unless only debts or only credits were asked for, it takes the credits off the debts. */
export const balanceSum = (balance: string | undefined, isOneSided: boolean) =>
  isOneSided
    ? balanceFigure(balance)
    : {
        title: i18n.t('balance'),
        titleValue: container.resolve(BizParamsStore).moneyText(balance ?? 0),
      };

/** What the customer and provider lists share: checking rows, and enabling and disabling them. */
export abstract class PartnerListStore<Row extends PartnerRow> extends PageTableBaseStore<Row> {
  constructor() {
    super();
    makeObservable(this);
  }

  /** Also covers disabling, enabling and the batch operations. */
  abstract get mayEdit(): boolean;

  protected abstract requestEnabled(pk: string, isEnabled: boolean): Promise<unknown>;

  protected swipeItemsOf(row: Row): CellAction[] {
    if (!this.mayEdit) return [];
    return [
      isEnabled(row) ? { text: i18n.t('disableStop') } : { text: i18n.t('enable'), backgroundColor: 'green' },
    ];
  }

  /** Disables the partner, or enables a disabled one. */
  async toggleEnabled({ originData }: TableListCellItem<Row>): Promise<void> {
    const enables = !isEnabled(originData);
    await this.requestEnabled(originData.id, enables);
    this.updateItemPropsForItem(this.getItemFormModel({ ...originData, delflag: enables ? ENABLED : '1' }));
  }

  async setCheckedEnabled(isEnabled: boolean): Promise<void> {
    const requests = this.checkedIds.map((pk) => this.requestEnabled(pk, isEnabled));
    await this.list.checked.uncheckAfter(Promise.all(requests));
  }

  @computed get checkedIds(): string[] {
    return this.selectItems.map(({ originData }) => originData.id);
  }

  /** The rows stay checked, because the operation on them follows. */
  @action setCheckbox(checkbox: boolean): void {
    this.isSelectMode = checkbox;
  }

  uncheckAll(): void {
    this.list.checked.clear();
  }

  toggleCheckState(row: TableListCellItem<Row>): void {
    this.list.checked.toggle(row);
  }
}
