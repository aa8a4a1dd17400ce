import { injectable } from '@client/base/container/storeContainer';
import type { TicketTask } from '@client/contract/scanInStorage';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { AIPurchaseApi } from './AIPurchaseApi';

/** The photographed tickets and how far they have been read. */
@injectable()
export class TaskListStore extends RefreshListStore<TicketTask> {
  constructor(private readonly api: AIPurchaseApi) {
    super();
  }

  protected async requestPage(pageNo: number) {
    const { dataList = [] } = await this.api.fetchAIPurchaseTaskList({
      curpageno: pageNo,
      pagesize: this.pageSize,
    });
    return { data: { rows: dataList } };
  }

  async deleteTask(id: string): Promise<void> {
    await this.api.purOcrTicketDelete({ id });
    await this.reload();
  }

  /** The bill that was read from a ticket, or nothing. */
  async loadTicketDetail(id: string) {
    const { data } = await this.api.purOcrTicketPreview({ id });
    return data;
  }
}
