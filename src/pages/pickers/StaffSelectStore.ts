import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { EntitysSelectBaseStore, type PickerQuery } from '@/components/entity-picker/EntitysSelectBaseStore';
import { NONE_ROW, namedRow } from '@/components/entity-picker/pickerRow';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { StaffDao } from '@/core/database/dao/StaffDao';
import type { Staff } from '@/core/database/entities/Staff';
import { EmptySearch } from '@/core/database/newRecords';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { staffScope } from '@/core/params/userScopes';
import { UserStore } from '@/core/session/UserStore';
import { addButton } from './addButton';

@injectable()
export class StaffSelectStore extends EntitysSelectBaseStore<Staff> {
  protected readonly emptySearch = new EmptySearch('staff');

  constructor(
    private readonly staffDao: StaffDao,
    private readonly dbSyncSvc: DBSyncSvc,
    private readonly permissionSvc: PermissionSvc,
    private readonly bizParams: BizParamsStore,
    private readonly userStore: UserStore,
  ) {
    super();
    this.reset();
  }

  reset(): void {
    const mayAdd = this.permissionSvc.hasPermission(permissionMap.basicMessage.staff.add.id);
    this.configure({
      title: i18n.t('selectTitle', { name: i18n.t('clerk') }),
      searchConfig: { placeholder: i18n.t('picker.searchStaff') },
      navRightItems: [addButton('SellerAdd', mayAdd)],
      hasFastAdd: true,
      isPaged: false,
      noneRow: NONE_ROW,
    });
  }

  protected fetchPage({ searchText }: PickerQuery) {
    return this.staffDao.getStaffItems({
      filterStr: searchText,
      ...staffScope(this.userStore, this.bizParams),
    });
  }

  protected toRow(staff: Staff) {
    return { ...namedRow(staff), subTitle: staff.code };
  }

  protected findPreselected(ids: string[]) {
    return Promise.all(ids.map((id) => this.staffDao.getStaffWithID(id)));
  }

  protected refreshSource() {
    return this.dbSyncSvc.syncDataWithTypes(['hr_staff']);
  }
}
