/*
 * Sets up the pending list for sales and adds a choice of what the search text is matched against:
 * goods or customer. The choice is an index into `searchTypes`, kept on the device and restored
 * after construction. `changeSearchType` is the one place that changes it, and it brings the
 * placeholder, the selector and the stored value in line.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isNumber } from '@client/base/storage/shapes';
import { permissionMap } from '@client/contract/permissions';
import { action, makeObservable, observable } from 'mobx';
import { BillType } from '@/billing/BillType';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { TicketShareStore } from '@/pages/bill-detail-view/share/TicketShareStore';
import { PendingBillListStore, type PendingSearchField } from './PendingBillListStore';

interface SearchChoice {
  field: PendingSearchField;
  title: string;
  placeHolder: string;
}

@injectable()
export class SalePendingBillListStore extends PendingBillListStore {
  /** The index is what the device stores. */
  readonly searchTypes: SearchChoice[] = [
    { field: 'styleCodeName', title: i18n.t('styleName'), placeHolder: i18n.t('inputHintStyleAndName') },
    {
      field: 'dwName',
      title: i18n.t('customer'),
      placeHolder: i18n.t('inputOne', { name: i18n.t('customer') }),
    },
  ];
  /**
   * Has to be a valid index of `searchTypes`, since the getters read the entry without a check.
   * Starts at 0 until the stored choice has been read.
   */
  @observable searchTypeIndex = 0;

  constructor(
    api: SaleFlowApi,
    private readonly ticketShare: TicketShareStore,
    permissionSvc: PermissionSvc,
    bizParamsStore: BizParamsStore,
  ) {
    super(
      {
        fetchList: api.fetchSalesPendingList,
        disable: api.disbaleBill,
        rights: permissionMap.sale.pending,
        partner: 'customer',
        sumTitles: { num: 'saleNum', money: 'saleSum' },
      },
      permissionSvc,
      bizParamsStore,
    );
    // Comes after `super`, when the fields of this class exist. The selector is shown with the
    // default at once, as reading the stored choice is asynchronous.
    makeObservable(this);
    this.showSearchType();
    void this.readLastSearchLabel();
  }

  /** Where the device stores the search type. A getter, since the constructor reads it. */
  protected get searchTypeKey(): string {
    return 'SaleListByPendingSearchLabel2';
  }

  get searchPlaceHolder(): string {
    return this.searchTypes[this.searchTypeIndex]!.placeHolder;
  }

  get searchTypeOptions(): string[] {
    return this.searchTypes.map(({ title }) => title);
  }

  /**
   * The base class asks for this with each query, so a search for "Li" under type 1 is sent as
   * `dwName`.
   */
  protected get searchField(): PendingSearchField {
    return this.searchTypes[this.searchTypeIndex]!.field;
  }

  async readLastSearchLabel(): Promise<void> {
    const type = await loadStored(this.searchTypeKey, isNumber);
    // A stored number without an entry, such as 5 with two types, is ignored and the default
    // stays. A valid one takes the same way as a user's choice, so it also empties the search text
    // and is saved again.
    if (type !== undefined && this.searchTypes[type]) this.changeSearchType(type);
  }

  /** Empties the search text. The rows stay until the next load. */
  @action changeSearchType(index: number): void {
    // Set first, because the placeholder, the selector and the stored value below are all derived
    // from it.
    this.searchTypeIndex = index;
    this.setSearchText('');
    this.updateSearchConfig({ placeholder: this.searchPlaceHolder });
    this.showSearchType();
    this.saveSearchLabel();
  }

  saveSearchLabel(): void {
    localStorage.save({ key: this.searchTypeKey, data: this.searchTypeIndex });
  }

  /**
   * Passes the index as a plain value, so it has to be called again after each change for the
   * selector to follow.
   */
  private showSearchType(): void {
    this.updateSearchConfig({
      filterTypeProps: {
        selectedIndex: this.searchTypeIndex,
        options: this.searchTypeOptions,
        // An arrow function keeps `this` bound to the store when the selector calls it.
        onSelect: (index) => this.changeSearchType(index),
      },
    });
  }

  async share(pk: string): Promise<void> {
    // `share` works on the bill set last, so this has to come first.
    this.ticketShare.setBill({ billType: BillType.Sale, pk });
    await this.ticketShare.share();
  }
}
