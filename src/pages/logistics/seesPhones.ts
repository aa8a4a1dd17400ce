import { container } from '@client/base/container/storeContainer';
import { AddressKind } from '@client/contract/logistics';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** Whether the user may see the phone numbers of senders or of receivers. Receivers are customers. */
export const seesPhones = (kind: number): boolean =>
  kind === AddressKind.sender || container.resolve(BizParamsStore).seesCustomerPhones();
