import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { DictRow } from '@client/contract/goodsBaseData';
import { EntitysSelectBaseStore, type PickerQuery } from '@/components/entity-picker/EntitysSelectBaseStore';
import { NONE_ROW } from '@/components/entity-picker/pickerRow';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { BrandDao } from '@/core/database/dao/BrandDao';
import { EmptySearch } from '@/core/database/newRecords';
import { addButton } from './addButton';

/** Goods without a brand refer to the `sid` "0". */
const NO_BRAND = { ...NONE_ROW, originData: { id: '', sid: '0', name: '' } };

@injectable()
export class BrandSelectStore extends EntitysSelectBaseStore<DictRow> {
  protected readonly emptySearch = new EmptySearch('brands');

  constructor(
    private readonly brandDao: BrandDao,
    private readonly dbSyncSvc: DBSyncSvc,
  ) {
    super();
    this.reset();
  }

  reset(): void {
    this.configure({
      title: i18n.t('selectTitle', { name: i18n.t('brand') }),
      searchConfig: { placeholder: i18n.t('searchName') },
      navRightItems: [addButton('BrandEdit')],
      isPaged: false,
      noneRow: NO_BRAND,
    });
  }

  protected fetchPage({ searchText }: PickerQuery) {
    return this.brandDao.getBrandItems(searchText);
  }

  protected findPreselected(sids: string[]) {
    return Promise.all(sids.map((sid) => this.brandDao.getBrand(sid)));
  }

  protected refreshSource() {
    return this.dbSyncSvc.syncDataWithTypes(['sc_dict_brand']);
  }
}
