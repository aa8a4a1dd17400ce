/*
 * Supplies the rule list with its pages, texts and the right to edit. The paging state comes from
 * the base class, whose page number and size go into each request.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { RuleRecord } from '@client/contract/commission';
import { permissionMap } from '@client/contract/permissions';
import { PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { StaffCommissionApi } from '../StaffCommissionApi';

@injectable()
export class RuleConfigListStore extends PageTableBaseStore<RuleRecord> {
  title = i18n.t('staffCommission.ruleList');
  emptyText = i18n.t('staffCommission.noRules');

  /**
   * `api` is public because the list screen takes it from the store to change rules.
   */
  constructor(
    readonly api: StaffCommissionApi,
    private readonly permissionSvc: PermissionSvc,
  ) {
    super();
    this.updateSearchConfig({ hidden: true });
  }

  get canEdit(): boolean {
    return this.permissionSvc.hasPermission(permissionMap.basicMessage.staff.edit.id);
  }

  /**
   * The constructor hides the search, so there are no filters to set up.
   */
  setUpFilterSearchData(): void {}

  protected requestPage() {
    return this.api.findPerfRules({ pageNo: this.pageNo, pageSize: this.pageSize });
  }

  /**
   * The rule's id serves as the list key, and the card gets the record itself through
   * `originData`.
   */
  getItemFormModel(rule: RuleRecord): TableListCellItem<RuleRecord> {
    return { key: rule.id, originData: rule };
  }
}
