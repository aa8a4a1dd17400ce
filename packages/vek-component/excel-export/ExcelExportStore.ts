import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { ExcelExportParams, TaskStatus } from '@client/contract/exports';
import { files } from '@client/platform/files';
import { fileNameOf } from '@client/platform/files/fileName';
import { action, makeObservable, observable } from 'mobx';
import { saveDocument, shareDocumentContent } from '../share/documentActions';
import { ExportExcelApi } from './ExportExcelApi';

export enum ExportStatus {
  ExportStatusLoading,
  ExportStatusScucess,
  ExportStatusFaliue,
}

const { ExportStatusLoading, ExportStatusScucess, ExportStatusFaliue } = ExportStatus;

const STATUS_OF_TASK = new Map<TaskStatus | undefined, ExportStatus>([
  ['0', ExportStatusLoading],
  ['1', ExportStatusLoading],
  ['2', ExportStatusScucess],
  ['3', ExportStatusFaliue],
  ['4', ExportStatusFaliue],
  ['5', ExportStatusFaliue],
]);

const XLSX_TYPE = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';
const PROGRESS_INTERVAL = 500;

/** One export job on the server: starts it, polls it until it has finished, and downloads its workbook. */
@injectable()
export class ExcelExportStore {
  @observable currentStatus = ExportStatusLoading;
  /** A request failed, so the job is no longer followed. */
  @observable isInterrupted = false;
  taskNo = '';
  excelUrl?: string;
  isDisposed = false;
  pollInterval = 2500;

  private currentInterval?: ReturnType<typeof setInterval>;
  /** A job's start request and its poll. Their responses are ignored once another has started or it has stopped. */
  private readonly phases = new LatestRequest();

  constructor(private readonly api: ExportExcelApi) {
    makeObservable(this);
  }

  get currentProgress(): string {
    if (this.currentStatus === ExportStatusScucess) return i18n.t('fileReady');
    return this.hasFailed ? i18n.t('fileNotMade') : i18n.t('preparingFile');
  }

  get hasFailed(): boolean {
    return this.isInterrupted || this.currentStatus === ExportStatusFaliue;
  }

  async generateXlsx(params: ExcelExportParams): Promise<void> {
    this.reset();
    const isCurrent = this.phases.start();
    try {
      const { taskNo } = await this.api.generateXlsx(params);
      if (!isCurrent()) return;
      this.taskNo = taskNo;
      this.startQuery();
    } catch (error) {
      if (isCurrent()) this.interrupt(error as Error);
    }
  }

  /** A failed job is polled on. */
  startQuery(): void {
    this.stopQuery();
    const isCurrent = this.phases.start();
    let sent = 0;
    let answered = 0;
    this.currentInterval = setInterval(async () => {
      const own = ++sent;
      // Polls overlap. A slow response counts until a later one has arrived.
      const isLate = () => !isCurrent() || own < answered;
      try {
        const { taskStatus, url } = await this.api.getXlsxTaskStatus({ taskNo: this.taskNo });
        if (isLate()) return;
        answered = own;
        this.showStatus(taskStatus, url);
      } catch (error) {
        if (!isLate()) this.interrupt(error as Error);
      }
    }, this.pollInterval);
  }

  stopQuery(): void {
    clearInterval(this.currentInterval);
    this.currentInterval = undefined;
    this.phases.start();
  }

  dispose(): void {
    this.isDisposed = true;
    this.stopQuery();
  }

  /** Saves the workbook on the device. `title` is the file's name without its extension. */
  async download(title: string): Promise<void> {
    const file = await this.fetchFile(title);
    if (file) await saveDocument(file);
  }

  async share(title: string): Promise<void> {
    const file = await this.fetchFile(title);
    if (file) shareDocumentContent({ file });
  }

  private async fetchFile(title: string) {
    if (!this.excelUrl) return undefined;
    const name = fileNameOf(title, 'xlsx');
    let reportedAt = Date.now();
    toast.loading();
    try {
      const uri = await files.download(this.excelUrl, name, (written, total) => {
        if (total <= 0 || Date.now() - reportedAt < PROGRESS_INTERVAL) return;
        reportedAt = Date.now();
        toast.loading(((written / total) * 100).toFixed(2));
      });
      toast.dismissLoading();
      return { uri, name, type: XLSX_TYPE };
    } catch {
      toast.show(i18n.t('downloadFailed'));
      return undefined;
    }
  }

  @action private reset(): void {
    this.stopQuery();
    this.isDisposed = false;
    this.isInterrupted = false;
    this.currentStatus = ExportStatusLoading;
    this.excelUrl = undefined;
  }

  @action private showStatus(taskStatus: TaskStatus | undefined, url: string | undefined): void {
    this.excelUrl = url;
    this.currentStatus = STATUS_OF_TASK.get(taskStatus) ?? this.currentStatus;
    if (this.currentStatus === ExportStatusScucess) this.stopQuery();
  }

  @action private interrupt(error: Error): void {
    this.stopQuery();
    this.isInterrupted = true;
    alertHelper.alert(error);
  }
}
