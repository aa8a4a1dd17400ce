import { injectable } from '@client/base/container/storeContainer';
import type { OfferedParamCode } from '@client/contract/offeredParams';
import { makeObservable, observable } from 'mobx';

/** How a system parameter is edited. */
export enum ParamEditType {
  /** A choice among values. */
  ParamEditTypeCheck = 0,
  /** A text input. */
  ParamEditTypeInput = 1,
}

/** A group of system parameters; it holds either groups or parameters. */
export interface ParamGroup {
  title: string;
  subGroup?: ParamGroup[];
  data?: { code: OfferedParamCode; name: string; editType: ParamEditType }[];
}

@injectable()
export class ParamSettingStore {
  @observable.ref paramsGroups: ParamGroup[] = [];

  constructor() {
    makeObservable(this);
  }
}
