/*
 * Holds the form with which the debt between the shop and one partner is corrected, for customers
 * and providers alike. A subclass passes the partner type and the sending function; the preset and
 * the loaded bill decide the first values. Beside the form, the store keeps the partner's current
 * debt, from which it predicts the result of the entered amount. The same debt goes along with the
 * save, so that the server can compare it with its own.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { BalanceAdjustment, MoneyBillSubmission } from '@client/contract/moneyBills';
import type { FormSave } from '@client/contract/operation';
import { permissionMap } from '@client/contract/permissions';
import { signedNumberKeyboard } from '@client/platform/keyboard';
import { makeObservable, observable, override, runInAction } from 'mobx';
import type { MoneyBillKind } from '@/billing/kinds/moneyBillKinds';
import { ChooseItemType, DropDownType, FormItemType, sameValue } from '@/components/form-edit/formItem';
import { typed } from '@/components/form-edit/RecordFormStore';
import { saveShownFigures } from '@/components/save-failure/saveShownFigures';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { UserStore } from '@/core/session/UserStore';
import { amountInput, checkAmount } from '../money-bill/amountInput';
import { dateItem, partnerItem, remarkItem } from '../money-bill/billItems';
import { type LoadedBill, MoneyBillFormStore } from '../money-bill/MoneyBillFormStore';

const { t } = i18n;

/** What the page that opens the form has chosen already. */
export interface AdjustmentPreset {
  /**
   * Fills the partner row of a new bill; a loaded bill brings its own partner.
   */
  partner?: { id: string; title: string };
  /** Without a `value`, or with "0", no shop has been chosen. */
  shop?: { name?: string; value?: string };
}

/** The form of a correction of what a customer owes, or of what a provider is owed. */
export abstract class BalanceAdjustFormStore extends MoneyBillFormStore<BalanceAdjustment & LoadedBill> {
  private preset: AdjustmentPreset = {};
  /** The debt of the chosen partner: a customer's to us, or ours to a provider. Negative for a credit. */
  @observable.ref private known?: { partnerId: string; debt: number };
  /**
   * Tells whether an answer belongs to the latest request, so that a slow one for an earlier
   * partner is dropped.
   */
  private readonly debtRequests = new LatestRequest();

  constructor(
    kind: MoneyBillKind,
    userStore: UserStore,
    private readonly partnerType: ChooseItemType.customer | ChooseItemType.provider,
  ) {
    super(kind, userStore);
    // MobX needs this call in the class that declares the decorated members; the call of a
    // subclass does not replace it.
    makeObservable(this);
  }

  /** Call it before the form is built. */
  setPreset(preset: AdjustmentPreset): void {
    this.preset = preset;
  }

  @override override setup() {
    super.setup();
    const { partner, shop } = this.preset;
    const { user, hasShopChoice } = this.userStore;
    // A loaded bill wins over the preset as a whole. For a new one, `Number` turns a shop value of
    // "", "0" or undefined into 0 or NaN, and the user's own shop is taken.
    const bill: Partial<BalanceAdjustment> = this.model ?? {
      dwid: partner?.id,
      show_dwid: partner?.title,
      ...(shop && Number(shop.value)
        ? { invid: shop.value, show_invid: shop.name }
        : { invid: String(user?.invid ?? ''), show_invid: user?.invname }),
      prodate: dateUtil.currentDate(),
    };
    this.addItems([
      partnerItem(bill, this.partnerType),
      {
        ...typed(t('shop')),
        key: 'invid',
        type: FormItemType.dropDown,
        dropDownType: DropDownType.shop,
        isRequired: true,
        noDel: true,
        hidden: !hasShopChoice,
        value: bill.show_invid ?? '',
        paramValue: bill.invid ?? '',
      },
      {
        ...typed(t('money')),
        ...amountInput,
        keyboardType: signedNumberKeyboard(),
        key: 'money',
        placeholder: t('_finance.adjustHint'),
        isRequired: true,
        ...sameValue(bill.money),
      },
      dateItem(bill),
      remarkItem('rem', bill.rem),
    ]);
  }

  get partnerId(): string {
    // Empty while no partner is chosen, which `loadDebt` takes as nothing to load.
    return String(this.rowsMap.get('dwid')?.paramValue ?? '');
  }

  /**
   * Hiding amounts comes first and holds for both partner types; after it, customers depend on a
   * parameter and providers on a permission.
   */
  private get maySeeBalance(): boolean {
    const params = container.resolve(BizParamsStore);
    if (!params.isShowMoney()) return false;
    if (this.partnerType === ChooseItemType.customer) return params.hasCustomerBalance();
    return container.resolve(PermissionSvc).hasPermission(permissionMap.basicMessage.provider.credit.id);
  }

  /** Without the balance, the form does not say what the amount will do. */
  async loadDebt(partnerId: string): Promise<void> {
    // Started before the early return, so that clearing the partner also outdates a request that
    // is still on its way.
    const isNewest = this.debtRequests.start();
    if (!isIdSet(partnerId) || !this.maySeeBalance) return;
    const info = await container
      .resolve(SaleFlowApi)
      .fetchCustomerBalanceAndScore({ dwid: partnerId })
      .catch((error) => void kwlog(`loadDebt: ${error}`));
    // A failed request was logged above and arrives here as undefined; the former debt then stays,
    // tied to its own partner.
    if (info?.balance === undefined || !isNewest()) return;
    // After an `await` the code is outside any action, and MobX wants changes of observables
    // inside one.
    runInAction(() => {
      // The server's balance has the opposite sign: a balance of -61.5 becomes a debt of 61.5.
      this.known = { partnerId, debt: -numberOf(info.balance) };
    });
  }

  /** Who will owe how much once the form is saved; empty while that is unknown. */
  get outcome(): string {
    const { known, partnerId, model } = this;
    const money = this.rowsMap.get('money')?.paramValue;
    // The debt of a former partner may still be held here, hence the comparison of ids.
    if (known?.partnerId !== partnerId || !numberOf(money) || this.isDisabled) return '';
    // An edit replaces the stored amount.
    const stored = sameId(model?.dwid, partnerId) ? numberOf(model?.money) : 0;
    // With a debt of 100 that includes a stored 30, entering 50 gives 100 + 50 - 30 = 120. If the
    // partner was changed, the stored amount is no part of the new partner's debt and counts as 0.
    const debt = decimalMath.plus(known.debt, numberOf(money), -stored);
    // A positive debt is ours to a provider but a customer's to us. A debt of exactly 0 reads as
    // ours for a provider and as theirs for a customer.
    const isOurs = this.partnerType === ChooseItemType.provider ? debt >= 0 : debt < 0;
    const amount = container.resolve(BizParamsStore).moneyText(Math.abs(debt));
    return t(isOurs ? '_finance.youWillOwe' : '_finance.theyWillOwe', { amount });
  }

  /** Saves the form. Throws for an invalid amount. */
  protected async adjust<Answer>(
    send: (request: FormSave<Partial<BalanceAdjustment> & MoneyBillSubmission>) => Promise<Answer>,
  ): Promise<Answer | undefined> {
    // Comes before any request, so an invalid amount reaches no server.
    checkAmount(this.rowsMap.get('money'), true);
    const { known, partnerId } = this;
    // Stays undefined when the debt was not loaded or belongs to another partner. It is the debt
    // before the entered amount, not the predicted one.
    const seenDebt = known?.partnerId === partnerId ? known.debt : undefined;
    // The second callback loads the debt anew, so that the outcome can be told from the current
    // figure after a refusal.
    return saveShownFigures(
      () =>
        this.submit(
          ({ jsonparam, ...head }) => send({ ...head, jsonparam: { ...jsonparam, seenDebt } }),
          this.recordToSend(),
        ),
      () => this.loadDebt(partnerId),
    );
  }
}
