import type { AccountSet } from '@client/contract/accountSets';
import type { DemoItem, ErpItem } from '@client/contract/login';

/** Why a login needs more than its credentials. */
export enum LoginErrorCode {
  noServerLines = -10,
  /** No maker-account code, and the mobile number stands for a staff member. */
  staffNotAuthorised = -11,
  /** No maker-account code, and the mobile number may be authorised by its owner. */
  mobileNotAuthorised = -13,
  chooseDemoAccountSet = -12,
  chooseAccountSet = -121,
  chooseTenant = 99,
}

/** A record of a list that holds several tenants' account sets: `key` is unique among them. */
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

/** The service accepted the credentials, yet there is no session to work in. */
export class LoginError extends Error {
  readonly code?: LoginErrorCode;
  /** With `chooseTenant`: what there is to choose from, one of the two. */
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
