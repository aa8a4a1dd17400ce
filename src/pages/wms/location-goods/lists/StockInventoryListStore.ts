import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { LocationCountRow } from '@client/contract/locations';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import { LocatCheckBillApi } from '@/core/api/LocatCheckBillApi';
import { INVENTORY_FLAG_CONFIG } from './billFlags';
import { LocationBillListStore, staffFilter } from './LocationBillListStore';

@injectable()
export class StockInventoryListStore extends LocationBillListStore<LocationCountRow> {
  constructor(private readonly api: LocatCheckBillApi) {
    super();
  }

  override get filterConfigs(): FilterConfig[] {
    const options = Object.entries(INVENTORY_FLAG_CONFIG).map(([id, { name }]) => ({
      id,
      name: i18n.t(name),
    }));
    return [
      staffFilter('selectOperator'),
      {
        name: 'flag',
        label: i18n.t('billStatus'),
        type: 'select',
        placeholder: i18n.t('selectStockCountStatus'),
        options,
      },
      {
        name: 'vekBillNo',
        label: i18n.t('stockCountBillNo'),
        type: 'input',
        placeholder: i18n.t('enterPrefix'),
      },
    ];
  }

  cancelCheckBill(id: string) {
    return this.api.cancelCheckBill({ jsonParam: { id } });
  }

  protected requestPage(pageNo: number) {
    return this.api.locatCheckBillList({ pageNo, pageSize: this.pageSize, jsonParam: this.query });
  }
}
