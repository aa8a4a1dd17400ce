import { injectable } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { HomeMessage, MessageGroup } from '@client/contract/messages';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { MessageApi } from './MessageApi';

const PAGE_SIZE = 20;

const dayOf = ({ createdDate }: MessageGroup) => createdDate?.split(' ')[0];

/** A day that continues on the page joins its group. Messages that newer ones pushed onto the page are skipped. */
function withPage(list: MessageGroup[], page: MessageGroup[]): MessageGroup[] {
  const shown = new Set(list.flatMap(({ messageList }) => messageList.map(({ id }) => id)));
  const groups = [...list];
  for (const group of page) {
    const added = (group.messageList ?? []).filter(({ id }) => !shown.has(id));
    const last = groups.at(-1);
    if (last && dayOf(last) === dayOf(group))
      groups[groups.length - 1] = { ...last, messageList: [...last.messageList, ...added] };
    else if (added.length) groups.push({ ...group, messageList: added });
  }
  return groups;
}

@injectable()
export class HomeMessageListStore {
  @observable.ref list: MessageGroup[] = [];
  @observable refreshState = RefreshState.HeaderRefreshing;
  @observable hasFailed = false;
  private pageNo = 0;
  private readonly latest = new LatestRequest();

  constructor(private readonly api: MessageApi) {
    makeObservable(this);
  }

  @action setRefreshState(state: RefreshState, hasFailed = false) {
    this.refreshState = state;
    this.hasFailed = hasFailed;
  }

  /** Loads the first page or appends the next, and returns its rows. An overtaken call changes nothing. */
  async load(refresh: boolean): Promise<MessageGroup[]> {
    const isLatest = this.latest.start();
    const pageNo = refresh ? 1 : this.pageNo + 1;
    this.setRefreshState(refresh ? RefreshState.HeaderRefreshing : RefreshState.FooterRefreshing);
    try {
      const rows = (await this.api.fetchMessages({ pageNo, pageSize: PAGE_SIZE })).data?.rows ?? [];
      if (!isLatest()) return [];
      runInAction(() => {
        this.pageNo = pageNo;
        this.list = withPage(refresh ? [] : this.list, rows);
        this.setRefreshState(rows.length ? RefreshState.Idle : RefreshState.NoMoreData);
      });
      return rows;
    } catch (error) {
      if (!isLatest()) return [];
      this.setRefreshState(RefreshState.Idle, true);
      throw error;
    }
  }

  async addLikeMsg({ id }: HomeMessage): Promise<void> {
    const { data } = await this.api.addLike({ id });
    const withLike = (message: HomeMessage) =>
      message.id === id ? { ...message, body: { ...message.body, likeFlag: '1', ...data } } : message;
    runInAction(() => {
      this.list = this.list.map((group) => ({ ...group, messageList: group.messageList.map(withLike) }));
    });
  }
}
