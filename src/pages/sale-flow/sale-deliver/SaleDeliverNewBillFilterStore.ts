/*
 * Builds the filter rows for owed goods and carries the user's choices from one visit to the next.
 * `start` reads the stored values, builds the rows from them, restores the remembered filter and
 * confirms the result. `remember` writes the dates, lock state and delivery status that the next
 * `start` reads. "All" has its own stored form for the lock and the status, and
 * `setUpFilterSearchData` turns both back into the option "all".
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { isId, isText, recordOf } from '@client/base/storage/shapes';
import { LabelTypeEnum } from '@client/contract/colorTags';
import { DeliverType } from '@client/contract/DeliverType';
import { DeliveredPart, LockQuery } from '@client/contract/owedGoods';
import { rebaseRememberedRange } from '@/components/list-filter/filterRemember';
import { type FilterOption, type FilterRow, SearchPushType } from '@/components/list-filter/filterRow';
import {
  billShopRow,
  brandRow,
  choiceRow,
  clerkRow,
  customerRow,
  dateRow,
  option,
  pickerRow,
} from '@/components/list-filter/rowMakers';
import { SlideFilterStore } from '@/components/list-filter/SlideFilterStore';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { loadOwn, saveOwn } from '@/core/session/ownStored';
import { UserStore } from '@/core/session/UserStore';
import { needSaveDate } from './needSaveDate';

/**
 * These three keys don't depend on the page mode, so sales and orders share the remembered values.
 * Changing a key loses what is stored under it.
 */
const NewOweFilterDateCache = 'NewOweFilterDateCache';
const SelfLockCacheKey = 'SelfLockCacheKey';
const DeliverStatusCacheKey = 'DeliverStatusCacheKey';

const { t } = i18n;
const isRange = recordOf<{ start: string; end: string; rememberedAt?: string }>({
  start: isText,
  end: isText,
});

interface Defaults {
  dateStart?: string;
  dateEnd?: string;
  lockBySelf?: number;
  deliverFlag?: string;
}

/**
 * A function, so that the year is counted from the day of each visit, also in an app that stays
 * open overnight.
 */
const oneYear = () => ({
  dateStart: dateUtil.transferDaySinceToday(365),
  dateEnd: dateUtil.currentDate(),
});

/**
 * Gives `undefined` if the row is missing, has no options or has none selected.
 */
const chosenIn = (rows: readonly FilterRow[], key: string): FilterOption | undefined =>
  rows.find((row) => row.key === key)?.data?.find(({ isSelected }) => isSelected);

/** The filter of the page that delivers owed goods. It starts with the user's last dates and choices, which a reset drops. */
@injectable()
export class SaleDeliverNewBillFilterStore extends SlideFilterStore<SaleFlowApi> {
  pageMode = DeliverType.Sale;

  constructor(bizParamsStore: BizParamsStore, userStore: UserStore, api: SaleFlowApi) {
    super(bizParamsStore, userStore, api);
  }

  override setUpFilterSearchData({ dateStart, dateEnd, lockBySelf, deliverFlag }: Defaults = {}): void {
    // Compares as text, so a stored "2" matches the number 2. A missing choice becomes the empty
    // text, which is the value of "all".
    const choice = (title: string, value: number | '', chosen: unknown) =>
      option(title, String(value), String(value) === String(chosen ?? ''));
    // For the status, `Number` turns the stored text "undefined" into NaN, so "all" is selected.
    // For the lock, `|| ''` does the same with a stored 0.
    this.setFilterRows([
      dateRow({ start: dateStart, end: dateEnd }),
      billShopRow('shopId'),
      customerRow('dwId'),
      clerkRow('relatedDeliverId'),
      brandRow('brandId'),
      {
        ...pickerRow('labelIds', SearchPushType.SearchPushTypeColorTag, t('colorTag')),
        extInfo: {
          labelType:
            this.pageMode === DeliverType.Sale ? LabelTypeEnum.saleInOweMode : LabelTypeEnum.saleOrder,
        },
      },
      choiceRow(
        'deliverFlag',
        t('deliveryStatus'),
        choice(t('all'), '', Number(deliverFlag) ? deliverFlag : ''),
        choice(t('notDelivered'), DeliveredPart.none, deliverFlag),
        choice(t('partlyDelivered'), DeliveredPart.some, deliverFlag),
      ),
      choiceRow(
        'lockQueryType',
        t('_deliver.lockState'),
        choice(t('all'), '', lockBySelf || ''),
        choice(t('_deliver.unlocked'), LockQuery.unlocked, lockBySelf),
        choice(t('_deliver.lockedByMe'), LockQuery.bySelf, lockBySelf),
        choice(t('_deliver.lockedByOthers'), LockQuery.byOthers, lockBySelf),
      ),
    ]);
  }

  /**
   * Restores the dates and choices of the last visit. The first visit shows one year. With `showsAll` nothing is limited, so
   * that a customer gets all that he is owed.
   */
  async start(pageMode: DeliverType, { showsAll = false } = {}): Promise<void> {
    // With `showsAll` the list is empty, so all three values are `undefined` and the storage isn't
    // read.
    const [range, lockBySelf, deliverFlag] = showsAll
      ? []
      : await Promise.all([
          loadOwn(NewOweFilterDateCache, isRange),
          loadOwn(SelfLockCacheKey, isId),
          loadOwn(DeliverStatusCacheKey, isText),
        ]);
    // Has to be set before the rows are built, as the colour tag row takes its label type from it.
    this.pageMode = pageMode;
    this.defaultFilterValue = showsAll ? {} : oneYear();
    this.tmpFilterRowMap = undefined;
    this.onLoadFilterDataFromCache();
    const { start: dateStart, end: dateEnd } = range ? rebaseRememberedRange(range) : {};
    // The dates are taken as a pair or not at all: if `needSaveDate` turns them down, the default
    // applies, which is one year or, with `showsAll`, no limit. Lock and status are added
    // independently of that.
    this.setUpFilterSearchData({
      ...(needSaveDate(dateStart, dateEnd) ? { dateStart, dateEnd } : this.defaultFilterValue),
      ...(lockBySelf !== undefined && { lockBySelf: Number(lockBySelf) }),
      ...(deliverFlag !== undefined && { deliverFlag }),
    });
    this.handleFilterSearchData();
    // Unlike the three stored values above, the remembered filter has a key for each kind of page.
    const pageKey = pageMode === DeliverType.Sale ? 'SaleDeliverNewOwe' : 'SaleOrderOwingList';
    await this.restoreRemembered(pageKey, !showsAll);
    // Comes last, so that the confirmed filter includes what was just restored.
    this.onFilterConfirm(this.filterSections);
  }

  /** Keeps the confirmed dates and choices for the next visit. */
  async remember(rows: readonly FilterRow[]): Promise<void> {
    // Without a date row both ends are empty texts.
    const { start = '', end = '' } = rows.find(({ key }) => key === 'prodate') ?? {};
    const range = { start, end, rememberedAt: dateUtil.currentDate() };
    // Dates that `needSaveDate` turns down aren't written, so the range stored earlier stays for
    // the next visit.
    if (needSaveDate(start, end)) await saveOwn(NewOweFilterDateCache, range);
    const lock = chosenIn(rows, 'lockQueryType')?.paramValue;
    // Written even if nothing is chosen, as 0. Skipping the write would bring back an older lock
    // choice on the next visit.
    await saveOwn(SelfLockCacheKey, lock || 0);
    // Intended: the text "undefined" stands for "all".
    const deliverFlag = chosenIn(rows, 'deliverFlag')?.paramValue || 'undefined';
    await saveOwn(DeliverStatusCacheKey, String(deliverFlag));
  }
}
