/*
 * Keeps the paged lists of lost and found: tags, binding log, scan log and audit records. The
 * shared base turns its list state into a query, and each subclass supplies `fetchRows` to send it
 * and unwrap the rows. A scan runs through `searchNow` and then `tellFound`, since the sound
 * depends on the rows that the reload has brought. The audit list replaces `searchCode` with a
 * check of its own and adds two filters to the query.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { AuditPage, AuditRow, BindingLogRow, ScanLogRow, TagRow } from '@client/contract/itemFinder';
import { ListFilterSaveKey } from '@client/contract/warehouse';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { action, makeObservable, observable } from 'mobx';
import { UserStore } from '@/core/session/UserStore';
import { refuseScan } from '../picking-goods/refuseScan';
import { LostAndFoundApi } from './LostAndFoundApi';

type FinderQuery = Omit<AuditPage, 'scanCode' | 'isFound'>;

abstract class FinderListStore<Row> extends RefreshListStore<Row> {
  private readonly scans = new LatestRequest();

  protected abstract fetchRows(query: FinderQuery): Promise<readonly Row[] | undefined>;

  /**
   * Renames `keyWord` to `keyword` and drops the sort fields; what is left of the query passes on
   * as filters. They are spread last, so a filter of the same name would win. An answer without
   * rows becomes an empty page.
   */
  protected async requestPage(pageNo: number) {
    const { keyWord: keyword, orderBy: _, orderByDesc: _desc, ...filter } = this.query;
    const rows = await this.fetchRows({ pageNo, pageSize: this.pageSize, keyword, ...filter });
    return { data: { rows: rows ?? [] } };
  }

  /** Searches for the picking list that a scanned code stands for, or else for the code. */
  async searchCode(code: string): Promise<void> {
    const isLatest = this.scans.start();
    const number = await LostAndFoundApi.resolvePackage({ code }).then(
      ({ data }) => data?.pickingBillNo,
      () => undefined,
    );
    // A newer scan started while this code was being resolved, and the older one must not replace
    // its search.
    if (!isLatest()) return;
    await this.searchNow(number || code);
    this.tellFound();
  }

  /** The page says if there is nothing. */
  protected tellFound() {
    const { ADD_MAT_SUCCESS_FILE, ADD_MAT_FAILURE_FILE } = scanSound;
    scanSound.playSound(this.list.length ? ADD_MAT_SUCCESS_FILE : ADD_MAT_FAILURE_FILE);
  }

  protected searchNow(text: string): Promise<void> {
    this.setSearchKey(text);
    return this.reload();
  }
}

/**
 * Has the user in the key, so that users of one device do not share a saved filter.
 */
const savedFilterKeyOf = (list: ListFilterSaveKey) =>
  `${list}-filter-${container.resolve(UserStore).user?.invid}`;

const staffFilter = (): FilterConfig[] => [{ name: 'staffId', label: i18n.t('staffField'), type: 'staff' }];

@injectable()
export class TagListStore extends FinderListStore<TagRow> {
  protected override keyOf({ tagCode }: TagRow) {
    return tagCode;
  }

  protected fetchRows = async (query: FinderQuery) => (await LostAndFoundApi.getTagList(query)).data;
}

@injectable()
export class BindingLogStore extends FinderListStore<BindingLogRow> {
  protected fetchRows = async (query: FinderQuery) => (await LostAndFoundApi.getBindingLog(query)).data;
}

@injectable()
export class ScanLogStore extends FinderListStore<ScanLogRow> {
  protected override get savedFilterKey() {
    return savedFilterKeyOf(ListFilterSaveKey.LostAndFoundScanList);
  }

  override get filterConfigs() {
    return staffFilter();
  }

  protected fetchRows = async (query: FinderQuery) => (await LostAndFoundApi.getScanLogList(query)).data;
}

@injectable()
export class AuditListStore extends FinderListStore<AuditRow> {
  @observable scanCode = '';
  /** Null: all. */
  @observable isFound: 0 | 1 | null = null;

  constructor() {
    super();
    makeObservable(this);
  }

  protected override get savedFilterKey() {
    return savedFilterKeyOf(ListFilterSaveKey.LostAndFoundAuditList);
  }

  override get filterConfigs() {
    return staffFilter();
  }

  protected fetchRows = async (query: FinderQuery) => {
    const { scanCode, isFound } = this;
    // An empty `scanCode` is left out, but `isFound` is compared with null because 0 is a real
    // filter: 0 sends `isFound: 0`, null sends nothing.
    const { data } = await LostAndFoundApi.getAuditList({
      ...query,
      ...(scanCode && { scanCode }),
      ...(isFound !== null && { isFound }),
    });
    return data?.list;
  };

  @action setFound(isFound: 0 | 1 | null) {
    this.isFound = isFound;
    void this.reloadChanged();
  }

  /** Lists the records of a scanned code, if there are any. */
  override async searchCode(scanCode: string): Promise<void> {
    // Asks for a single row to learn if the code has records at all, without the current filters.
    // Until then `scanCode` and the list stay untouched, so a refused scan leaves what was shown.
    const { ok, value } = await runWithLoading(
      () => LostAndFoundApi.getAuditList({ scanCode, pageNo: 1, pageSize: 1 }),
      { failure: ({ message }) => refuseScan(message || i18n.t('lostAndFound_call_failed')) },
    );
    if (!ok) return;
    if (!value.data?.list?.length) return refuseScan(i18n.t('lostAndFound_audit_scan_not_found'));
    this.setScanCode(scanCode);
    // Empties the search text, which would otherwise still go out with the scanned code.
    await this.searchNow('');
    this.tellFound();
  }

  @action setScanCode(code: string) {
    this.scanCode = code;
  }

  /** Lists everything again. */
  clear(): Promise<void> {
    this.setScanCode('');
    return this.searchNow('');
  }
}
