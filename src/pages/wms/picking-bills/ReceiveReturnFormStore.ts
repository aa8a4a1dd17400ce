/*
 * Enters, loads and changes orders for goods that customers send back. Unlike its sibling forms it
 * reads and saves through the return order operations, so it replaces both requestBill and
 * sendBill of the base. A new order also gets a default location, which arrives after the form is
 * already open and therefore must not overwrite what the user has chosen meanwhile.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { send } from '@client/base/request/send';
import { returnOrderOps } from '@client/contract/customerReturnOrders';
import type { LoadedBill } from '@/billing/billRecord';
import { BillFormSectionType } from '@/billing/items/billFormItem';
import { choiceItem, customerItem, filesItem, shopItem, staffItem } from '@/billing/items/itemMakers';
import { pickCustomer, pickShop, pickStaff } from '@/billing/items/itemPickers';
import { receiveReturnKind } from '@/billing/kinds/receiveReturn';
import { withCodes } from '@/billing/lines/lineCodes';
import { fromPlainLine, plainIdsOf } from '@/billing/lines/plainLine';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { billBody } from '@/billing/save/billBody';
import { locationPicker } from '@/billing/shelf/shelfPickers';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { returnLocationOf } from '../returnLocationOf';
import { ManualPickingApi } from './ManualPickingApi';
import { ManualPickingStore, type SavedPicking } from './ManualPickingStore';

/** An order for goods that a customer sends back to the user's warehouse. Its quantities are positive. */
@injectable()
export class ReceiveReturnFormStore extends ManualPickingStore {
  /**
   * The keys must match those of the items in buildItems, or a press finds no picker. The customer
   * goes through chooseProvider, since the base class handles the partner of a bill as its
   * provider.
   */
  readonly pickers = {
    dwid: pickCustomer(({ originData }) => void this.chooseProvider(originData)),
    shopid: pickShop,
    wmsLocatId: locationPicker(this, { offersSpecialLocations: true }),
    deliver: pickStaff,
  };
  override readonly savesLineNotes = true;
  /**
   * Tells a reply for the current order from a late one that was requested for an earlier order.
   */
  private readonly locationRequests = new LatestRequest();

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configureAs(receiveReturnKind, 'dwid');
  }

  get isAllowReturnGoods(): boolean {
    return false;
  }
  protected get canSeeBalance(): boolean {
    return false;
  }
  get confirmTitle(): string {
    return this.settlementTitle;
  }
  get savedText(): string {
    return i18n.t(this.isEdit ? 'warehouseChangesSaved' : 'saved');
  }

  protected buildItems(bill?: LoadedBill) {
    const { t } = i18n;
    const groupName = BillFormSectionType.basic;
    return [
      customerItem(bill, { isRequired: true }),
      shopItem(bill, { key: 'shopid' }),
      choiceItem(bill, { key: 'wmsLocatId', title: t('location') }),
      staffItem(bill, { groupName }),
      this.ownRemarkItem(bill),
      filesItem(bill),
    ];
  }

  /**
   * Runs for each bill the form turns to. The start outdates a location request that is still
   * open, even when a saved order follows and no new request is made. Without it, the late default
   * could land on that order if its location is empty.
   */
  setup() {
    super.setup();
    this.locationRequests.start();
    if (!this.isEdit) this.loadDefalutLocId().catch((error) => kwlog(`loadDefalutLocId: ${error}`));
  }

  /** Puts the location for returned goods of the user's shop on a new order, unless the user has chosen another. */
  async loadDefalutLocId(): Promise<void> {
    // Must be taken before the await, because it is compared with requests started while this one
    // waits.
    const isNewest = this.locationRequests.start();
    const location = await returnLocationOf(this.usertStore.user?.invid);
    // Both checks come after the wait. If the user picks location 13 while the default is loading,
    // paramValue is filled and 13 stays.
    if (isNewest() && !this.items.get('wmsLocatId')?.paramValue) this.applyLocatToFormHead(location);
  }

  protected async requestBill(pk: string): Promise<LoadedBill> {
    const { data } = await send(returnOrderOps.load, { doc_sign: 1, pk });
    // If the reply has no data, details is undefined and the bill comes back without lines.
    const details = data?.details.map((line) =>
      fromPlainLine(line, { code: line.stylecode, name: line.stylename }),
    );
    return { ...data, details };
  }

  requestStored(pk: string) {
    return this.requestBill(pk);
  }

  protected async sendBill(extra: SaveExtra): Promise<SavedPicking> {
    // Takes action and pk out of the body, so that they are sent only for a saved order. The empty
    // totals keep amounts such as totalsum out of the request.
    const { action, pk, details, ...body } = billBody(this, {
      requiredText: 'stockFieldEmptySuffix',
      totals: [],
      mapLine: withCodes,
    });
    if (!this.skus.length) throw new Error(i18n.t('addWarehouseGoodsFirst'));
    // Later spreads win: an invid in the body would replace the bound warehouse, and extra
    // replaces anything before it.
    const { data } = await ManualPickingApi.createReceiveReturnBill({
      jsonParam: {
        billType: '3',
        invid: this.usertStore.bindInvId,
        ...body,
        ...(pk && { action, pk }),
        details: details.map((line) => ({
          ...plainIdsOf(line),
          num: line.num,
          rem: line.rem,
          uniCodes: line.uniCodes,
        })),
        ...extra,
      },
    });
    return data ?? {};
  }
}
