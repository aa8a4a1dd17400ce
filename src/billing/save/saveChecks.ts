import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import { skuNames } from '@/billing/lines/lineText';
import { showSaveFailure } from '@/components/save-failure/showSaveFailure';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { tradeSideOf } from '../goods/billKinds';
import { shownDiscountFault } from '../items/billDiscount';
import { sameValue } from '../items/billFormItem';
import { type BillLine, isPriceEmptyOrZero } from '../lines/billLine';
import type { CustomerBillStore } from '../sales/CustomerBillStore';
import { missingItem } from './billBody';
import { changedBillChoices } from './changedBillChoices';

/** Whether the save may go on. A check that says no has told the user why. */
export type SaveCheck<Store> = (store: Store) => boolean | Promise<boolean>;

/** Runs the checks in order, up to the first that says no. */
export async function passesChecks<Store>(
  store: Store,
  checks: readonly SaveCheck<Store>[],
): Promise<boolean> {
  for (const check of checks) if (!(await check(store))) return false;
  return true;
}

/** By "sales_checkLastPrice": "1" stops a bill whose last prices are missing, "2" asks. Fetching again never saves. */
export async function checkLastPrice(store: CustomerBillStore): Promise<boolean> {
  const mode = store.bizParamStore.value('sales_checkLastPrice');
  if (!store.hasCustomer || !store.needRefreshLastPrice() || (mode !== '1' && mode !== '2')) return true;
  const fetchAgain = () => {
    kwlog(`重新获取上次价---sales_checkLastPrice = ${mode}`);
    void store.refreshLastPrice();
  };
  const message = i18n.t('lastPricesNotLoaded');
  if (mode === '1') {
    alertHelper.alert(message, fetchAgain);
    return false;
  }
  const retries = await askToConfirm(message, {
    confirmTitle: i18n.t('retryFetch'),
    cancleTitle: i18n.t('saveAgain'),
  });
  if (retries) fetchAgain();
  else kwlog('用户选择继续保存订单，不重新获取上次价');
  return !retries;
}

export interface DateQuestion {
  /** Asks for saved bills, too. */
  alsoSaved?: boolean;
  /** Translated, as the texts of the buttons. */
  message?: string;
  /** Moves the bill to today. */
  confirmTitle?: string;
  /** Keeps the date. */
  cancleTitle?: string;
}

/** Offers to move a new or pending bill to today. The save goes on either way. */
export async function checkBusinessDate(
  store: CoreBillFormStore,
  {
    alsoSaved = false,
    message = i18n.t('changeBillDateToToday'),
    confirmTitle = i18n.t('changeToToday'),
    cancleTitle = i18n.t('saveAgain'),
  }: DateQuestion = {},
): Promise<boolean> {
  const date = store.fromItemsMap.get('prodate')?.paramValue;
  const today = dateUtil.currentDate();
  kwlog(`currentDate Fn---${today} paramValue ${date}`);
  const isSaved = Boolean(store.id) && !store.isFromPending;
  if (date === today || (isSaved && !alsoSaved)) return true;
  if (await askToConfirm(message, { confirmTitle, cancleTitle }))
    store.updateFormItemPropsForKey('prodate', sameValue(today));
  return true;
}

/** For a check of one condition: shows the reason if it is not met. */
export function requireThat(isMet: boolean, reason: TextKey): boolean {
  if (!isMet) toast.show(i18n.t(reason), 1);
  return isMet;
}

export function checkQuantities(store: CoreBillFormStore): boolean {
  if (!store.isSkuNumZero()) return true;
  toast.show(i18n.t('zeroQuantity'));
  return false;
}

/** Asks for the first required item without a value before the settlement page opens. */
export function checkRequired({ basicItems, secondaryItems, accessaryItems }: CoreBillFormStore): boolean {
  const missing = missingItem([...basicItems, ...secondaryItems, ...accessaryItems]);
  if (missing) toast.show(`${missing.title}${i18n.t('billFieldEmptySuffix')}`);
  return !missing;
}

/** Asks before a bill leaves out pieces that are selected beside it. */
export async function checkUnaddedGoods({ unaddedNum: num, spus }: CoreBillFormStore): Promise<boolean> {
  return (
    !num ||
    !spus.length ||
    askToConfirm(i18n.t('goodsNotAdded', { num }), { confirmTitle: i18n.t('saveAgain') })
  );
}

export function checkDiscount(store: CoreBillFormStore): boolean {
  const fault = shownDiscountFault(store);
  if (fault) toast.show(fault, 1);
  return !fault;
}

export function checkNotEmpty(store: CoreBillFormStore): boolean {
  if (store.spus.length || store.specialSKUs.length || store.isEdit || store.finpayVerifySum) return true;
  const offset = store.navRightItems.find(({ key }) => key === 'vertify');
  toast.show(offset ? i18n.t('addGoodsOrOffset', { button: offset.title }) : i18n.t('addGoodsFirst'));
  return false;
}

/** One line of text for each of the bill's lines. */
const lineList = (lines: readonly BillLine[]) =>
  lines.map((line) => punctuate`\n${line.show_mat_propdres_styleid} 【${skuNames(line, ' ')}】`).join('');

/**
 * Asks before goods are given away because they have no price of the customer's type. The editors refuse a price of 0,
 * but not every user may enter another one.
 */
export async function checkMissingPrices(store: CoreBillFormStore): Promise<boolean> {
  const { billType, bizParamStore, skus } = store;
  if (tradeSideOf(billType) !== 'sale' || bizParamStore.isOn('sales_allownoprice')) return true;
  const isFree = ({ price }: BillLine) => isPriceEmptyOrZero(price);
  // The user has answered for those of a saved bill.
  const saved = store.isFromPending ? [] : (store.getModel().details ?? []).filter(isFree);
  const lines = skus.filter(
    (line) => numberOf(line.num) > 0 && isFree(line) && !saved.some(({ pk }) => pk && sameId(pk, line.pk)),
  );
  return (
    !lines.length ||
    askToConfirm(`${i18n.t('goodsWithoutPrice')}\n${lineList(lines)}`, { confirmTitle: i18n.t('saveAgain') })
  );
}

/** The question that lists returns which the customer is not known to have bought; nothing when none is due. */
function askAboutReturns(store: CoreBillFormStore, question: string): Promise<boolean> | undefined {
  const asks = store.bizParamStore.value('sales_backmat_secondsale_allowinput') === '0';
  const lines = asks ? store.hasReturnGood() : [];
  if (!lines.length) return undefined;
  return askToConfirm(`${question}\n${lineList(lines)}`, { confirmTitle: i18n.t('saveDespiteReturns') });
}

export const checkReturnLines = (store: CoreBillFormStore) =>
  askAboutReturns(store, punctuate`${i18n.t('saveWithReturnsPrefix').trimEnd()}？`) ?? true;

/** Asks, then parks the bill and calls `startNext`. `listsReturns` is for the sales bill. */
export async function savePendingBill(
  store: CoreBillFormStore,
  startNext: () => void,
  { listsReturns = false } = {},
): Promise<void> {
  const { t } = i18n;
  if (!checkNotEmpty(store) || !checkDiscount(store) || !(await checkUnaddedGoods(store))) return;
  const question =
    (listsReturns && askAboutReturns(store, t('bill.holdWithReturns'))) ||
    askToConfirm(t('holdBillQuestion'));
  if (!(await question)) return;
  const park = async () => {
    await store.updatePriceBeforeSubmit();
    await store.saveAsCancelled();
  };
  async function send() {
    const { ok } = await runWithLoading(park, {
      success: t('recordSaved'),
      failure: (error) => showSaveFailure(error, changedBillChoices(store, send)),
    });
    if (ok) startNext();
  }
  await send();
}
