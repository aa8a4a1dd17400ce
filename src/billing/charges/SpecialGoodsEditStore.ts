/*
 * Keeps the list of charge kinds and switches single ones on or off. `load` replaces the whole
 * list, `disableSpecialGoods` just the kind it has saved.
 */
import { injectable } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { SpecialGoods } from '@client/contract/specialGoods';
import { makeObservable, observable, runInAction } from 'mobx';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { CHARGE_KIND_TYPE } from './chargeParams';
import { loadChargeKind } from './loadChargeKind';

/** The tenant's kinds of other charges. */
@injectable()
export class SpecialGoodsEditStore {
  @observable.ref items: SpecialGoods[] = [];
  private readonly requests = new LatestRequest();

  constructor(private readonly api: SaleFlowApi) {
    makeObservable(this);
  }

  async load(): Promise<void> {
    // Loads can overlap, for example when a form is saved during the first one. An answer that a
    // later load has overtaken is dropped, and one without a `dataList` leaves the list as it is.
    const isNewest = this.requests.start();
    const { dataList } = await this.api.fetchSpecialGoods({});
    if (!dataList || !isNewest()) return;
    runInAction(() => {
      this.items = dataList;
    });
  }

  /** Switches a kind on or off: its `delflag` holds the wanted state. The list may show older values of the others. */
  async disableSpecialGoods({ id, delflag }: SpecialGoods): Promise<void> {
    // The save sends code, name and sign along with the flag, so they are read afresh: values from
    // an old list would overwrite newer ones. `delflag` comes last in order to replace the loaded
    // one.
    const kind = { ...(await loadChargeKind(this.api, id)), delflag };
    const { code, name, negativeVal } = kind;
    await this.api.saveSpecialGoods({
      jsonparam: {
        code,
        name,
        flag: Number(delflag),
        pk: id,
        typeid: CHARGE_KIND_TYPE,
        action: 'edit',
        negative: negativeVal,
      },
    });
    // Reached after a successful save, since a failed call throws before it.
    runInAction(() => {
      this.items = this.items.map((item) => (item.id === id ? kind : item));
    });
  }
}
