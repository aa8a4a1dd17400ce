/*
 * Supplies a paged pick list from one of two sources: the candidates the partner's line already
 * carries, or a search through the match store. RefreshListStore asks for pages and gets rows with
 * a hasMore flag, whichever source they came from.
 */
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { buildCandidateListRows, type PickerRow } from './pickerRows';
import type { RelSelectProps, SelvoMatchStore } from './SelvoMatchStore';

interface FoundGoods {
  data: { rows: PickerRow[] };
  hasMore: boolean;
}

/** The own goods that a partner's line can be related to. Candidates are replaced by what the user searches. */
export class OwnGoodsSearch extends RefreshListStore<PickerRow, FoundGoods> {
  constructor(
    private readonly match: SelvoMatchStore,
    private readonly props: RelSelectProps,
  ) {
    super();
    // Change mode starts by searching the related style's code; a line without one starts with an
    // empty key.
    if (props.mode === 'change') this.searchKey = props.detail.localStyleCode ?? '';
  }

  protected async requestPage(page: number): Promise<FoundGoods> {
    const { mode, detail } = this.props;
    // The candidates are complete in the detail, so they form a single page and hasMore ends the
    // paging. Once the user types a key, the same mode searches the store instead.
    if (mode === 'candidates' && !this.searchKey)
      return { data: { rows: buildCandidateListRows(detail.candidates) }, hasMore: false };
    const { rows, hasMore } = await this.match.searchLocalStyles(this.searchKey, page);
    return { data: { rows }, hasMore };
  }

  protected override keyOf({ key }: PickerRow) {
    return key;
  }
}
