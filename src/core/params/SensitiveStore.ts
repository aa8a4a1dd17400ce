import { singleton } from '@client/base/container/storeContainer';
import { computed, makeObservable } from 'mobx';
import { BizParamsStore } from './BizParamsStore';

/** Rights to sensitive fields, as flags. */
@singleton()
export class SensitiveStore {
  constructor(private readonly bizParamsStore: BizParamsStore) {
    makeObservable(this);
  }

  /** The user may see and choose the provider of goods. */
  @computed get is_styleproviderid(): boolean {
    return this.bizParamsStore.isSensitiveProvide();
  }

  /** The user may see and search the providers' own style codes. */
  @computed get canUseMatCodeOffer(): boolean {
    return (
      this.bizParamsStore.isUseMatCode() &&
      this.bizParamsStore.hasSensitiveFieldsPermission('matcode_offer').val === '1'
    );
  }
}
