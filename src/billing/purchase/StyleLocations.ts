import { container } from '@client/base/container/storeContainer';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import type { CoreBillFormStore } from '../CoreBillFormStore';

type Form = Pick<CoreBillFormStore, 'usertStore' | 'spus' | 'updateGroups'>;

/** Shows where the styles of a bill are kept, to users whose goods fields include the location. */
export class StyleLocations {
  /** The names by style id. */
  private readonly matLocationMap = new Map<string, string>();
  private fieldsRead?: Promise<void>;

  constructor(private readonly form: Form) {}

  /** Call it when styles have been added. */
  async loadSPULocationInfo(): Promise<void> {
    if (!this.form.spus.length || !(await this.areShown())) return;
    const styleIds = this.form.spus.map((group) => String(group.mat_propdres_styleid));
    const unknown = styleIds.filter((id) => !this.matLocationMap.has(id));
    if (unknown.length) {
      const { fetchGoodsLocationInfo } = container.resolve(PurchaseFlowApi);
      const { data } = await fetchGoodsLocationInfo({ styleIds: unknown.join() });
      const names = new Map(data?.rows?.map(({ id, locationName }) => [String(id), locationName]));
      // A style without a location is not requested again, either.
      for (const id of unknown) this.matLocationMap.set(id, names.get(id) ?? '');
    }
    this.form.updateGroups((group) => {
      const locationName = this.matLocationMap.get(String(group.mat_propdres_styleid));
      return group.locationName === locationName ? group : { ...group, locationName };
    });
  }

  private async areShown(): Promise<boolean> {
    const { usertStore } = this.form;
    if (!usertStore.goodsPropsTds) {
      this.fieldsRead ??= usertStore.getSelfView().catch((error) => {
        // The next call tries again.
        this.fieldsRead = undefined;
        throw error;
      });
      await this.fieldsRead;
    }
    return usertStore.goodsPropsTds.split(',').includes('location');
  }
}
