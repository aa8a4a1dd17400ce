import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import type { Id } from '@client/contract/session';
import { toError } from '@client/platform/crash-report/toError';
import { deviceLocation } from '@client/platform/location';
import { LocationError, type LocationFailure } from '@client/platform/location/LocationError';
import { action, computed, makeObservable, observable } from 'mobx';
import { DocSvc } from '@/core/documents/DocSvc';
import { UserStore } from '@/core/session/UserStore';
import { LogisticsApi } from '../LogisticsApi';

export interface CameraDeliveryParams {
  billId?: Id;
  /** Printed on every photo. */
  billNo: string;
  /** The ids of the photos that the parcel has already, joined by ",". */
  fileids?: string;
  /** `MOST_PHOTOS` by default. */
  maxImgCount?: number;
  /** Takes the ids of all photos, joined by ",", and the address. */
  onUploadSuccess(fileids: string, address: string): void;
}

export const MOST_PHOTOS = 3;

const POSITION_TIMEOUT_MS = 10_000;

/** The keys of the address line, and of the title and the text of the alert. */
const FAILURES: Record<LocationFailure | 'other', [line: TextKey, title: TextKey, text: TextKey]> = {
  denied: ['locationAccessOff', 'gpsLocationNotAvailable', 'turnOnLocationAndRetry'],
  unavailable: ['noLocationSignal', 'gpsLocationNotAvailable', 'turnOnLocationAndRetry'],
  timeout: ['gpsLocationTimedOut', 'gpsLocationTimedOut', 'checkConnectionAndRetry'],
  other: ['positioningFailed', 'gpsLocationNotAvailable', 'turnOnLocationAndRetry'],
};

const isStored = (photo: string) => /^\d+$/.test(photo);

/** The photos of a delivery, on which the place, the time, the user and the bill are printed. */
@injectable()
export class CameraDeliveryStore {
  /** The ids of stored photos and the URIs of new ones. */
  @observable.ref photos: readonly string[] = [];
  @observable isLocated = false;
  @observable address = '';
  @observable time = dateUtil.formatDateCommon(new Date());
  private billNo = '';
  private most = MOST_PHOTOS;

  constructor(
    private readonly api: LogisticsApi,
    private readonly docSvc: DocSvc,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  @action start({ billNo, fileids = '', maxImgCount = MOST_PHOTOS }: CameraDeliveryParams) {
    this.billNo = billNo;
    this.most = maxImgCount;
    this.photos = fileids.split(',').filter(Boolean);
  }

  @action updateTime() {
    this.time = dateUtil.formatDateCommon(new Date());
  }

  @computed get watermark(): readonly string[] {
    const { t } = i18n;
    return [
      [t('place'), this.address],
      [t('photoTime'), this.time],
      [t('deliveryPhotoOperator'), this.userStore.user?.name ?? ''],
      [t('parcelBillNo'), this.billNo],
    ].map(([label, value]) => punctuate`${label}：${value}`);
  }

  /** Finds the address of the phone. Resolves with whether the page can stay open. Never rejects. */
  async locate(): Promise<boolean> {
    const { t } = i18n;
    let location: string;
    try {
      const { latitude, longitude } = (await deviceLocation.current({ timeout: POSITION_TIMEOUT_MS })).coords;
      location = `${latitude},${longitude}`;
    } catch (thrown) {
      const error = toError(thrown);
      kwlog(`${t('positioningFailed')}(getCurrentPosition): ${error.message}`);
      const [line, title, message] = FAILURES[error instanceof LocationError ? error.reason : 'other'];
      this.setAddress(t(line));
      await new Promise<void>((resolve) => alertHelper.alertWithTitle(t(title), t(message), resolve));
      return false;
    }
    this.setAddress(t('gettingAddress'));
    try {
      const { data } = await this.api.fetchAddressOfPlace({ location });
      const address = data?.result.formatted_address;
      this.setAddress(address || t('getAddressFailed'), Boolean(address));
    } catch (error) {
      this.setAddress(t('getAddressFailed'));
      alertHelper.alert(punctuate`${t('getAddressFailed')}：${toError(error).message}`);
    }
    return true;
  }

  @action private setAddress(address: string, isLocated = false) {
    this.address = address;
    this.isLocated = isLocated;
  }

  /** Why no photo can be taken now. */
  get refusal(): string | undefined {
    const { t } = i18n;
    if (this.photos.length >= this.most) return `${t('addUpToPrefix')}${this.most}${t('photosSuffix')}`;
    return this.isLocated ? undefined : t('waitForAddressBeforePhoto');
  }

  @action add(uri: string) {
    this.photos = [...this.photos, uri];
  }

  @action remove(photo: string) {
    this.photos = this.photos.filter((one) => one !== photo);
  }

  addressOf(photo: string): string {
    return isStored(photo) ? this.docSvc.docURLM(photo) : photo;
  }

  /** Returns the ids of all photos, joined by ",". */
  async upload(): Promise<string> {
    const ids = await Promise.all(
      this.photos.map((photo) => (isStored(photo) ? photo : this.docSvc.uploadImage(photo))),
    );
    return ids.join(',');
  }
}
