/*
 * Turns the raw logistics requests into calls with checked input and plain results. Address texts
 * are matched against the address book first and split into parts if nothing matches. Orders pass
 * through completed, which rejects missing parts before anything is sent, unless an existing
 * waybill is named. The region tree is the one piece of state: it is loaded on first need, kept
 * for the life of the service and also used to normalize recognized addresses. Billing and
 * subscribing count a usage event after the request has succeeded.
 */
import { singleton } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import {
  AddressKind,
  type AddressQuery,
  type LogisticsAddressItem,
  type LogisticsInfo,
  type LogisticsProvider,
  type Region,
  type TrackEntry,
  type WaybillResult,
} from '@client/contract/logistics';
import type { ParamsOf } from '@client/contract/operation';
import type { saleDeliveryOps } from '@client/contract/saleDeliveries';
import type { Id } from '@client/contract/session';
import { toError } from '@client/platform/crash-report/toError';
import { UserEvent, UserEventStatisticsSvc } from '@/core/usage/UserEventStatisticsSvc';
import { LogisticsApi } from './LogisticsApi';
import { type MatchedRegion, normalizeRegion } from './normalizeRegion';
import { type ParsedAddress, parseAddr } from './parseAddr';

/**
 * The result of recognizeAddress. Detail, person and phone number are empty texts where the reply
 * leaves them out.
 */
export interface RecognizedAddress extends MatchedRegion {
  detail: string;
  person: string;
  phoneNum: string;
}

/** An address as a bill has it: one text, with the customer's name and phone number. */
export interface GivenAddress {
  addr?: string;
  name?: string;
  phone?: string;
}

/**
 * These two fields are enough for an order, so a company can be chosen without its full record.
 */
export type ChosenProvider = Pick<LogisticsProvider, 'providerId' | 'name'>;

/**
 * Each part may be missing while an order is being put together; completed checks them before a
 * new waybill is requested.
 */
interface Addresses {
  sendItem?: LogisticsAddressItem;
  receiveItem?: LogisticsAddressItem;
  providerItem?: ChosenProvider;
}

interface OrderTerms {
  /** The customer. */
  dwid?: Id;
  payType: number;
  pickStartTime?: string;
  pickEndTime?: string;
  /** See `WaybillOrder`. */
  hashkey?: string;
}

export interface SingleOrder extends Addresses, OrderTerms {
  bizOrderId?: Id;
  printSize?: number;
}

/**
 * One sender, receiver and company apply to all the ids, which go out in a single request.
 */
export interface BatchOrder extends Addresses, OrderTerms {
  bizOrderIds: string[];
  printCount?: number;
}

/**
 * Drops missing and empty parts, so that a join leaves no double blanks. Province 'P', no city,
 * area 'A' and detail '1' become 'PA1' in joinedAddress and 'P A 1' in readableAddress.
 */
const partsOf = ({ province, city, area, town, detail }: Partial<LogisticsAddressItem>) =>
  [province, city, area, town, detail].filter(Boolean);

export const joinedAddress = (address: Partial<LogisticsAddressItem>): string => partsOf(address).join('');

/** The address as a person reads it: names in Latin letters need blanks between them. */
export const readableAddress = (address: Partial<LogisticsAddressItem>): string =>
  partsOf(address).join(/\p{Script=Latin}/u.test(address.province ?? '') ? ' ' : '');

/** Reports what an order lacks. */
function completed({ sendItem, receiveItem, providerItem }: Addresses) {
  // The checks run in a fixed order, so an order that lacks several parts reports the first:
  // sender, then receiver, then company. The messages are translated and can be shown to the user.
  if (!sendItem) throw new Error(i18n.t('addSenderAddress'));
  if (!receiveItem) throw new Error(i18n.t('addReceiverAddress'));
  if (!isIdSet(providerItem?.providerId)) throw new Error(i18n.t('chooseLogisticsCompany'));
  const [from, to] = [sendItem, receiveItem];
  return {
    providerId: providerItem.providerId,
    senderName: from.name,
    senderMobile: from.mobile,
    senderProvince: from.province,
    senderCity: from.city,
    senderArea: from.area,
    senderAddress: from.detail,
    receiverName: to.name,
    receiverMobile: to.mobile,
    receiverProvince: to.province,
    receiverCity: to.city,
    receiverArea: to.area,
    receiverAddress: to.detail,
  };
}

/** What the logistics pages share: addresses, logistics companies, waybills and their tracks. */
@singleton()
export class LogisticsSvc {
  /**
   * The region tree once loaded. An empty list means that it is not loaded yet.
   */
  private list: Region[] = [];

  constructor(
    private readonly api: LogisticsApi,
    private readonly statistics: UserEventStatisticsSvc,
  ) {}

  // Regions and addresses

  async getAddressInitData(): Promise<Region[]> {
    // Callers share this very array, so changing it would affect later callers. An empty reply is
    // not kept as an answer: the next call asks again.
    if (this.list.length) return this.list;
    const { data } = await this.api.getAddresData();
    const withValues = (regions: readonly Region[]): Region[] =>
      regions.map((region) => ({
        ...region,
        value: region.label,
        ...(region.children && { children: withValues(region.children) }),
      }));
    // Every region on every level gets its label as its value, so a choice in the tree yields
    // names and not codes. Regions without children get no children field.
    this.list = withValues(data?.rows ?? []);
    return this.list;
  }

  parseAddr(text: string): ParsedAddress | undefined {
    return parseAddr(text);
  }

  /** Null if the service finds no address in the text or, without `throwOnError`, if the request fails. */
  async recognizeAddress(address: string, { throwOnError = false } = {}): Promise<RecognizedAddress | null> {
    try {
      const { data } = await this.api.getFormatAddresData({ address });
      if (!data) return null;
      const { province = '', city = '', county, town = '', detail = '', person = '', phoneNum = '' } = data;
      // The town stands in for a missing county. County 'A', town 'B' and detail '1' give the area
      // 'A' and the detail 'B1'; without the county, the area is 'B' and the detail stays '1', so
      // the town is not given twice.
      const region = await this.matchRegion({ province, city, area: county || town });
      return { ...region, detail: county ? town + detail : detail, person, phoneNum };
    } catch (error) {
      // A failure to load the region tree does not arrive here, because matchRegion catches it. A
      // caller that sets throwOnError can tell a failed request from a text without an address.
      if (throwOnError) throw error;
      return null;
    }
  }

  /** Without the region tree, the names stay as they are. */
  private async matchRegion(names: { province: string; city: string; area: string }): Promise<MatchedRegion> {
    // Stays empty if loading fails, so normalizeRegion still runs and the recognized address is
    // not lost for want of the tree.
    let tree: Region[] = [];
    try {
      tree = await this.getAddressInitData();
    } catch (error) {
      kwlog(`[recognizeAddress] region normalize skipped: ${toError(error).message || error}`);
    }
    return normalizeRegion(tree, names);
  }

  async getLogisticsAddressList(query: AddressQuery): Promise<LogisticsAddressItem[]> {
    const { data } = await this.api.getLogisticsAddressList({ jsonParam: query });
    return data?.rows ?? [];
  }

  async deleteLogisticsAddress(id: Id): Promise<void> {
    await this.api.deleteLogisticsAddress({ id });
  }

  /** The entry of the address book with the given address, or else the address itself, split into its parts. */
  async getLogisAddrItem(
    given: GivenAddress,
    query: AddressQuery,
  ): Promise<LogisticsAddressItem | undefined> {
    if (!given.addr) return undefined;
    // Splitting is the fallback and saves nothing. The result is undefined if the text cannot be
    // split either.
    return (await this.findAddress(given, query)) ?? this.splitAddress(given, query);
  }

  /** The entry of the address book with the given address, which is added if the book lacks it. */
  async saveNotSameAddr(given: GivenAddress, query: AddressQuery): Promise<LogisticsAddressItem | undefined> {
    if (!given.addr) return undefined;
    const known = await this.findAddress(given, query);
    if (known) return known;
    const address = this.splitAddress(given, query);
    // Saves only what could be split. The caller gets the address as split here, not the reply to
    // the save.
    if (address) await this.api.editLogisticsAddress({ jsonParam: address });
    return address;
  }

  private async findAddress({ addr = '', phone }: GivenAddress, query: AddressQuery) {
    const entries = await this.getLogisticsAddressList(query);
    // Demands an exact match of the joined text: province 'P', city 'C', area 'A' and detail '1'
    // match 'PCA1', but not 'PCA 1'. Missing parts count as empty.
    const find = (text: string) =>
      entries.find(({ province, city, area, detail }) => [province, city, area, detail].join('') === text);
    // The text as given is tried first, and an entry found this way keeps its own phone number.
    const known = find(addr);
    if (known) return known;
    // An entry that was split from a text lacks the phone number in it, and has the customer's number of that day.
    const split = parseAddr(addr);
    const entry = split && find(joinedAddress(split));
    // Works on a copy, so the entry in the list keeps its number. Without a given phone the entry
    // is returned as it is.
    return entry && phone ? { ...entry, phone, mobile: phone } : entry;
  }

  private splitAddress({ addr = '', name = '', phone = '' }: GivenAddress, { contactId = '' }: AddressQuery) {
    const parts = parseAddr(addr);
    // The customer's name and phone replace any that parsing found, and the one number fills both
    // phone fields. Text that cannot be split gives undefined.
    return parts && { ...parts, name, phone, mobile: phone, type: AddressKind.receiver, contactId };
  }

  // Logistics companies

  async getProviderList(customerType: number): Promise<LogisticsProvider[]> {
    const { data } = await this.api.getProviderList({ customerType });
    return data?.rows ?? [];
  }

  /** The company that a waybill number belongs to. */
  async saveOtherLogisticsBill(logisNo: string): Promise<{ id: string; name: string } | undefined> {
    return (await this.api.getLogisInfoByNumber({ logisNo })).data;
  }

  // Waybills

  /** With a waybill number, asks for the label of that waybill instead of a new one. */
  async logisticsBilling(order: SingleOrder, logisBillCode = ''): Promise<WaybillResult> {
    const { bizOrderId, printSize, payType, dwid, providerItem, pickStartTime, pickEndTime, hashkey } = order;
    const label = { bizOrderId, printSize, pickStartTime, pickEndTime };
    // With a waybill number, completed is not called, so addresses may be missing and an absent
    // company is sent as an empty id. Without one, an incomplete order throws here and no request
    // is made.
    const { data = {} } = await this.api.logisticsBilling({
      jsonParam: logisBillCode
        ? { ...label, providerId: providerItem?.providerId ?? '', logisBillCode }
        : { ...label, ...completed(order), receiverId: dwid, payType, hashkey },
    });
    // Reached only if the request succeeded, so failed orders are not counted.
    this.statistics.onEventWithLabel(UserEvent.Logistics_Billing);
    return data;
  }

  async batchLogisticsBilling(order: BatchOrder): Promise<WaybillResult> {
    // One copy is printed unless the order says otherwise. The addresses are read again here
    // because completed passes on the mobile numbers but not the phone field, which the batch
    // request also takes.
    const { bizOrderIds, payType, dwid = '', printCount = 1, sendItem, receiveItem } = order;
    const { pickStartTime, pickEndTime, hashkey } = order;
    const { data = {} } = await this.api.batchSaveLogisTrade({
      jsonParam: {
        ...completed(order),
        senderPhone: sendItem?.phone ?? '',
        receiverPhone: receiveItem?.phone ?? '',
        receiverId: dwid,
        bizOrderIds,
        payType,
        count: printCount,
        pickStartTime,
        pickEndTime,
        hashkey,
      },
    });
    this.statistics.onEventWithLabel(UserEvent.Logistics_Billing);
    return data;
  }

  async subscribeLogisTrack(
    waybill: ParamsOf<typeof saleDeliveryOps.subscribeWaybill>,
  ): Promise<WaybillResult> {
    // Stops before the request, since a subscription without a waybill number has nothing to
    // follow.
    if (!waybill.number) throw new Error(i18n.t('waybillNoRequired'));
    const { data = {} } = await this.api.subscribeLogisTrack(waybill);
    this.statistics.onEventWithLabel(UserEvent.Outside_Logistics_Billing);
    return data;
  }

  async getLogisticsTrajectory(waybill: {
    logisticsBillCode: string;
    providerId: Id;
    checkPhoneNo?: string;
  }): Promise<TrackEntry[]> {
    const { data } = await this.api.getLogisticsTrajectory({
      number: waybill.logisticsBillCode || i18n.t('none'),
      logisCompId: waybill.providerId,
      checkPhoneNo: waybill.checkPhoneNo,
    });
    // The reply may be a bare list or an object with rows. Both become a plain list, and a reply
    // without data becomes an empty one.
    return (Array.isArray(data) ? data : data?.rows) ?? [];
  }

  /** Of the receiver's last waybill, or, unless `fromLastWaybill`, of the customer's record and the bill. */
  async getLastLogisticsInfo(
    receiverId: Id | undefined,
    addressId: Id | undefined,
    fromLastWaybill: boolean,
    billId: Id | undefined,
  ): Promise<LogisticsInfo | undefined> {
    // Each request uses its own extra id: the address for the last waybill, the bill for the
    // customer's record. An unset id is left out of the parameters altogether.
    const { data } = fromLastWaybill
      ? await this.api.getLastLogisticsInfo({ receiverId, ...(isIdSet(addressId) && { id: addressId }) })
      : await this.api.getLastReceiver({ receiverId, ...(billId && { billId }) });
    return data;
  }

  /**
   * Fetches what the service knows about these orders for a batch and passes the data on
   * unchanged; nothing is ordered until batchLogisticsBilling is called.
   */
  async preBatchSave(bizOrderIds: string[]) {
    return (await this.api.preBatchSave({ jsonParam: { bizOrderIds } })).data;
  }
}
