/*
 * Keeps what the lists of picked and of sent goods have in common: the host's parameters, a
 * restriction to certain picking bills, the shops open to the user and the shared filters. The
 * parameters are set by start, and query then joins them with the search, order and filter values
 * of the base class. Recipients are chosen as one value with a type, and are turned into the
 * matching request parameter on the way out. Subclasses put their own filters together from the
 * parts offered here.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { PartnerName } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import type { ReservePickedBill } from '@client/contract/warehouse';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import type { Entity } from '@client/vek-component/form/fieldValues';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { type SortItem, sortItemsOf } from '@client/vek-component/list/sortItems';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { OPTIONS } from '../billTypes';
import type { HostPages } from '../host/openLogistics';
import type { Targets, TargetType } from '../target-selector/TagSelectStore';
import { WmsApi } from '../WmsApi';

/** What the host passes to the lists. */
export interface SendListParams extends Pick<HostPages, 'onCallClient'> {
  /** The warehouse. */
  invId?: Id;
  /**
   * PendingSendStore offers its filter for reserved bills unless this is set to close; a missing
   * value counts as not closed.
   */
  systemParams?: { reservePickedBill?: ReservePickedBill };
}

/**
 * The request has a separate parameter for each type of recipient. As a Record over TargetType,
 * the table fails to compile if a new type has no entry.
 */
const TARGET_PARAMS: Record<TargetType, string> = {
  customer: 'customerIds',
  shop: 'receiveShopIds',
  provider: 'providerIds',
};

const namesOf = (value: unknown) => (value as Entity[] | undefined)?.map(({ name }) => name).join(',');
const joinedIds = (entries: readonly Entity[]) => entries.map(({ id }) => id).join(',');

/** Sort options, with the first one selected and descending. */
export const newestFirst = (options: [key: string, title: string][]): SortItem[] =>
  sortItemsOf(options).map((item) => ({ ...item, sortMode: item.selected ? 1 : 0 }));

/** What the lists of picked and of sent goods share. */
export abstract class SendListStore<Row> extends RefreshListStore<Row> {
  /**
   * Observed by reference: replacing the object is noticed, changing a field inside it is not.
   */
  @observable.ref params: SendListParams = {};
  /** Joined by ",". The list shows only what belongs to these picking bills. */
  @observable pickingBillNos = '';
  /** The shops that the user may deliver for. Empty: no restriction is known. */
  @observable.ref accessShops: readonly PartnerName[] = [];

  constructor() {
    super();
    // Covers the decorated members of this class. A subclass with decorators of its own has to
    // make the same call, as PendingSendStore does.
    makeObservable(this);
  }

  /** Call before the first load. */
  @action start(params: SendListParams, pickingBillNos = '') {
    this.params = params;
    this.pickingBillNos = pickingBillNos;
  }

  @action setPickingBillNos(text: string) {
    // Setting the same text must not reload. The view passes '' whenever the search field gets the
    // focus, which mostly changes nothing.
    if (text === this.pickingBillNos) return;
    this.pickingBillNos = text;
    void this.reloadChanged();
  }

  async loadAccessShops(): Promise<void> {
    // A failed request ends as an empty list, replacing shops known before, and is not thrown to
    // the caller. The assignment needs its own action because it happens after an await.
    const result = await WmsApi.getDeliverAccessShopList({}).catch(() => undefined);
    runInAction(() => {
      this.accessShops = result?.data?.rows ?? result?.data?.dataList ?? [];
    });
  }

  protected get targetFilter(): FilterConfig {
    return {
      name: 'target',
      label: i18n.t('recipient'),
      placeholder: i18n.t('selectRecipient'),
      type: 'custom',
      showValue: (value) => namesOf((value as Targets | undefined)?.value),
    };
  }

  /** The filters for the type of bill, the shop, the picker and the style. `between` follows the type of bill. */
  protected commonFilters(between: FilterConfig[] = []): FilterConfig[] {
    // With known access shops the filter is 'custom', so that the view opens a picker limited to
    // them; otherwise it is the general 'shop' type.
    const shops = {
      name: 'shopIds',
      label: i18n.t('pickingShop'),
      placeholder: i18n.t('selectHint'),
      isMulti: true,
    };
    return [
      {
        name: 'billType',
        label: i18n.t('billType'),
        placeholder: i18n.t('selectBillType'),
        type: 'select',
        options: OPTIONS,
      },
      ...between,
      this.accessShops.length ? { ...shops, type: 'custom', showValue: namesOf } : { ...shops, type: 'shop' },
      {
        name: 'assignStaffId',
        label: i18n.t('pickingStaff'),
        placeholder: i18n.t('selectOne', { name: i18n.t('pickingStaff') }),
        type: 'staff',
        isMulti: true,
      },
      { name: 'styleid', label: i18n.t('styleNo'), placeholder: i18n.t('styleFieldHint'), type: 'style' },
    ];
  }

  protected override get filterParams(): FormValues {
    // The chosen target is taken out, since its nested object is no request parameter. Type
    // 'customer' with the ids 2001 and 2002 becomes customerIds: '2001,2002'.
    const { target, ...params } = super.filterParams;
    if (!target) return params;
    const { type, value } = target as Targets;
    return { ...params, [TARGET_PARAMS[type]]: joinedIds(value) };
  }

  /**
   * Later entries win, so the bill numbers override a value of the same name from the base class.
   * An empty string spreads to nothing and leaves the parameter out.
   */
  protected override get query() {
    return {
      targetInvId: this.params.invId,
      ...super.query,
      ...(this.pickingBillNos && { pickingBillNos: this.pickingBillNos }),
    };
  }
}
