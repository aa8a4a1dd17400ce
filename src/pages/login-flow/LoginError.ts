import type { AccountSet } from '@client/contract/accountSets';
import type { DemoItem, ErpItem } from '@client/contract/login';

/** Why a login needs more than its credentials. */
export enum LoginErrorCode {
  noServerLines = -10,
  /** No maker-account code, and the mobile number belongs to a staff member. */
  staffNotAuthorised = -11,
  /** No maker-account code, and the mobile number may be authorised by its owner. */
  mobileNotAuthorised = -13,
  chooseDemoAccountSet = -12,
  chooseAccountSet = -121,
  chooseTenant = 99,
}

/** An account set in a list that spans several tenants. `key` is unique across them. */
export type ListedAccountSet = AccountSet & { key: string };

export interface DemoChoice extends DemoItem {
  accountList?: ListedAccountSet[];
}

export interface ErpChoice extends ErpItem {
  name?: string;
  accountList?: ListedAccountSet[];
}

interface Details {
  code?: LoginErrorCode;
  allErpItems?: ErpChoice[];
  demoItems?: DemoChoice[];
}

/** The service accepted the credentials, but there is no usable session yet. */
export class LoginError extends Error {
  readonly code?: LoginErrorCode;
  /** For `chooseTenant`: the choices. Only one of the two lists is set. */
  readonly allErpItems?: ErpChoice[];
  readonly demoItems?: DemoChoice[];

  constructor(message: string, { code, allErpItems, demoItems }: Details = {}) {
    super(message);
    this.name = 'LoginError';
    this.code = code;
    this.allErpItems = allErpItems;
    this.demoItems = demoItems;
  }
}
