import { byApiKey, type ServerResult } from './operation';
import { permissionMap } from './permissions';
import type { Id } from './session';

export enum LabelTypeEnum {
  saleOrder = 1,
  /** Tags of sales bills. */
  saleInOweMode = 2,
}

/** A short coloured label that users put on bills. */
export interface SysLabel {
  id: Id;
  name: string;
  /** The colour, as "#" and six hexadecimal digits. */
  code: string;
  /** 0: enabled, 1: disabled. */
  flag: number;
  labelType: LabelTypeEnum;
}

export const labelPermissions = {
  [LabelTypeEnum.saleInOweMode]: permissionMap.colorTags.sale,
  [LabelTypeEnum.saleOrder]: permissionMap.colorTags.saleOrder,
};

export const MAX_LABEL_LENGTH = 10;

export const colorTagOps = {
  /** Includes disabled tags. */
  list: byApiKey<
    { pageSize?: number; jsonParam?: { labelType?: LabelTypeEnum } },
    ServerResult<{ rows: SysLabel[] }>
  >('qv-vek-mdm-listSysLabel', { numbers: { flag: 1, labelType: 1 } }),
  save: byApiKey<{ jsonParam: Omit<SysLabel, 'id'> & { id?: Id } }>('qv-vek-mdm-saveSysLabel'),
};
