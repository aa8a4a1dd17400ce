/*
 * Pages through the devices that are allowed to log in, filtered by the search text, and withdraws
 * one on request. A device that has been withdrawn is dropped from the loaded rows without a new
 * query.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { LoginDevice as DeviceItem } from '@client/contract/staff';
import { runInAction } from 'mobx';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SellerApi } from '@/core/api/SellerApi';

const { t } = i18n;

const ALLOWED = 0;
const REFUSED = 1;

/** The devices from which staff may log in. */
@injectable()
export class AuthDeviceManageStore extends PageTableExtBaseStore<DeviceItem> {
  constructor(private readonly api: SellerApi) {
    super();
    runInAction(() => {
      this.fastAddBtnHidden = true;
    });
    this.updateSearchConfig({ placeholder: t('searchStaffOrDevice'), filterHidden: true });
  }

  override setUpFilterSearchData(): void {}

  protected requestPage({ searchText }: ListQuestion) {
    const { pageNo, pageSize } = this;
    return this.api.queryDeviceLoginList({ pageNo, pageSize, flag: ALLOWED, staffDeviceLike: searchText });
  }

  getItemFormModel(device: DeviceItem): TableListCellItem<DeviceItem> {
    // removeDevice later finds the row by this key.
    return { key: device.id, originData: device };
  }

  removeDevice = async ({ id, flag }: DeviceItem): Promise<void> => {
    // Compared as strings, so 0 and "0" both count as allowed. A device with flag "1" is left
    // alone: no request is sent and its row stays.
    if (String(flag) !== String(ALLOWED)) return;
    await this.api.disableDeviceLogin({ pk: id, flag: REFUSED });
    // Reached only after the request has succeeded; a failure throws first and the device stays
    // listed.
    this.removeItemForKey(id);
  };
}
