import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { captureView } from '@client/platform/view-capture';
import { stringUtil } from '@client/vek-component/util/stringUtil';
import { action, makeObservable, observable } from 'mobx';
import type { View } from 'react-native';
import type { FormQRCode } from '@/components/form-edit/formItem';
import { DocSvc } from '@/core/documents/DocSvc';
import { UserStore } from '@/core/session/UserStore';

const LONGEST_CAPTION = 10;

function captionFor(content: string): string {
  if (/weixin|wechat/.test(content)) return i18n.t('weChatPayCode');
  return content.includes('alipay') ? i18n.t('alipayQrCode') : '';
}

/** One payment code. Only its pictures are uploaded; the form that opened the page saves the code. */
@injectable()
export class EditShopQRCodeStore {
  @observable id = '';
  @observable qrcode = '';
  @observable.ref centerImageSource?: { uri: string };
  @observable centerImageDoc = '';
  @observable remark = '';
  /** The view that draws the finished code. */
  @observable.ref viewShot: View | null = null;

  private openedInput = this.input;

  constructor(
    private readonly docSvc: DocSvc,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  @action edit({ id, qrContent, qrImg = '', rem = '' }: FormQRCode): void {
    this.id = String(id ?? '');
    this.qrcode = qrContent;
    this.remark = rem;
    if (qrImg) this.setCenterImage(this.docSvc.docURLM(qrImg), qrImg);
    this.openedInput = this.input;
  }

  private get input(): string {
    return [this.qrcode, this.centerImageDoc, this.remark].join();
  }
  /** Whether leaving the page would lose input. */
  get hasChanges(): boolean {
    return this.input !== this.openedInput;
  }

  /** Also replaces the caption, by the name of the payment service if it is known. */
  @action setScanned(content: string): void {
    this.remark = captionFor(content);
    this.qrcode = content;
  }

  @action.bound setRemark(remark: string): void {
    this.remark = remark;
  }

  @action.bound setViewShot(view: View | null): void {
    this.viewShot = view;
  }

  async uploadCenterImage(uri: string): Promise<void> {
    this.setCenterImage(uri, await this.docSvc.uploadImage(uri));
  }

  /** Why the code can't be saved. The caption is counted with its spaces. */
  get fault(): string | undefined {
    if (!this.qrcode) return i18n.t('scanPaymentCodeFirst');
    return this.remark.length > LONGEST_CAPTION ? i18n.t('captionTooLong') : undefined;
  }

  /** Uploads a picture of the finished code and returns the code, or nothing if it is not drawn. */
  async finish(): Promise<FormQRCode | undefined> {
    if (!this.viewShot) return undefined;
    return {
      qrContent: this.qrcode,
      qrImg: this.centerImageDoc,
      rem: stringUtil.filterSpaceChar(this.remark),
      shopId: this.userStore.user?.invid,
      qrFullImg: await this.uploadFullQRCodeImage(this.viewShot),
      ...(this.id && { id: this.id }),
    };
  }

  private async uploadFullQRCodeImage(view: View): Promise<string> {
    return this.docSvc.uploadImage(await captureView(view));
  }

  @action private setCenterImage(uri: string, doc: string): void {
    this.centerImageSource = { uri };
    this.centerImageDoc = doc;
  }
}
