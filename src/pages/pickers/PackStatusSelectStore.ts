import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { PackageStatus } from '@client/contract/packageTracking';
import { EntitysSelectBaseStore, type PickerQuery } from '@/components/entity-picker/EntitysSelectBaseStore';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';

@injectable()
export class PackStatusSelectStore extends EntitysSelectBaseStore<PackageStatus> {
  constructor(private readonly api: SaleFlowApi) {
    super();
    this.reset();
  }

  reset(): void {
    this.configure({
      title: i18n.t('selectPackageStatus'),
      searchConfig: { placeholder: `${i18n.t('searchParcelStatus')}...` },
      isPaged: false,
    });
  }

  protected async fetchPage({ searchText }: PickerQuery) {
    const { data } = await this.api.fetchPackageTrackStatusList({
      pagesize: 0,
      delflag: 0,
      name: searchText,
    });
    return data?.rows ?? [];
  }
}
