import { i18n } from '@client/base/i18n/i18n';
import { BillState } from '@client/contract/bills';
import type { ListResult } from '@client/contract/operation';
import { PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { CellAction } from '@/components/table-list-cell/TableListCellItem';
import type { PermissionSvc } from '@/core/params/PermissionSvc';

type ListRight = 'add' | 'detail' | 'disable' | 'printer' | 'sumData';

/** The store of a `BillKindList`: what the user may do there, and how one row is reloaded. */
export abstract class BillKindListStore<
  Bill extends { id: string; invalidflag: string },
> extends PageTableBaseStore<Bill> {
  constructor(
    readonly permissionSvc: PermissionSvc,
    private readonly rights: Record<ListRight, { id: string }>,
  ) {
    super();
    this.fastAddBtnHidden = !this.may('add');
    this.disabled = !this.may('detail');
    this.bottomDataHidden = !this.may('sumData');
  }

  protected may(right: ListRight): boolean {
    return this.permissionSvc.hasPermission(this.rights[right].id);
  }

  protected abstract requestBill(id: string): Promise<ListResult<Bill>>;

  /** Reloads one bill; its row keeps its position. */
  async loadSingle(id: string): Promise<void> {
    this.showReloaded((await this.requestBill(id)).dataList);
  }

  protected actionsOf({ invalidflag }: Bill): CellAction[] {
    const { t } = i18n;
    return [
      ...(this.may('disable') && invalidflag !== BillState.disabled
        ? [{ key: 'disable', text: t('void') }]
        : []),
      ...(this.may('printer') ? [{ key: 'print', text: t('print'), backgroundColor: 'green' }] : []),
    ];
  }
}
