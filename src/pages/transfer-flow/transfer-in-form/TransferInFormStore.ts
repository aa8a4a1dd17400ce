/*
 * Holds a transfer while a shop receives it, and turns it into a receipt on saving. `isReceived`
 * decides which request loads the bill, whether the head can be edited and which field has the
 * receiving shop, so it has to be set before the bill is loaded. The `shelf` keeps the put-away
 * method and locations: it opens in `setup`, hears of new lines, and adds its data to each line
 * that `sendBill` sends.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { BillSaveResult } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { TransferInRecord, WaitingTransferRecord } from '@client/contract/transfers';
import { DEFAULT_LOCAT_ID } from '@client/contract/warehouse';
import { action, makeObservable, observable } from 'mobx';
import { BillType } from '@/billing/BillType';
import { stockProfile } from '@/billing/billProfiles';
import { CoreBillFormStore, type MenuEntry } from '@/billing/CoreBillFormStore';
import { BillFormItemType, BillFormSectionType } from '@/billing/items/billFormItem';
import { dateItem, remarkItem } from '@/billing/items/itemMakers';
import { transferOutKind } from '@/billing/kinds/transferOut';
import { withCodes } from '@/billing/lines/lineCodes';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { billBody } from '@/billing/save/billBody';
import { billMenu, saved } from '@/billing/screen/billMenu';
import { permittedTargets, STOCK_COPY_TARGETS } from '@/billing/screen/copyAs';
import { OnShellTypeEnum } from '@/billing/shelf/OnShellType';
import { ShelfMode, shelfItems } from '@/billing/shelf/ShelfMode';
import { TransferInApi } from '@/core/api/TransferInApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';

/** A transfer from another shop: one to receive, whose save adds the receipt, or a receipt, which is only shown. */
@injectable()
export class TransferInFormStore extends CoreBillFormStore<
  WaitingTransferRecord | TransferInRecord,
  BillSaveResult
> {
  @observable isReceived = false;
  readonly shelf = new ShelfMode(this, {
    name: 'transfer-in',
    startLocation: { id: DEFAULT_LOCAT_ID, name: i18n.t('defaultLocation') },
  });

  constructor(
    private readonly api: TransferInApi,
    dao: ColorSizeDao,
    params: BizParamsStore,
    app: AppStore,
    scan: ScanDataSvc,
  ) {
    super(dao, params, app, scan);
    makeObservable(this);
    // The keys after the spread replace those of the stock profile. The right to see money is the
    // one of sent transfers, so both sides of a transfer follow one rule.
    this.configure({
      ...stockProfile,
      prices: 'transfer',
      moneyRight: transferOutKind.moneyRight,
      title: i18n.t('transferInBill'),
    });
    // Needs both the right app and the warehouse mode. Otherwise the page does not try a scanned
    // code as a location.
    this.locationScanEnabled = app.isVavUzo && params.isWmsMode();
  }

  get billType(): BillType {
    return this.isReceived ? BillType.transterIn : BillType.transferWaiting;
  }

  @action setReceived(isReceived: boolean) {
    this.isReceived = isReceived;
  }

  setup() {
    super.setup();
    // A receipt brings the put-away that was saved with it. A waiting transfer has none yet, so
    // the shelf gets nothing to restore from the bill.
    this.shelf.open(this.isReceived ? this.formModel : undefined);
  }

  /**
   * The remark is filled from the bill in both cases, so the sender's note goes on to the receipt
   * unless it is changed. On a receipt the fields are disabled, and the remark loses its
   * placeholder because nothing can be typed.
   */
  protected buildItems(bill?: WaitingTransferRecord | TransferInRecord) {
    const { isReceived: disabled } = this;
    const groupName = BillFormSectionType.basic;
    return [
      // The goods are received today, whenever they were sent.
      dateItem(disabled ? bill : undefined, {
        title: i18n.t('date'),
        groupName,
        placeholder: i18n.t('chooseDate'),
        disabled,
      }),
      remarkItem(bill, {
        type: BillFormItemType.input,
        needCopy: true,
        groupName,
        disabled,
        ...(disabled && { placeholder: '' }),
      }),
      ...shelfItems(),
    ];
  }

  protected async requestBill(pk: string) {
    const query = { jsonparam: { pk } };
    // Waiting transfers and receipts come from different requests, so an id only makes sense
    // together with the right `isReceived`.
    const bill = await (this.isReceived
      ? this.api.fetchTransferInForm(query)
      : this.api.fetchUnPurInForm(query));
    // The service may leave it out, and the transfer could not be received then.
    return { ...bill, pk };
  }

  /** A save adds a receipt, and leaves the loaded transfer as it is. */
  requestStored(pk: string) {
    // The id is the new receipt's, while `isReceived` still describes the loaded transfer. That is
    // why this does not choose a request as `requestBill` does.
    return this.api.fetchTransferInForm({ jsonparam: { pk } });
  }

  /**
   * What survives when a changed transfer is opened again: the head, such as the note, and the
   * put-away. Entered goods are not in it, so they are replaced by the loaded lines.
   */
  protected get keptInput() {
    return { head: true, shelf: this.shelf };
  }

  protected afterLinesSet() {
    this.shelf.linesChanged();
  }

  protected sendBill(extra: SaveExtra) {
    const { invid, invidref } = this.getModel();
    const body = billBody(this, {
      loadedAs: 'billid',
      totals: ['totalnum', 'totalsum'],
      // `billid` is set after the spread, so it replaces any value that the line had. It ties the
      // receipt line to the line of the transfer.
      mapLine: (line) => ({ ...withCodes(this.shelf.locatedLine(line)), billid: line.pk }),
    });
    // On a receipt the two shops are swapped.
    const shops = { invid: invidref, invidref: invid };
    // The order of the spreads matters: the swapped shops replace those of the body, and `extra`
    // has the last word. With `invid` 1 and `invidref` 2 loaded, 2 and 1 are sent.
    return this.api.saveTransferInForm({
      jsonparam: { ...body, ...shops, deliver: this.usertStore.user?.id, ...extra },
    });
  }

  get mayReceive(): boolean {
    return this.isEdit && !this.isReceived && this.hasRight(permissionMap.transferIn.wait.save);
  }

  /**
   * Copying needs the VEK app and at least one target that the user is permitted to use. Printing
   * labels hangs on the purchase right, not on one of transfers.
   */
  get navRightItems(): MenuEntry[] {
    const { t } = i18n;
    const mayCopy = this.appStore.isVEK && permittedTargets(STOCK_COPY_TARGETS).length > 0;
    const mayPrint = this.hasRight(permissionMap.purchase.printCode);
    return billMenu(
      [mayCopy && saved('copyAs', t('copyas')), mayPrint && saved('printBarCode', t('printBarcode'))],
      this.getModel(),
    );
  }

  get isAllowReturnGoods(): boolean {
    return this.shelf.wmsLocatOnMode === OnShellTypeEnum.None;
  }

  /** The warehouse that receives the goods. */
  getLocationScanInvId() {
    // Saving swaps the shops, so the receiver moves from `invidref` to `invid`. For a transfer
    // from shop 1 to shop 2 the result is 2 before and after receiving.
    const { invid, invidref } = this.getModel();
    return this.isReceived ? invid : invidref;
  }

  getLocationScanOnMode() {
    return String(this.shelf.wmsLocatOnMode);
  }

  isLocationScanReadonly() {
    return this.isReceived;
  }
}
