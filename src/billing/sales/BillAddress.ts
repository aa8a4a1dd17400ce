import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isIdSet } from '@client/base/util/isIdSet';
import type { ServerBillType } from '@client/contract/bills';
import type { OtherAddress } from '@client/contract/customers';
import type { Id } from '@client/contract/session';
import { toError } from '@client/platform/crash-report/toError';
import { CustomerApi } from '@/core/api/CustomerApi';
import { DBSvc } from '@/core/database/DBSvc';
import { nextFrame } from '@/hooks/nextFrame';
import type { BillPartner } from '../billRecord';
import {
  type AddressProps,
  type BillFormItem,
  type BillItemFields,
  itemText,
  sameValue,
} from '../items/billFormItem';

export const ADDRESS_KEY = 'addr';

export interface AddressForm {
  readonly customerItemValue: string;
  readonly canEditCust: boolean;
  readonly serverBillType: ServerBillType;
  readonly fromItemsMap: { get(key: string): BillFormItem | undefined };
  updateFormItemPropsForKey(key: string, fields: BillItemFields): unknown;
}

/** An entry of the logistics address book, which has either a text or the parts of one. */
export type PickedAddress = AddressProps & Partial<Record<'province' | 'city' | 'area' | 'town', string>>;

export interface AddressListParams {
  tag: 'receive' | 'send';
  /** The customer whose addresses are listed. */
  dwid?: string;
  /** Several customers, joined by ",". */
  dwids?: string;
  /** Leaves out the addresses that are one text, and accepts only addresses with a region. */
  onlyStructured?: boolean;
  hidenAdd?: boolean;
  /** The addresses that are one text can't be edited. */
  hideJumpBtns?: boolean;
  onItemClick?(address: PickedAddress): void;
}

const withoutSpaces = (text: string) => text.replace(/\s/g, '');

export const matchAddrItem = (
  addr: string,
  entries: readonly OtherAddress[] = [],
): OtherAddress | undefined =>
  withoutSpaces(addr)
    ? entries.find((entry) => withoutSpaces(entry.addr) === withoutSpaces(addr))
    : undefined;

export const validAddrId = (id: Id | undefined): string | undefined =>
  Number(id) > 0 ? String(id) : undefined;

/** Only an entry with a text is one of the customer's own addresses. */
export const resolveSelectedAddrId = (address?: PickedAddress) => (address?.addr ? address.id : undefined);

export const shouldSyncBillAddr = (
  canEditCust: boolean,
  customerId: Id | undefined,
  newCustAddr: string,
): boolean => canEditCust && isIdSet(customerId) && newCustAddr !== '';

const customerApi = () => container.resolve(CustomerApi);

async function readAddressBook(pk: string): Promise<OtherAddress[]> {
  const { otherAddress } = await customerApi().getCustomerMessage({
    pk,
    action: 'edit',
    needAddressBook: '1',
  });
  return otherAddress;
}

/** The default entry of the customer's address book, or only the customer's record. */
type AddressTarget = { addrId?: string; setDefault: true } | { syncAddressBook: false };

/** Makes the address the customer's own. A failure only shows a toast: the bill is saved by then. */
export async function syncBillAddressSilently(address: { dwId: string; addr: string } & AddressTarget) {
  try {
    await customerApi().saveBillAddress(address);
  } catch (error) {
    kwlog(`[billAddr] sync failed dwId=${address.dwId} addr=${address.addr} err=${toError(error).message}`);
    toast.show(i18n.t('billSavedAddressUnchanged'), 2);
    return;
  }
  await container
    .resolve(DBSvc)
    .syncDataWithType('sc_dwxx')
    .catch((error) => kwlog(`[billAddr] customers not synchronised: ${error}`));
}

/** The delivery address of a bill, and its write-back to the customer's address book. */
export class BillAddress {
  /** The address that the bill started with for this customer. */
  initCustAddr = '';
  /** The address-book entry that the bill's address belongs to. */
  currentAddrId?: Id;

  /** The text that the address book is known to hold. */
  private writtenAddr = '';
  /** What the user had entered before the bill got its first customer. */
  private enteredFirst = '';
  private readonly requests = new LatestRequest();

  constructor(private readonly form: AddressForm) {}

  get newCustAddr(): string {
    return itemText(this.item);
  }

  private get item() {
    return this.form.fromItemsMap.get(ADDRESS_KEY);
  }

  /** Starts from the item as it was loaded or restored, and ignores responses that are still under way. */
  reset() {
    this.requests.start();
    this.initCustAddr = this.item?.extraProps?.addr ?? this.newCustAddr;
    this.writtenAddr = this.initCustAddr;
    this.currentAddrId = this.item?.extraProps?.id;
    this.enteredFirst = '';
  }

  /**
   * Fills in the address of a newly chosen customer, on a form with an address item. The previous address is removed
   * at once; the request waits until the picker has closed. An address that was entered before the first customer was
   * chosen stays. Never rejects.
   */
  async updateCustomerAddress(customer: BillPartner | undefined, isFirst = false): Promise<void> {
    const entered = isFirst || this.newCustAddr === this.enteredFirst ? this.newCustAddr : '';
    this.show('');
    this.reset();
    if (entered) this.show(entered);
    this.enteredFirst = entered;
    if (!customer || !this.item) return;
    const isNewest = this.requests.start();
    await nextFrame();
    if (!isNewest()) return;
    const { addr, id } = await this.loadAddressByCustomer(customer);
    if (!isNewest()) return;
    this.initCustAddr = addr;
    // An address that the user has entered meanwhile stays.
    if (this.newCustAddr) return;
    this.show(addr, { addr, id });
    this.reset();
  }

  pick(address: PickedAddress) {
    const { addr, province, city, area, town, detail } = address;
    this.show(addr || [province, city, area, town, detail].join(''), address, !addr);
    this.currentAddrId = resolveSelectedAddrId(address);
    this.writtenAddr = this.newCustAddr;
  }

  /** Writes a typed address to the customer's address book. Rejects when that fails. */
  async saveAddrByItem({ key, extraProps, disabled }: BillFormItem): Promise<void> {
    const { customerItemValue: dwId, canEditCust } = this.form;
    const addr = this.newCustAddr;
    if (key !== ADDRESS_KEY || !extraProps || disabled || addr === this.writtenAddr) return;
    if (!shouldSyncBillAddr(canEditCust, dwId, addr)) return;
    const isNewest = this.requests.start();
    try {
      const addrId = validAddrId(extraProps.id) ?? validAddrId(this.currentAddrId);
      await customerApi().saveBillAddress({
        dwId,
        addrId,
        addr,
        contactName: extraProps.name,
        mobile: extraProps.mobile,
      });
      const entry = matchAddrItem(addr, await readAddressBook(dwId));
      if (!isNewest()) return;
      this.writtenAddr = addr;
      this.currentAddrId = entry?.id;
    } catch (error) {
      kwlog(`保存客户地址错误:${toError(error).message}`);
      throw error;
    }
  }

  /** Call while the form still holds the saved bill. Never rejects. */
  async syncAfterSave(
    target: AddressTarget = { addrId: validAddrId(this.currentAddrId), setDefault: true },
  ): Promise<void> {
    const { customerItemValue: dwId, canEditCust } = this.form;
    const addr = this.newCustAddr;
    if (addr === this.initCustAddr || !shouldSyncBillAddr(canEditCust, dwId, addr)) return;
    this.initCustAddr = addr;
    await syncBillAddressSilently({ dwId, addr, ...target });
  }

  /** A failure gives the address known by then, at first the customer record's. */
  private async loadAddressByCustomer({
    id,
    addr = '',
  }: BillPartner): Promise<{ addr: string; id?: string }> {
    const found: { addr: string; id?: string } = { addr };
    try {
      const { data } = await customerApi().getBillAddress({ dwId: id, billType: this.form.serverBillType });
      found.addr = data?.val ?? '';
      found.id = matchAddrItem(found.addr, await readAddressBook(String(id)))?.id;
    } catch (error) {
      kwlog(`loadAddressByCustomer: ${error}`);
    }
    return found;
  }

  private show(text: string, extraProps?: AddressProps, isFixed = false) {
    this.form.updateFormItemPropsForKey(ADDRESS_KEY, {
      ...sameValue(text),
      extraProps,
      disabled: isFixed,
      subTitle: isFixed ? i18n.t('fromAddressBookNotEditable') : '',
    });
  }
}
