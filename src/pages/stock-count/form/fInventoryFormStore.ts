/*
 * Holds one stock count while it is entered and translates it between the service and the shared
 * bill form. A loaded count has its lines turned into bill lines, the base class handles the
 * editing, and a save turns them back into count lines. Beside the lines runs openedAt, the start
 * of the counting: it is set when the form is set up, travels with a draft, survives "Save mine",
 * and starts anew after a save. Each save sends the time passed since then.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type { BillSaveResult } from '@client/contract/bills';
import type { StockTakeRecord } from '@client/contract/inventory';
import { permissionMap } from '@client/contract/permissions';
import { autorun, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import { stockProfile } from '@/billing/billProfiles';
import { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import type { DraftRecord } from '@/billing/draft/draftRecord';
import { shopItem, textItem } from '@/billing/items/itemMakers';
import { type BillLine, isOtherCharge } from '@/billing/lines/billLine';
import { fromStockTakeLine, toStockTakeLine } from '@/billing/lines/stockTakeLine';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { billBody } from '@/billing/save/billBody';
import { withSelvoFlag } from '@/billing/selvoUtils';
import { InventoryApi } from '@/core/api/InventoryApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';

/**
 * The time is optional, and a draft without it leaves the form's own opening time in place.
 */
interface CountDraft extends DraftRecord {
  openedAt?: number;
}

/**
 * The service's lines are swapped for bill lines, the shape in which the form edits them.
 */
type LoadedStockTake = Omit<StockTakeRecord, 'details'> & { details: BillLine[] };

/** Counted quantities of one shop. A line may have the count 0. */
@injectable()
export class fInventoryFormStore extends CoreBillFormStore<LoadedStockTake, BillSaveResult> {
  /** Goods that have moved since may have been counted before or after that. */
  private openedAt = Date.now();

  constructor(
    private readonly api: InventoryApi,
    dao: ColorSizeDao,
    params: BizParamsStore,
    app: AppStore,
    scan: ScanDataSvc,
  ) {
    super(dao, params, app, scan);
    this.configure({
      ...stockProfile,
      billType: BillType.check,
      prices: 'transfer',
      title: i18n.t('_table.stockCount'),
      moneyRight: () => false,
      requiresPackSize: true,
    });
    // Both values are read outside the action because MobX does not track reads inside one; moved
    // inside, the shown total would stop following the lines. The item may be absent until the
    // form's items are built, hence the check.
    autorun(() => {
      const item = this.fromItemsMap.get('totalNum');
      const { totalnum } = this;
      // Only shown: what is sent of an item counts as the user's input.
      runInAction(() => item && Object.assign(item, { value: totalnum }));
    });
  }

  setup() {
    super.setup();
    this.openedAt = Date.now();
  }

  buildDraft(): CountDraft {
    return { ...super.buildDraft(), openedAt: this.openedAt };
  }

  protected takeContent(draft: CountDraft) {
    this.openedAt = draft.openedAt ?? this.openedAt;
    super.takeContent(draft);
  }

  /** Loads the stored count, but the user has counted since he opened his own. */
  async saveOver(version: string, settledByOthers: string) {
    // Put back after the base call, so that goods moved since the user's own opening are still
    // asked about in the next save.
    const { openedAt } = this;
    await super.saveOver(version, settledByOthers);
    this.openedAt = openedAt;
  }

  protected buildItems(bill?: LoadedStockTake) {
    const { t } = i18n;
    const { user, hasShopChoice } = this.usertStore;
    // A new count has no bill and so never belongs to another shop; its shop stays open to choice.
    const isOfOtherShop = Boolean(bill) && !sameId(bill?.invid, user?.invid);
    const shown = { disabled: true, arrowHidden: true, placeholder: '' };
    const notes = [
      // A loaded count has the operator's name only.
      textItem(bill, { key: 'deliver', source: 'show_deliver', title: t('opPerson'), ...shown }, user?.name),
      textItem(bill, { key: 'optime', title: t('opTime'), ...shown }),
      textItem(bill, { key: 'rem', title: t('remark'), ...shown }),
    ];
    // Notes without a value are dropped, so a new count shows no empty time or remark. The total
    // starts empty as well and is filled in later, which is why it stays out of that filter.
    return [
      shopItem(bill, { hidden: !hasShopChoice, disabled: isOfOtherShop, arrowHidden: isOfOtherShop }),
      textItem(undefined, { key: 'totalNum', title: t('totalNum'), ...shown }),
      ...notes.filter(({ value }) => value),
    ];
  }

  protected async requestBill(pk: string) {
    const invid = this.usertStore.user?.invid ?? '';
    const bill = await this.api.fetchInventoryDetails({ doc_sign: 1, jsonparam: { pk }, invid });
    return {
      ...bill,
      // The service may leave it out, and a save without it adds a second count.
      pk,
      optime: dateUtil.formatDateCommon(bill.optime),
      details: (bill.details ?? []).map(fromStockTakeLine),
    };
  }

  protected sendBill(extra: SaveExtra) {
    // The remark is display only and no items are passed to billBody, so it is taken from the
    // stored count; otherwise an edit would send it empty. The opening is sent as a duration, so
    // the device's clock need not agree with the service's: 90.5 seconds become 90, and a clock
    // set back gives 0. The extra fields come last and win over the rest.
    const { rem = '' } = this.storedBill ?? {};
    const body = {
      ...billBody(this, { items: [], totals: ['totalnum'] }),
      ...withSelvoFlag({}, this.selvoInfo, this.skus),
      invid: this.fromItemsMap.get('invid')?.paramValue ?? '',
      rem,
      openSeconds: Math.max(0, Math.floor((Date.now() - this.openedAt) / 1000)),
      details: this.skuDetails.filter((line) => !isOtherCharge(line)).map(toStockTakeLine),
      ...extra,
    };
    return this.api.saveInventory({ jsonparam: body });
  }

  protected afterSaved() {
    // The saved numbers are settled, so the next save looks back only as far as this one.
    this.openedAt = Date.now();
  }

  /** Intended: a new count, too, needs the right to edit. In the warehouse mode everybody may count. */
  get maySave(): boolean {
    return this.appStore.isVavUzo || this.hasRight(permissionMap.inventory.edit);
  }
}
