import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { KWError } from '@client/base/request/KWError';
import { AWAITING_CONFIRMATION, type PayableBill } from '@client/contract/billPayments';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { saveAggregatePay } from '@/billing/sales/saveAggregatePay';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';

const POLL_INTERVAL_MS = 2000;

/** "show": the customer scans the bill's code. "scan": the clerk scans the customer's. */
export type PayMethod = 'show' | 'scan';

const awaitsCustomer = (error: unknown) =>
  error instanceof KWError && Number(error.errorCode) === AWAITING_CONFIRMATION;

/** Collects one bill's payment by code, from `open` to `close`. */
@injectable()
export class AggregatePayMethodStore {
  @observable method: PayMethod = 'show';
  /** The text of the bill's QR code, and the amount that it collects. */
  @observable qrcode = '';
  @observable amount = '';
  /** Why the QR code could not be loaded. */
  @observable loadFailure = '';
  /** Stays true after a refusal: another code needs a new panel. */
  @observable hasReceiveCode = false;
  /** The charge waits for the customer's confirmation. */
  @observable isPaying = false;
  @observable isRefused = false;
  pollInterval = POLL_INTERVAL_MS;

  private bill: PayableBill = { pk: '' };
  private onPaid?: () => void;
  private isOpen = false;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly api: SaleFlowApi) {
    makeObservable(this);
  }

  /** `onPaid` is called once, also when the response that tells of the payment arrives after `close`. */
  open(bill: PayableBill, onPaid: () => void): Promise<void> {
    this.bill = bill;
    this.onPaid = onPaid;
    this.isOpen = true;
    return this.loadQrCode();
  }

  close() {
    this.isOpen = false;
    this.stopPolling();
  }

  @action setMethod(method: PayMethod) {
    this.method = method;
    if (method === 'show' && this.qrcode) this.startPolling();
  }

  /** Never rejects. Once the code is shown the customer may pay at any moment, so polling starts. */
  @action async loadQrCode(): Promise<void> {
    this.loadFailure = '';
    try {
      const { data } = await this.api.fetchAggregatePayCode(this.bill);
      if (!data?.qrcode) throw new Error(i18n.t('failure'));
      runInAction(() => Object.assign(this, { qrcode: data.qrcode, amount: data.amount ?? '' }));
      this.startPolling();
    } catch (error) {
      runInAction(() => {
        this.loadFailure = (error as Error).message;
      });
    }
  }

  /** Charges the first code that the customer shows, and ignores later ones. Rejects if the charge is refused. */
  @action async activeAggregatePay(authCode: string): Promise<void> {
    if (this.hasReceiveCode) return;
    this.stopPolling();
    this.hasReceiveCode = true;
    this.method = 'scan';
    try {
      // Nothing is sent without the device's position.
      if ((await saveAggregatePay({ ...this.bill, authCode })) === undefined)
        throw new Error(i18n.t('turnOnLocationAndRetry'));
      this.finish();
    } catch (error) {
      runInAction(() => {
        this.isPaying = awaitsCustomer(error);
        this.isRefused = !this.isPaying;
      });
      if (this.isRefused) throw error;
      this.startPolling();
    }
  }

  private startPolling() {
    this.stopPolling();
    if (!this.isOpen) return;
    const timer = setTimeout(async () => {
      const status = await this.api
        .fetchBillPayStatus(this.bill)
        .catch((error) => void kwlog(`pay status: ${error}`));
      if (status?.data?.paid) this.finish();
      else if (this.timer === timer) this.startPolling();
    }, this.pollInterval);
    this.timer = timer;
  }

  private stopPolling() {
    clearTimeout(this.timer);
    this.timer = undefined;
  }

  private finish() {
    const { onPaid } = this;
    this.onPaid = undefined;
    this.close();
    onPaid?.();
  }
}
