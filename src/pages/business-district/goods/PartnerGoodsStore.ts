/*
 * Loads a partner's goods page by page and serves as the base for lists that add filters. The
 * partner must be set first, because each query is built from the stored side and id, then merged
 * with the user's filters and extended by paging and search text.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { Identity, type PartnerGoodsRow } from '@client/contract/partners';
import type { Id } from '@client/contract/session';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { fetchPartnerGoods, partnerKey } from '../partnerApi';

interface PartnerIds {
  customerId?: Id;
  providerId?: Id;
}

/** The first query of a partner's goods, which lists linked and unlinked ones. */
export const initFilters = (side: Identity, { customerId = '', providerId = '' }: PartnerIds) =>
  ({
    ...partnerKey(side, side === Identity.CUSTOMER ? providerId : customerId),
    onlyNoBind: 0,
    nodecode: 1,
  }) as const;

/** The goods of one partner, with the own ones that they are linked to. */
@injectable()
export class PartnerGoodsStore extends PageTableExtBaseStore<PartnerGoodsRow> {
  /**
   * Placeholders until setPartner is called.
   */
  private isProvider = Identity.CUSTOMER;
  private partnerId = '';

  constructor() {
    super();
    this.searchConfig = { placeholder: i18n.t('styleNoOrName'), filterHidden: true };
  }

  setUpFilterSearchData() {
    this.setFilterRows([]);
  }

  /** Call it before the first load. */
  setPartner(isProvider: Identity, partnerId: string) {
    this.isProvider = isProvider;
    this.partnerId = partnerId;
  }

  protected getQuestion(): ListQuestion & { dates: object } {
    const { isProvider, partnerId } = this;
    // The same id fills both fields because initFilters picks the one for the side: providerId for
    // CUSTOMER, customerId otherwise.
    const ids = { customerId: partnerId, providerId: partnerId };
    const question = super.getQuestion();
    // The order of the spreads lets a chosen filter win: onlyNoBind "1" replaces the preset 0.
    return { ...question, filter: { ...initFilters(isProvider, ids), ...question.filter } };
  }

  /**
   * A property, so a subclass can put another request with the same signature in its place.
   */
  protected fetchGoods: typeof fetchPartnerGoods = fetchPartnerGoods;

  protected requestPage({ searchText, filter }: ListQuestion) {
    const { pageNo, pageSize } = this;
    // An empty search leaves codeOrName out entirely.
    return this.fetchGoods({ ...filter, pageNo, pageSize, ...(searchText && { codeOrName: searchText }) });
  }

  getItemFormModel(row: PartnerGoodsRow): TableListCellItem<PartnerGoodsRow> {
    return { key: row.partnerStyleId, originData: row };
  }
}
