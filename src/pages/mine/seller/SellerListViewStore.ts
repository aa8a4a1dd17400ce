/*
 * Supplies the staff list: it passes the search text to the service, shapes each record into a
 * table row, and enables or disables a person from the row's action. Each row keeps its record in
 * originData, and the action works from that record. After a successful operation only that row is
 * rebuilt, without loading the list again.
 */
import { inject, injectable } from '@client/base/container/storeContainer';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import { formatPhone } from '@client/base/util/appUtils';
import { permissionMap } from '@client/contract/permissions';
import type { StaffRecord } from '@client/contract/staff';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SellerApi } from '@/core/api/SellerApi';
import { DBSvc } from '@/core/database/DBSvc';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { operationAction, operationFor, stateTag } from '../organization/enabling';
import { operateSeller } from './staffChanges';

@injectable()
export class SellerListViewStore extends PageTableBaseStore<StaffRecord> {
  constructor(
    private readonly api: SellerApi,
    @inject(LocalizationToken) private readonly localContext: LocalizationContextGetter,
    private readonly permissionSvc: PermissionSvc,
    private readonly dbSvc: DBSvc,
  ) {
    super();
    this.updateSearchConfig({ placeholder: localContext().t('_org.searchStaff'), filterHidden: true });
  }

  override setUpFilterSearchData(): void {}

  protected requestPage({ searchText }: ListQuestion) {
    return this.api.getSellerListData({ ...this.getCommonParam(), jsonparam: { name: searchText } });
  }

  getItemFormModel(staff: StaffRecord): TableListCellItem<StaffRecord> {
    // Asked for on each call and not kept from the constructor, so a row is built with the
    // translation the getter gives at that time.
    const { t } = this.localContext();
    return {
      key: staff.id,
      header: { title: staff.name, tags: [stateTag(staff)] },
      contentItems: [
        { title: t('staffCode'), titleValue: staff.code },
        { title: t('shop'), titleValue: staff.show_depid },
        { title: t('jobRole'), titleValue: staff.show_roleids },
        { title: t('_customer.phone'), titleValue: formatPhone(staff.mobile), hide: !staff.mobile },
      ],
      moreActions: [operationAction(staff)],
      originData: staff,
    };
  }

  /** Disables a staff member, or enables a disabled one. */
  disableSeller = async ({ originData: staff }: TableListCellItem<StaffRecord>): Promise<void> => {
    // Checked before the request, so a user without the right changes nothing.
    if (!this.permissionSvc.hasPermission(permissionMap.basicMessage.staff.edit.id))
      throw new Error(this.localContext().t('noOperationPermission'));
    // The record in the given row decides the operation. To switch back, a caller must pass the
    // rebuilt row, as the old one would ask for the same operation again.
    const delflag = await operateSeller(this.api, this.dbSvc, String(staff.id), operationFor(staff));
    // Rebuilds the whole row from a copy with the new delflag, because the state tag and the next
    // action both depend on the record.
    this.updateItemPropsForItem(this.getItemFormModel({ ...staff, delflag }));
  };
}
