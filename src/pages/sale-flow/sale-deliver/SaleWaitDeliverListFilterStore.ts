/*
 * Builds the two rows of the filter drawer, customer and style, and lays preset values over the
 * blank rows.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { SearchType } from '@/components/list-filter/filterRow';
import { customerRow } from '@/components/list-filter/rowMakers';
import { SlideFilterStore } from '@/components/list-filter/SlideFilterStore';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';
import { UserStore } from '@/core/session/UserStore';

/**
 * `value` is the text to show and `paramValue` the id that belongs to it. An entry that is left
 * out keeps its row blank.
 */
export interface WaitDeliverDefaults {
  dwId?: { value: string; paramValue: Id };
  styleId?: { value: string; paramValue: Id };
}

/** The customer and the style that the wait-deliver list is limited to. */
@injectable()
export class SaleWaitDeliverListFilterStore extends SlideFilterStore<SaleFlowApi> {
  constructor(bizParamsStore: BizParamsStore, userStore: UserStore, api: SaleFlowApi) {
    super(bizParamsStore, userStore, api);
  }

  /**
   * Both rows are built anew on each call, so a call without defaults clears them. The presets are
   * spread last because they have to override the blank `value` and `paramValue`.
   */
  override setUpFilterSearchData({ dwId, styleId }: WaitDeliverDefaults = {}): void {
    this.setFilterRows([
      { ...customerRow('dwId'), ...dwId },
      {
        key: 'styleId',
        type: SearchType.SearchTypeSearchDropDown,
        title: term.byGoodsName,
        placeholder: i18n.t('inputOne', { name: term.byGoodsName }),
        value: '',
        paramValue: '',
        ...styleId,
      },
    ]);
  }
}
