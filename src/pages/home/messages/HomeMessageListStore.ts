/*
 * Loads messages page by page and offers them grouped by day. The server's day groups are
 * flattened into rows, which PagedRows keeps by message id, and list groups the rows again. This
 * way a day split over two pages becomes one section.
 */
import { injectable } from '@client/base/container/storeContainer';
import { groupBy } from '@client/base/util/groupBy';
import type { HomeMessage, MessageGroup } from '@client/contract/messages';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import type { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { computed, makeObservable } from 'mobx';
import { MessageApi } from './MessageApi';

interface Row {
  day: string;
  message: HomeMessage;
}

/** A day may continue on the next page. */
const rowsOf = ({ createdDate, messageList }: MessageGroup): Row[] => {
  // Keeps the part before the first space: '2026-01-31 09:05:00' gives '2026-01-31'. A missing
  // date gives '', so such messages share one group.
  const day = createdDate?.split(' ')[0] ?? '';
  return (messageList ?? []).map((message) => ({ day, message }));
};

@injectable()
export class HomeMessageListStore {
  private readonly paged = new PagedRows<Row>({ keyOf: ({ message }) => message.id });

  constructor(private readonly api: MessageApi) {
    makeObservable(this);
  }

  /** The messages by day. */
  @computed get list(): MessageGroup[] {
    return [...groupBy(this.paged.rows, ({ day }) => day)].map(([createdDate, rows]) => ({
      createdDate,
      messageList: rows.map(({ message }) => message),
    }));
  }

  get refreshState(): RefreshState {
    return this.paged.stateAfterAlert;
  }

  get hasLoaded(): boolean {
    return this.paged.pageNo > 0;
  }

  get hasFailed(): boolean {
    return this.paged.failedPage !== undefined;
  }

  /** Loads the first page or appends the next. */
  async load(refresh: boolean): Promise<void> {
    const fetchPage = async (page: PageRequest) => {
      const groups = (await this.api.fetchMessages(page)).data?.rows ?? [];
      // Only a page without any group ends the list, so a short page is still followed by another
      // request.
      return { rows: groups.flatMap(rowsOf), isLast: groups.length === 0 };
    };
    await this.paged.load(refresh, fetchPage, 'all');
  }

  async addLikeMsg({ id }: HomeMessage): Promise<void> {
    const { data } = await this.api.addLike({ id });
    // Looked up after the request, because a refresh may have removed the message in the meantime.
    const row = this.paged.byKey.get(id);
    if (!row) return;
    const { message } = row;
    // The reply comes last, so its fields win over the assumed '1'. Row, message and body are
    // copied, not mutated.
    const body = { ...message.body, likeFlag: '1' as const, ...data };
    this.paged.update(id, { ...row, message: { ...message, body } });
  }
}
