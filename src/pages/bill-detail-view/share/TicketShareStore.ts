import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { KWError } from '@client/base/request/KWError';
import type { BillRecord, TicketPage } from '@client/contract/bills';
import { PageLoadError } from '@client/platform/page-capture/types';
import { Platform } from 'react-native';
import { BillType } from '@/billing/BillType';
import { kindOf } from '@/billing/kinds/allKinds';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { toPath } from '@/core/share/cardImages';
import { captureCardPicture } from '@/core/share/pagePicture';
import { ShareSvc } from '@/core/share/ShareSvc';

export interface TicketBill {
  billType: BillType;
  /** For a delivery that merges several bills, their pks joined by ",". */
  pk: string;
  /** Receives the bill each time it is read. */
  onGetBillInfo?(bill: BillRecord): void;
}

interface Ticket {
  title: string;
  html: string;
}

const BLANK_PAGE = '<div/>';
/** The server has no page for this bill. Its card is still sent. */
const NO_PAGE = -11;
const CAPTURE_WAIT = 200;

const hasTicket = (billType: BillType) => kindOf(billType)?.detail?.hasTicket;

const isMerged = ({ billType, pk }: TicketBill) => billType === BillType.SaleDeliver && pk.includes(',');
const cardType = ({ billType }: TicketBill) => (billType === BillType.SaleOrder ? '2' : '1');
const flag = (isOn: boolean) => (isOn ? '1' : '0');

/** Shares one bill at a time as a mini program card whose picture is the bill's ticket. */
@injectable()
export class TicketShareStore {
  /** The bill whose responses count. Responses for any other are dropped. */
  private bill?: TicketBill;
  /** Resolves to undefined after a failure. */
  private prepared?: Promise<Ticket | undefined>;
  private isSharing = false;

  constructor(
    private readonly saleApi: SaleFlowApi,
    private readonly orderApi: SaleOrderFlowApi,
    private readonly purchaseApi: PurchaseFlowApi,
    private readonly bizParamsStore: BizParamsStore,
    private readonly shareSvc: ShareSvc,
  ) {}

  /** Forgets the prepared ticket and abandons a running share. */
  setBill(bill: TicketBill | undefined): void {
    if (this.isSharing) toast.dismissLoading();
    this.bill = bill;
    this.prepared = undefined;
    this.isSharing = false;
  }

  /** Loads the ticket ahead of a share. Returns false after a failure, which it reports. */
  async refresh(): Promise<boolean> {
    const { bill } = this;
    if (!bill || !hasTicket(bill.billType)) return true;
    const prepared = this.loadTicket(bill).catch((error) => {
      if (this.prepared === prepared) this.prepared = undefined;
      if (bill === this.bill) alertHelper.alert(error);
      return undefined;
    });
    this.prepared = prepared;
    return (await prepared) !== undefined || bill !== this.bill;
  }

  /** Sends the card and reports a failure. Returns false if the share was abandoned or one is running. */
  async share(): Promise<boolean> {
    const { bill } = this;
    if (!bill || this.isSharing) return false;
    this.isSharing = true;
    toast.loading();
    try {
      if (!hasTicket(bill.billType)) throw new Error(i18n.t('_share.noTicket'));
      const ticket = await (this.prepared ?? this.loadTicket(bill));
      if (ticket && bill === this.bill) await this.shareTicket(bill, ticket);
    } catch (error) {
      if (bill === this.bill) alertHelper.alert(error as Error);
    }
    if (bill !== this.bill) return false;
    this.setBill(bill);
    return true;
  }

  private async loadTicket(bill: TicketBill): Promise<Ticket> {
    const { title } = await this.loadShareData(bill);
    return { title, html: await this.getTicketShareHtml(bill) };
  }

  private async loadShareData(bill: TicketBill) {
    const { record, title } = isMerged(bill)
      ? { record: undefined, title: i18n.t('deliveryBill') }
      : await this.readBill(bill);
    const shareData = { title, pk: bill.pk, type: cardType(bill) };
    if (record && bill === this.bill) bill.onGetBillInfo?.(record);
    kwlog(`share---------${JSON.stringify(shareData)}`);
    return shareData;
  }

  private async readBill({ billType, pk }: TicketBill): Promise<{ record: BillRecord; title: string }> {
    const { t } = i18n;
    const params = { jsonparam: { pk } };
    if (billType === BillType.SaleOrder) {
      const record = await this.orderApi.fetchSaleOrderForm(params);
      const { show_shopid, show_clientid, orderno, prodate } = record;
      return {
        record,
        title: `${joinTexts([show_shopid, show_clientid])}${t('salesOrderSuffix')} #${orderno} ${prodate}`,
      };
    }
    if (billType === BillType.Purchase) {
      const record = await this.purchaseApi.fetchPurchaseBillForm(params);
      const provider = this.bizParamsStore.isSensitiveProvide() ? (record.show_dwid ?? '') : '***';
      return { record, title: `#${record.billno} ${provider}${t('purchaseBillSuffix')}  ${record.prodate}` };
    }
    const record = await this.saleApi.fetchSalesBillForm(params);
    const { show_shopid, show_dwid, billno, prodate } = record;
    const title =
      billType === BillType.SaleDeliver
        ? `${t('deliveryBill')} - ${show_shopid}\n#${billno} ${prodate}`
        : `${joinTexts([show_shopid, show_dwid])}${t('salesBillSuffix')} #${billno} ${prodate}`;
    return { record, title };
  }

  private async getTicketShareHtml(bill: TicketBill): Promise<string> {
    try {
      const { data, msg } = await this.fetchPage(bill);
      if (data?.val) return data.val;
      if (msg) return BLANK_PAGE;
    } catch (error) {
      const { errorCode, code } = error as KWError & { code?: number };
      if (![errorCode, code].map(Number).includes(NO_PAGE)) throw error;
      if (bill === this.bill) alertHelper.alert(error as Error);
      return BLANK_PAGE;
    }
    throw new Error(i18n.t('receiptNotLoaded'));
  }

  private fetchPage({ billType, pk: id }: TicketBill): Promise<TicketPage> {
    if (billType === BillType.SaleOrder) return this.saleApi.getTicketSaleOrderShareHtml({ id });
    if (billType === BillType.Purchase) return this.purchaseApi.fetchPurchaseBillTicketCardImgHtml({ id });
    return this.saleApi.getTicketShareHtml({ id });
  }

  private async shareTicket(bill: TicketBill, { title, html }: Ticket): Promise<void> {
    const image = toPath(await this.capture(html));
    if (bill !== this.bill) return;
    toast.dismissLoading();
    const card = {
      title,
      pk: bill.pk,
      type: cardType(bill),
      image,
      ...(bill.billType === BillType.Purchase && {
        hasPurprice: flag(this.bizParamsStore.isSensitivePurprice()),
        hasProvider: flag(this.bizParamsStore.isSensitiveProvide()),
      }),
      options: { disableThumImageUrl: Platform.OS === 'ios' },
    };
    const isShared = await new Promise<boolean>((resolve) =>
      this.shareSvc.shareBillWithPreviewImageToMiniProgram(card, resolve),
    );
    if (isShared) await this.setShareFlag(bill).catch((error) => kwlog(`share not recorded: ${error}`));
  }

  private async capture(html: string): Promise<string> {
    try {
      const file = await captureCardPicture(html, CAPTURE_WAIT);
      kwlog('小票分享html加载完毕');
      return file;
    } catch (error) {
      const isLoadError = error instanceof PageLoadError;
      kwlog(
        `${isLoadError ? '小票分享html加载失败' : '小票分享截图失败'}:${(error as Error)?.message ?? ''}`,
      );
      throw new Error(i18n.t(isLoadError ? 'receiptNotLoaded' : '_share.pictureFailed'));
    }
  }

  private async setShareFlag(bill: TicketBill): Promise<void> {
    const { billType, pk } = bill;
    if (billType === BillType.SaleOrder) await this.orderApi.fetchBillShareInfo({ pk });
    else if (billType === BillType.Purchase) await this.purchaseApi.fetchPurchaseBillShareInfo({ pk });
    else if (!isMerged(bill)) await this.saleApi.fetchSaleBillShareInfo({ pk });
  }
}
