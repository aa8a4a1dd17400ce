import type { OtherAddress } from '@client/contract/customers';
import type { AddressListParams } from '@/billing/sales/BillAddress';
import type { CustomerAddressBookParams } from '@/pages/information/customer-edit/customerAddresses';

/** Whose addresses a list shows. The customer form keeps its list itself until the customer is saved. */
export type AddressListTag = (AddressListParams | CustomerAddressBookParams)['tag'];

export type OtherAddressItem = Partial<OtherAddress>;

/** The parameters of every opener of the address list. */
export interface LogisticsAddressListParams
  extends Omit<AddressListParams, 'tag'>,
    Partial<Omit<CustomerAddressBookParams, 'tag' | 'dwid'>> {
  tag: AddressListTag;
}
