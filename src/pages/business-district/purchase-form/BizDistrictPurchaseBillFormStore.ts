/*
 * Holds the state and rules of a purchase form on the partner network, on top of the shared
 * provider bill store. The constructor sets the rounding and limits, buildItems lays out the
 * fields, and the getters offer the menu, sums and buttons according to the user's rights. A
 * stored bill is read through the general purchase API, whereas sendBill saves through the partner
 * one. After a save, getSuccessConfig turns the result into the content of the success page.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import type { BillSaveResult } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import type { PurchaseBillRecord } from '@client/contract/purchaseBills';
import { purchaseProfile } from '@/billing/billProfiles';
import type { BottomButton, MenuEntry } from '@/billing/CoreBillFormStore';
import { BillFormSectionType } from '@/billing/items/billFormItem';
import {
  chargesItem,
  dateItem,
  discountItem,
  filesItem,
  payWayItems,
  providerItem,
  remarkItem,
  staffItem,
} from '@/billing/items/itemMakers';
import { orderSums, type SumGroups } from '@/billing/money/bottomSums';
import { defaultPayKey } from '@/billing/money/payWays';
import { totalRounding } from '@/billing/money/rounding';
import { ProviderBillStore } from '@/billing/purchase/ProviderBillStore';
import { StyleLocations } from '@/billing/purchase/StyleLocations';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { billBody } from '@/billing/save/billBody';
import { successConfig } from '@/billing/save/successConfig';
import { billMenu, menuButtons, saved, unsaved } from '@/billing/screen/billMenu';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { SensitiveStore } from '@/core/params/SensitiveStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { savePurchaseBillForm } from '../partnerApi';

const rights = permissionMap.purchase;

/** More decimals than a price times a discount has. */
const UNROUNDED = '8';

/** What the shop has bought from a provider on the partner network. */
@injectable()
export class BizDistrictPurchaseBillFormStore extends ProviderBillStore<PurchaseBillRecord> {
  /**
   * Works on this store's own lines and is asked to load again whenever afterLinesSet runs.
   */
  private readonly styleLocations = new StyleLocations(this);

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    // The purchase profile is spread first so that the settings named after it win.
    this.configure({
      ...purchaseProfile,
      title: i18n.t('partnerPurchaseBill'),
      quickBill: false,
      afterEdit: 'reload',
      lineLimit: 200,
      // As a function, this reads the purchase rounding parameter when it is called, not when the
      // store is built. The totalRounding result is spread last and can replace the values above
      // it. For example, 20.55 x 0.333 = 6.84315 keeps its five decimals under the limit of eight,
      // and three pieces give 20.52945, which is sent as 20.53.
      rounding: () => ({
        totalSumRound: '2',
        skuPriceRound: '2',
        priceRound: UNROUNDED,
        discountPriceRound: UNROUNDED,
        totalMoneyRound: '0',
        discountPriceInt: 0,
        ...totalRounding(params.getPurchaseSumRoundVal(), 'other'),
      }),
      // Intended: "card" fills the chat app's pay, too.
      defaultPayKey,
    });
  }

  /** The ordinary purchase form has a draft of its own. */
  get cacheFormKey(): string {
    // Extending the inherited key keeps whatever already tells drafts apart there.
    return `${super.cacheFormKey}-partner`;
  }

  /**
   * Prices are seen only if money is shown and the user holds the price right. Without them the
   * discount field is left out altogether, while the charges field stays in the list but is
   * hidden. The bill is undefined for a new form.
   */
  protected buildItems(bill?: PurchaseBillRecord) {
    const seesPrices = this.bizParamStore.isShowMoney() && this.hasMoneyRight;
    return [
      // A user who may not choose providers leaves that to another.
      providerItem(bill, { isRequired: container.resolve(SensitiveStore).is_styleproviderid }),
      staffItem(bill, { groupName: BillFormSectionType.basicPersonal }),
      ...(seesPrices ? [discountItem(bill)] : []),
      chargesItem({ hidden: !seesPrices }),
      ...payWayItems(bill, this.accountBanksSvc),
      dateItem(bill),
      remarkItem(bill),
      filesItem(bill),
    ];
  }

  protected requestBill(pk: string) {
    return container.resolve(PurchaseFlowApi).fetchPurchaseBillForm({ doc_sign: 1, jsonparam: { pk } });
  }

  /**
   * The same condition decides seesPrices in buildItems, so a change to one needs the other, or
   * the balance and the price fields will disagree.
   */
  protected get canSeeBalance(): boolean {
    return this.bizParamStore.isShowMoney() && this.hasMoneyRight;
  }

  /**
   * The load is not awaited, so setting lines does not wait for the locations. A failure is logged
   * and leaves the lines as they are.
   */
  protected afterLinesSet() {
    this.styleLocations.loadSPULocationInfo().catch((error) => kwlog(`loadSPULocationInfo: ${error}`));
  }

  /**
   * A missing right turns its entry into false instead of a menu item. The keys must match those
   * in the screen's action table, since a handler is found by key alone. Holding a bill and
   * recalling one share the same right, as do the two print entries, and the change history needs
   * no right.
   */
  get navRightItems(): MenuEntry[] {
    const { t } = i18n;
    const may = (right: { id: string }) => this.hasRight(right);
    return billMenu(
      [
        may(rights.pending) && unsaved('pending', t('holdPurchase')),
        may(rights.verify) && { key: 'vertify', title: t('offsetBill'), pageMode: '0' },
        may(rights.share) && saved('share', t('share')),
        may(rights.printer) && saved('print', t('print')),
        may(rights.printer) && saved('printBarCode', t('printBarcode')),
        may(rights.pending) && unsaved('loadPending', t('recallBill')),
        may(rights.copy) && saved('copyas', t('copyas')),
        saved('billChangeHistory', t('changeHistory')),
        this.bizParamStore.isOn('enable_ticket_share_by_image') && saved('printView', t('printPreview')),
      ],
      this.getModel(),
    );
  }

  /** Intended: a verified sum is shown without the price right, too. */
  get bottomSumItems(): SumGroups {
    // The two conditions are passed separately, not joined as in canSeeBalance, because a verified
    // sum depends on them differently from the other amounts. With a quantity of 10 and a verified
    // sum of -40, a user without the price right sees 10 and 40.
    return orderSums(this, {
      showMoney: this.bizParamStore.isShowMoney(),
      moneyRight: this.hasMoneyRight,
      isPurchase: true,
    });
  }

  /**
   * The menu's buttons come before the inherited ones. The screen adds this list to the bottom bar
   * only in horizontal mode.
   */
  get bottomBtnItems(): BottomButton[] {
    return [...menuButtons(this), ...super.bottomBtnItems];
  }

  /**
   * The shop of the stored bill comes first, so an edit by a user of another shop leaves the bill
   * where it was; a new bill takes the user's shop. If neither id is set, shopid is undefined.
   * Empty items are sent too, so a blank remark goes out as an empty string. Fields in extra are
   * spread last and replace those of the same name from the bill body.
   */
  protected sendBill(extra: SaveExtra) {
    return savePurchaseBillForm({
      jsonparam: {
        shopid: [this.storedBill?.shopid, this.usertStore.user?.invid].find(isIdSet),
        ...billBody(this, { sendEmptyItems: true, requiredText: 'emptyFillInSuffix', accountsAtZero: false }),
        ...extra,
      },
    });
  }

  /**
   * The bill-again button leads to PurchaseBillForm, not back to this form. The list screen is set
   * after the spread, so it wins over any value from successConfig.
   */
  getSuccessConfig(result: BillSaveResult): BillSuccessConfig {
    const { t } = i18n;
    return {
      ...successConfig(this, result, {
        title: t('purchaseBillSaved'),
        amountTitles: [t('amountDue'), t('purchasePaidAmount')],
        partner: { title: t('provider') },
        takeLabel: t('_table.purchase'),
        printType: PrintType.Purchase,
        billAgain: 'PurchaseBillForm',
        alwaysBillAgain: true,
      }),
      listScreen: 'PurchaseBillList',
    };
  }
}
