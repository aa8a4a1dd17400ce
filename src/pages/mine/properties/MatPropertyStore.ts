/*
 * Keeps the two labels that the goods property page shows, filled from the business parameters on
 * construction and replaced singly after an edit.
 */
import { injectable } from '@client/base/container/storeContainer';
import { action, makeObservable, observable } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** The names that the company has given to the colour and size properties. */
@injectable()
export class MatPropertyStore {
  @observable colorPropName = '';
  @observable sizePropName = '';

  constructor(private readonly bizParamsStore: BizParamsStore) {
    makeObservable(this);
    this.initPropName();
  }

  @action.bound initPropName(): void {
    this.colorPropName = this.bizParamsStore.getColorName();
    this.sizePropName = this.bizParamsStore.getSizeName();
  }

  /**
   * Leaves BizParamsStore as it is, so a later `initPropName` replaces the name with the one kept
   * there.
   */
  @action rename(property: 'colorPropName' | 'sizePropName', name: string): void {
    this[property] = name;
  }
}
